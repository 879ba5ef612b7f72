// The gift for watching a video.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class UIPanelDailyAd : public Component
{
public:
    void StartDailyAd() {}
};

} // namespace quillhaven
