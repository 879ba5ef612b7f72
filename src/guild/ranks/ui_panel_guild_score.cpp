#include "guild/ranks/ui_panel_guild_score.h"

#include "engine/text.h"
#include "guild/hv_guild_manager.h"
#include "guild/raid/cowork/mission_requests.h"
#include "ui/localization_manager.h"
#include "ui/screen_list.h"

namespace quillhaven
{

const GameScreen<UIPanelGuildScore> guildScoreScreen{
    e_UiPanel_GuildScore, "UIPanelGuildScore", {.depth = 1400, .z = -3000}};

void UIPanelGuildScore::StartUI(int guild, int league)
{
    Begin(RankedGame::Race);
    if (HVGuildManager::Instance()->IsGuildMissionCalculating(true))
        Close();
    else
        restart(loading, Load(guild, league));
}

Sequence UIPanelGuildScore::Load(int guild, int league)
{
    constexpr int done = 42400, givenUp = 42401;
    co_await DBSend_GuildMissionMemberScore(guild, league);
    std::vector<MemberScore> members;
    for (const s_GuildMemberScoreData& member : HVGuildManager::Instance()->gGuildMemberScoreDataList)
        members.push_back({.name = member.name,
                           .grade = member.grade,
                           .level = member.lv,
                           .points = member.score,
                           .deeds = formatText("{0} {1}/{2}", Text(done), member.successMission, member.maxMission),
                           .more = formatText("{0} {1}", Text(givenUp), member.giveUp)});
    SetData(std::move(members));
}

} // namespace quillhaven
