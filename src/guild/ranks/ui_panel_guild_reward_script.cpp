#include "guild/ranks/ui_panel_guild_reward_script.h"

#include "guild/hv_guild_manager.h"
#include "guild/raid/cowork/mission_requests.h"
#include "ui/localization_manager.h"
#include "ui/screen_list.h"

namespace quillhaven
{

const GameScreen<UIPanelGuildRewardScript> guildRewardScreen{e_UiPanel_GuildMissionRewardInfo,
                                                             "UIPanelPopupGuildReward"};

void UIPanelGuildRewardScript::describe(Class<UIPanelGuildRewardScript> c)
{
    c.base<GuildKeysScreen>();
    c.fields<&UIPanelGuildRewardScript::gMinimumMissionLabel>();
}

void UIPanelGuildRewardScript::ShowRewardInfo()
{
    const auto guild = HVGuildManager::Instance();
    CallBackStartUI(0, {});
    if (guild->IsGuildMissionCalculating(true))
        Close();
    else
        start(LoadPlaces(guild->coworkMissionData.League()));
}

Sequence UIPanelGuildRewardScript::LoadPlaces(int league)
{
    const Answer answer = co_await DBSend_GuildMissionRewardInfo(league);
    std::vector<sGuildMissionRewardInfo> places;
    for (const Answer& row : answer["data"][0])
        places.push_back({Number(row[0]), Number(row[1]), Number(row[2])});
    CallBackStartUI(Number(answer["data"][1]), places);
}

void UIPanelGuildRewardScript::CallBackStartUI(int leastMissions, const std::vector<sGuildMissionRewardInfo>& places)
{
    constexpr int atLeast = 1744;
    gMinimumMissionLabel->text = Text(atLeast, leastMissions);
    ShowPlaces(places);
}

} // namespace quillhaven
