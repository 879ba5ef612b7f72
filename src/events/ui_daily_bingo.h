// The missions of the day.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class UIDailyBingo : public Component
{
public:
    void UIDailyBingoStart() {}
};

} // namespace quillhaven
