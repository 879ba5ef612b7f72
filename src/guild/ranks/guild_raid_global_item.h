// One of the best guilds of all.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "guild/raid/guild_raids.h"

namespace quillhaven
{

class GuildRaidGlobalItem : public Component
{
public:
    void Init();
    void FirstRank(); // a wider one
    void SetItem(const sGuildRaidGlobalData&);

    static void describe(Class<GuildRaidGlobalItem>);

private:
    void ShowMedal(int rank); // 0: nobody's

    Ref<Label> gRankLabel, gGuildNameLabel, gGuildPointLabel;
    Ref<Sprite> gMedalSprite, gBackSprite, gMyGuildCheckSprite;
};

} // namespace quillhaven
