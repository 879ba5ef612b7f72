// The best guilds of all leagues, and the player's own place among them.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "guild/raid/guild_raids.h"

namespace quillhaven
{

class GuildRaidGlobalItem;

class RaidGlobalTab : public Component
{
public:
    void Begin(); // asks for them

    void on_create() override;

    static void describe(Class<RaidGlobalTab>);

private:
    Sequence CallBackStartGlobalTab();

    std::vector<Ref<GuildRaidGlobalItem>> gRaidGlobalItemList;
    Ref<Sprite> gGlobalMyRankSprite, gGlobalMyGuildSprite;
    Ref<Label> gGlobalMyRankLabel, gGlobalMyGuildNameLabel, gGlobalMyGuildPointLabel;
};

// Guilds without points share the place behind those that have some.
void ShareLastPlace(std::vector<sGuildRaidGlobalData>&);

} // namespace quillhaven
