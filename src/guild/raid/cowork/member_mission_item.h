// The player's mission, on the race's floor of the hall.
#pragma once

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

class MemberMissionItem : public Component
{
public:
    void itemSet() {}
    void SetStartRaceLabel(int /*text*/) {}
};

} // namespace quillhaven
