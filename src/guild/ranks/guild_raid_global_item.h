// One of the best guilds of all.
#pragma once

#include "core/game.h"
#include "engine/classes.h"
#include "guild/raid/guild_raids.h"

namespace quillhaven
{

class GuildRaidGlobalItem : public Component
{
public:
    void Init() {}
    void FirstRank() {} // a wider one
    void SetItem(const sGuildRaidGlobalData&) {}
};

} // namespace quillhaven
