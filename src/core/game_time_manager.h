// The server's clock, kept going between its answers.
#pragma once

#include "core/singletons.h"
#include "engine/time_values.h"

namespace quillhaven
{

class GameTimeManager : public HVSingleton<GameTimeManager>
{
public:
    Instant g_ServerTime;
    bool firstTimeLoad = false; // the server has told its time

    void StartGameTimer() {}
    void ResetTotSecond() {}

    int64_t RemainSeccondFromSystemDateTime(Instant end) const { return (end - g_ServerTime).wholeSeconds(); }
};

} // namespace quillhaven
