#include "guild/ranks/ui_panel_guild_raid_score.h"

#include "engine/text.h"
#include "guild/hv_guild_manager.h"
#include "guild/raid/raid_requests.h"
#include "ui/localization_manager.h"
#include "ui/screen_list.h"

namespace quillhaven
{

const GameScreen<UIPanelGuildRaidScore> guildRaidScoreScreen{
    e_UiPanel_GuildRaidScore, "UIPanelGuildRaidScore", {.z = -3000}};

void UIPanelGuildRaidScore::StartUI()
{
    Begin(RankedGame::Raid);
    if (HVGuildManager::Instance()->IsGuildRaidCalculating(true))
        Close();
    else
        start(CallBackStartUI());
}

Sequence UIPanelGuildRaidScore::CallBackStartUI()
{
    constexpr int heroes = 1783, attacks = 1784;
    const Answer scores = co_await DBSend_GuildRaidScore();
    std::vector<MemberScore> members;
    for (const sGuildRaidScoreData& member : RaidScoresIn(scores["data"]))
        members.push_back({.name = member.name,
                           .grade = member.grade,
                           .level = member.lv,
                           .points = member.point,
                           .deeds = formatText("{0} {1}", Text(heroes), member.totalPeopleCount),
                           .more = formatText("{0} {1}", Text(attacks), member.totalStageCount)});
    SetData(std::move(members));
}

} // namespace quillhaven
