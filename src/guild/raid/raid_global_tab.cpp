#include "guild/raid/raid_global_tab.h"

#include <algorithm>

#include "engine/text.h"
#include "guild/hv_guild_manager.h"
#include "guild/raid/raid_requests.h"
#include "guild/ranks/guild_raid_global_item.h"

namespace quillhaven
{

const LayoutClasses raidGlobalTabClass{classOf<RaidGlobalTab>};

void RaidGlobalTab::describe(Class<RaidGlobalTab> c)
{
    using T = RaidGlobalTab;
    c.field<&T::gRaidGlobalItemList>(15);
    c.fields<&T::gGlobalMyRankSprite, &T::gGlobalMyGuildSprite, &T::gGlobalMyRankLabel, &T::gGlobalMyGuildNameLabel,
             &T::gGlobalMyGuildPointLabel>();
}

void RaidGlobalTab::on_create()
{
    gRaidGlobalItemList.front()->FirstRank();
}

void RaidGlobalTab::Begin()
{
    for (const auto& row : gRaidGlobalItemList)
        row->Init();
    start(CallBackStartGlobalTab());
}

void ShareLastPlace(std::vector<sGuildRaidGlobalData>& guilds)
{
    int place = 1;
    for (sGuildRaidGlobalData& guild : guilds)
        if (guild.point != 0)
            ++place;
        else
            guild.rank = place;
}

Sequence RaidGlobalTab::CallBackStartGlobalTab()
{
    constexpr int lastMedal = 4;
    const Answer answer = co_await DBSend_GuildRaidGlobalRank();
    const sGuildRaidGlobalData own = RaidPlaceIn(answer["data"][0]);
    auto guilds = RaidPlacesIn(answer["data"][1]);
    ShareLastPlace(guilds);
    for (size_t i = 0; i < gRaidGlobalItemList.size(); ++i)
    {
        gRaidGlobalItemList[i]->object().setActive(i < guilds.size());
        if (i < guilds.size())
            gRaidGlobalItemList[i]->SetItem(guilds[i]);
    }
    const int medal = own.rank >= 1 && own.rank < lastMedal ? own.rank : lastMedal;
    gGlobalMyRankSprite->spriteName = "guild_rankicon0" + std::to_string(medal);
    gGlobalMyRankLabel->text = toText(own.rank);
    gGlobalMyGuildNameLabel->text = own.guildName;
    gGlobalMyGuildPointLabel->text = toText(own.point);
    gGlobalMyGuildSprite->spriteName = GuildMarkSprite(own.guildMark);
}

} // namespace quillhaven
