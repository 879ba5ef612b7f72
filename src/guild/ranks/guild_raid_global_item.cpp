/*
 * Shows one guild's line in the raid's global ranking: name, points, rank or medal, and a mark on
 * the player's own guild.
 */
#include "guild/ranks/guild_raid_global_item.h"

#include "engine/text.h"
#include "guild/hv_guild_manager.h"

namespace quillhaven
{

const LayoutClasses guildRaidGlobalItemClass{classOf<GuildRaidGlobalItem>};

void GuildRaidGlobalItem::describe(Class<GuildRaidGlobalItem> c)
{
    using T = GuildRaidGlobalItem;
    c.fields<&T::gRankLabel, &T::gGuildNameLabel, &T::gGuildPointLabel, &T::gMedalSprite, &T::gBackSprite,
             &T::gMyGuildCheckSprite>();
}

void GuildRaidGlobalItem::Init()
{
    // Leaves an empty line, without number or mark, until SetItem fills it.
    gRankLabel->text = gGuildNameLabel->text = gGuildPointLabel->text = "";
    gMyGuildCheckSprite->object().setActive(false);
    ShowMedal(0);
}

void GuildRaidGlobalItem::ShowMedal(int rank)
{
    constexpr int others = 4;
    // Ranks 1 to 3 have an icon of their own and show no number; rank 4 and beyond share icon 04
    // and show it. Rank 0 takes icon 04 as well, but no number.
    const bool hasOwn = rank >= 1 && rank < others;
    gMedalSprite->spriteName = "guild_rankicon0" + std::to_string(hasOwn ? rank : others);
    gRankLabel->object().setActive(rank >= others);
}

void GuildRaidGlobalItem::SetItem(const sGuildRaidGlobalData& guild)
{
    gRankLabel->text = toText(guild.rank);
    gGuildNameLabel->text = guild.guildName;
    gGuildPointLabel->text = toText(guild.point);
    gMyGuildCheckSprite->object().setActive(guild.guildIdx == HVGuildManager::Instance()->userGuildData.guildIndex);
    ShowMedal(guild.rank);
}

// As wide as two, with the medal beside the points at its right end.
void GuildRaidGlobalItem::FirstRank()
{
    constexpr int wide = 1164, high = 90;
    // Measured before the loop changes the sprite: a width of 582 leaves 582 to add, so the middle
    // moves 291 right and the left end stays. A second call finds nothing left to add.
    const float wider = float(wide - gBackSprite->width);
    const int higher = high - gBackSprite->height;
    for (const auto& back : {gBackSprite, gMyGuildCheckSprite})
    {
        back->width = wide;
        back->height += higher;
        back->object().setPosition(back->object().position() + vec3(wider / 2, 0, 0));
    }
    Object& points = gGuildPointLabel->object();
    points.setPosition(points.position() + vec3(wider, 0, 0));
    gMedalSprite->object().setPosition(points.position() - vec3(40, 0, 0));
}

} // namespace quillhaven
