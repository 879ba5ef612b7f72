// The floors of the guild's hall, side by side.
#pragma once

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

class UIPanelGuildMainScript;

class GuildFloorHScroll : public Component
{
public:
    void StartCoworkRaceScroll(UIPanelGuildMainScript&) {}
    void ResetScrollPos() {}
};

} // namespace quillhaven
