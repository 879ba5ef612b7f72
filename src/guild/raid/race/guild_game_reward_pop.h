// The boxes of the last race.
#pragma once

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

class UIPanelGuildCoworkScript;

class GuildGameRewardPop : public Component
{
public:
    void StartRewardPop(UIPanelGuildCoworkScript&) {}
};

} // namespace quillhaven
