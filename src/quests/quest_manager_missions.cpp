// Whether the missions of the day and of the battle pass have something for the player, and how the HUD shows it.
#include "quests/quest_manager.h"

#include <algorithm>
#include <array>

#include "core/game_time_manager.h"
#include "core/lessons.h"
#include "core/state_manager.h"
#include "engine/layout.h"
#include "engine/ui/panel.h"
#include "engine/ui/tween.h"
#include "quests/day_board.h"
#include "services/ad_manager.h"
#include "tutorial/hv_finger_manager.h"
#include "tutorial/tutorial_click_finger_script.h"
#include "ui/ui_main.h"
#include "ui/ui_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

// Of the day

namespace
{

bool IsTaken(const s_TodayMission& mission)
{
    return mission.mission_reward_state == 1;
}

bool MayBeTaken(const s_TodayMissionBingo& reward)
{
    return reward.bingo_reward_state == 0;
}

} // namespace

int FullLines(const std::vector<s_TodayMission>& board)
{
    using Line = std::array<size_t, 3>;
    static constexpr std::array<Line, 8> lines{
        {{0, 1, 2}, {3, 4, 5}, {6, 7, 8}, {0, 3, 6}, {1, 4, 7}, {2, 5, 8}, {0, 4, 8}, {2, 4, 6}}};
    return int(std::ranges::count_if(lines, [&](const Line& line) {
        return std::ranges::all_of(line, [&](size_t place) { return place < board.size() && IsTaken(board[place]); });
    }));
}

namespace
{

bool IsLineRewardOpen(const s_TodayMissionData& today)
{
    const int lines = FullLines(today.mission_list);
    for (size_t reward = 0; reward < std::min(linesForReward.size(), today.mission_reward_bingoList.size()); ++reward)
        if (lines >= linesForReward[reward] && MayBeTaken(today.mission_reward_bingoList[reward]))
            return true;
    return false;
}

bool IsRewardOpen(const s_TodayMissionData& today)
{
    const auto waits = [](const s_TodayMission& mission) {
        return mission.mission_amount_complete >= mission.mission_amount && !IsTaken(mission);
    };
    return std::ranges::any_of(today.mission_list, waits) || IsLineRewardOpen(today);
}

void ShowNotice(const Object& button, bool on)
{
    const auto moving = button.child(size_t(0));
    if (const auto nod = moving->get<PositionTween>())
        nod->setEnabled(on);
    if (!on)
        moving->setPosition(vec3(0));
    moving->child(size_t(1))->setActive(on);
}

} // namespace

void QuestManager::MissionIconAction()
{
    const auto hud = UserDataManager::Instance()->FindMainUILabel();
    if (!hud || !IsOwnTown())
        return;
    const auto clock = GameTimeManager::Instance();
    const bool hasWork = !std::ranges::all_of(todayMissionData.mission_list, IsTaken) ||
                         std::ranges::any_of(todayMissionData.mission_reward_bingoList, MayBeTaken);
    hud->todayMission->setActive(hasWork);
    hud->DailyAdTimeCheck(clock->RemainTimeSpanFromSystemDateTime(AdManager::Instance()->dailyAdDelayTime));
    const bool isOver = clock->RemainSeccondFromSystemDateTime(todayMissionData.missionRefreshTimeComplete) < 1;
    ShowNotice(*hud->todayMission, hasWork && !isOver && (MissionListFirstLoadState || IsRewardOpen(todayMissionData)));
    hud->todayMission->setScale(vec3(1));
}

// Of the battle pass

namespace
{

Ref<Object> PlaceOfPassFinger(const UIMain& hud)
{
    return hud.battlePass->child(size_t(0))->child(size_t(0));
}

bool IsNews(const s_BattlePassMission& mission)
{
    return mission.mission_new_state > 0 ||
           (mission.mission_amount_complete >= mission.mission_amount && mission.mission_time_str == "0");
}

} // namespace

int QuestManager::BpIconChk()
{
    constexpr int mission = 1, reward = 2;
    const s_BattlePassData& pass = battlePassData;
    const bool isRunning = pass.season_mission_index > 0;
    const bool hasNews =
        std::ranges::any_of(pass.season_mission_list, IsNews) || std::ranges::any_of(pass.normal_mission_list, IsNews);
    const int result = isRunning ? (hasNews ? mission : 0) + (BattlePassRewardCount() > 0 ? reward : 0) : 0;
    if (const auto hud = UserDataManager::Instance()->FindMainUILabel())
    {
        hud->battlePass->child("Animated/RedDot")->setActive(result > 0);
        hud->SetBattlePassRewardCount();
    }
    return result;
}

int QuestManager::BattlePassRewardCount() const
{
    const s_BattlePassData& pass = battlePassData;
    const bool isBought = pass.bettle_pass_buy_state > 0;
    int count = 0;
    for (const s_BattlePassRewardInfo& step : pass.bp_reward_list)
        if (step.reward_point_step <= pass.battle_pass_point)
            count += (step.free_reward_data.reward_state == 0) + (isBought && step.pay_reward_data.reward_state == 0);
    if (isBought && pass.battle_pass_retry_point_max > 0 && !pass.bp_reward_list.empty())
        count += pass.battle_pass_retry_point / pass.battle_pass_retry_point_max;
    return count;
}

void QuestManager::BpMissionNewStateInit()
{
    for (auto* missions : {&battlePassData.season_mission_list, &battlePassData.normal_mission_list})
        for (s_BattlePassMission& mission : *missions)
            mission.mission_new_state = 0;
    battlePassData.newSeason = 0;
    if (const auto hud = UserDataManager::Instance()->FindMainUILabel())
        PlaceOfPassFinger(*hud)->destroyChildren();
}

namespace
{

// One hand at a time, the newest first: it waits while a lesson or "Show me" shows the way.
class WaitingHand : public Component
{
public:
    void on_create() override { first = object(); }

    void on_update() override
    {
        if (!first || !first->active())
            first = object();
        const bool isShownAround = IsLed() || UiManager::Instance()->GetUiRoot2D()->child("TutorialClickFinger");
        object().get<Panel>()->alpha = first == object() && !isShownAround;
    }

private:
    static inline Ref<Object> first;
};

} // namespace

Ref<Object> QuestManager::PointAtButton(const Ref<Object>& place)
{
    constexpr int overHud = 899, fromRight = 2;                                               // and under the seeds
    const auto finger = instantiate(HVFingerManager::Instance()->GetClickFingerObj(), place); // no lesson's: it stays
    if (!finger)
        return {};
    finger->get<TutorialClickFingerScript>()->StartTutorialClickFingerDepth(overHud, fromRight);
    finger->setPosition({0, -50, 0}); // what it points at can be seen, and what stands beside it
    finger->setAngles({0, 0, -22});
    finger->setScale(vec3(0.7f));
    finger->add<WaitingHand>();
    return finger;
}

void QuestManager::BattlePassFingerActive()
{
    if (const auto hud = UserDataManager::Instance()->FindMainUILabel())
        PointAtButton(PlaceOfPassFinger(*hud));
}

} // namespace quillhaven
