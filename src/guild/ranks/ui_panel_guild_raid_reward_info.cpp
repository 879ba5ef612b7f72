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
    DBSend_GuildRaidRewardInfo();
}

void UIPanelGuildRaidRewardInfo::CallBackStartUI(const std::vector<sGuildRaidRewardInfoData>& list)
{
    std::vector<sGuildMissionRewardInfo> places;
    for (const sGuildRaidRewardInfoData& place : list)
        places.push_back({place.rank, place.rewardAmount, place.gradeCheck});
    ShowPlaces(places);
}

} // namespace quillhaven
