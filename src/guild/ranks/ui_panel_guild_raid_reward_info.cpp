#include "guild/ranks/ui_panel_guild_raid_reward_info.h"

#include "guild/raid/raid_requests.h"
#include "ui/screen_list.h"

namespace quillhaven
{

const GameScreen<UIPanelGuildRaidRewardInfo> guildRaidRewardInfoScreen{
    e_UiPanel_GuildRaidRewardInfo, "UIPanelGuildRaidRewardInfo", {.z = -3000}};

void UIPanelGuildRaidRewardInfo::StartUI()
{
    ShowPlaces({});
    start(CallBackStartUI());
}

Sequence UIPanelGuildRaidRewardInfo::CallBackStartUI()
{
    const Answer keys = co_await DBSend_GuildRaidRewardInfo();
    std::vector<sGuildMissionRewardInfo> places;
    for (const sGuildRaidRewardInfoData& place : RaidRewardsIn(keys["data"]))
        places.push_back({place.rank, place.rewardAmount, place.gradeCheck});
    ShowPlaces(places);
}

} // namespace quillhaven
