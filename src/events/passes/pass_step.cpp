#include "events/passes/pass_step.h"

#include "core/game_time_manager.h"
#include "core/new_day.h"
#include "core/session.h"
#include "core/state_manager.h"
#include "events/passes/ui_battle_pass.h"
#include "quests/quest_manager.h"
#include "ui/open_screen.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

Instant Now()
{
    return GameTimeManager::Instance()->g_ServerTime;
}

void ShowButton(UIMain& hud, bool on)
{
    if (hud.battlePass->activeSelf() == on)
        return;
    hud.battlePass->setActive(on);
    hud.LeftIconSort();
}

struct AskedMissions
{
    Instant end;
};

// Where they don't change at midnight. A server whose clock is behind tells the same end again.
void AskForNewMissions(Instant end)
{
    const auto screen = FindOpenScreen<UIBattlePass>();
    if (screen && end.isSet() && end <= Now() && std::exchange(My<AskedMissions>().end, end) != end)
        DBSend_MyBattle().Then(callOf(screen, &UIBattlePass::NormalMissionSet));
}

void AskForNextMission(const std::vector<s_BattlePassMission>& missions)
{
    const auto screen = FindOpenScreen<UIBattlePass>();
    for (const s_BattlePassMission& mission : missions)
        if (mission.mission_item_timedate != Instant() && mission.mission_item_timedate <= Now() &&
            !QuestManager::Instance()->refreshing.lasts())
            DBSend_MissionRefresh(0, mission.mission_slot, 0).Then(callOf(screen, &UIBattlePass::NormalMissionSet));
}

} // namespace

const NewDays newMissions{
    {[] { return DBSend_MyBattle().Then(callOf(FindOpenScreen<UIBattlePass>(), &UIBattlePass::NormalMissionSet)); }}};

void PassStep()
{
    const auto hud = UserDataManager::Instance()->FindMainUILabel();
    const s_BattlePassData& pass = QuestManager::Instance()->battlePassData;
    if (!hud || !IsOwnTown() || pass.bp_reward_list.empty())
        return;
    const bool isOn = pass.season_mission_start_timedate < Now() && Now() < pass.season_mission_end_timedate;
    ShowButton(*hud, isOn);
    if (!isOn)
    {
        if (const auto screen = FindOpenScreen<UIBattlePass>())
            screen->BpExit();
        return;
    }
    hud->SetBattlePassTime();
    AskForNewMissions(pass.normal_mission_timedate);
    AskForNextMission(pass.normal_mission_list);
}

} // namespace quillhaven
