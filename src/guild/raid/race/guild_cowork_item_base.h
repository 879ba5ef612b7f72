// How the guilds of the league have done in the race.
#pragma once

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

class GuildCoworkItemBase : public Component
{
public:
    void CheckItemSet() {}
};

} // namespace quillhaven
