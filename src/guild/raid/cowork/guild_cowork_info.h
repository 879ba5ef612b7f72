// The player's own mission for the guild, on the HUD.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class GuildCoworkInfo : public Component
{
public:
    void ShowMyMissionInfo() {}
    void ShowMyMissionBubble() {}
    void HideMyMissionBubble() {}
};

} // namespace quillhaven
