#include "events/passes/ui_daily_bingo.h"

#include "core/game_time_manager.h"
#include "core/new_day.h"
#include "engine/text.h"
#include "events/passes/pass_reward_slot.h"
#include "events/passes/pass_task.h"
#include "quests/day_board.h"
#include "quests/quest_manager.h"
#include "shops/fixed_charge_item.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/question.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/widgets/countdown.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const GameScreen<UIDailyBingo> dailyBingoScreen{e_UiPanel_DailyBingo, "UIPanelDailyBingo"};
const LayoutClasses dailyBingoClasses{classOf<DailyBingoItem>, classOf<DailyBingoLine>};

namespace
{

constexpr int dayIsOver = 76238; // and the next board is on its way

s_TodayMissionData& TodaysMissions()
{
    return QuestManager::Instance()->todayMissionData;
}

PendingAnswer AskForTodaysMissions()
{
    constexpr int fromLevel = 8;
    const auto board = FindOpenScreen<UIDailyBingo>();
    if (UserDataManager::Instance()->UserLevel() < fromLevel)
        return PendingAnswer::Here();
    return DBSend_DayMission(bool(board), bool(board)).Then(callOf(board, &UIDailyBingo::MissionMain));
}

} // namespace

const NewDays newBoard{{AskForTodaysMissions}};

// --- A mission

void DailyBingoItem::describe(Class<DailyBingoItem> c)
{
    using T = DailyBingoItem;
    c.fields<&T::taskTexture, &T::taskLabel, &T::amountLabel, &T::rewardLabel, &T::amountBar, &T::takeBtn, &T::goBtn,
             &T::takenMark>();
    c.click("takeBtn", &T::TakeBtnClick).click("goBtn", &T::GoBtnClick);
}

void DailyBingoItem::ShowMission(const s_TodayMission& shown, int onBoard)
{
    mission = shown;
    place = onBoard;
    const PassTask task{mission.mission_kind, mission.mission_value};
    const bool isTaken = mission.mission_reward_state == 1;
    const bool isReached = mission.mission_amount_complete >= mission.mission_amount;
    taskTexture->texture = task.Picture();
    taskLabel->text = task.Text();
    amountLabel->text = formatText("{0}/{1}", std::min(mission.mission_amount_complete, mission.mission_amount),
                                   mission.mission_amount);
    amountBar->setValue(shareOf(mission.mission_amount_complete, mission.mission_amount));
    rewardLabel->text = toText(mission.mission_reward.reward_amount);
    takeBtn->setActive(isReached && !isTaken);
    goBtn->setActive(!isReached && task.HasWay());
    takenMark->setActive(isTaken);
}

void DailyBingoItem::TakeBtnClick()
{
    PlayClick();
    object().getAbove<UIDailyBingo>()->TakeMission(place, takeBtn);
}

void DailyBingoItem::GoBtnClick()
{
    const PassTask task{mission.mission_kind, mission.mission_value};
    object().getAbove<UIDailyBingo>()->ExitBtnClick();
    task.Follow();
}

// --- A reward for lines

void DailyBingoLine::describe(Class<DailyBingoLine> c)
{
    using T = DailyBingoLine;
    c.fields<&T::rewardItem, &T::linesLabel, &T::takeBtn, &T::takenMark>();
    c.click("takeBtn", &T::TakeBtnClick);
}

void DailyBingoLine::ShowReward(const s_TodayMissionBingo& reward, int number, int lines)
{
    constexpr int oneLine = 76231, someLines = 76232;
    place = number;
    const int needed = linesForReward[size_t(number)];
    rewardItem->SetItem(reward.bingo_reward);
    linesLabel->text = Text(needed == 1 ? oneLine : someLines, std::min(lines, needed), needed);
    takeBtn->setActive(lines >= needed && reward.bingo_reward_state == 0);
    takenMark->setActive(reward.bingo_reward_state == 1);
    const bool standsAlone = !takeBtn->activeSelf() && !takenMark->activeSelf();
    linesLabel->object().setPosition({70, standsAlone ? 0 : 44, 0});
}

void DailyBingoLine::TakeBtnClick()
{
    PlayClick();
    object().getAbove<UIDailyBingo>()->TakeLine(place, takeBtn);
}

// --- The board

void UIDailyBingo::describe(Class<UIDailyBingo> c)
{
    using T = UIDailyBingo;
    c.fields<&T::missions, &T::lineRewards, &T::timeLabel>();
    c.click("exitBtn", &T::ExitBtnClick);
}

void UIDailyBingo::UIDailyBingoStart()
{
    Refresh();
    constexpr int isSeen = 1;
    DBSend_DayMission(isSeen, true).Then(callOf(this, &UIDailyBingo::MissionMain));
}

void UIDailyBingo::MissionMain()
{
    if (!object().active())
        return;
    timeLabel->CountTo(TodaysMissions().missionRefreshTimeComplete, IntSecondToTimeStringForLab);
    Refresh();
}

void UIDailyBingo::Refresh()
{
    const int lines = FullLines(TodaysMissions().mission_list);
    for (size_t i = 0; i < missions.size(); ++i)
    {
        missions[i]->object().setActive(i < TodaysMissions().mission_list.size());
        if (i < TodaysMissions().mission_list.size())
            missions[i]->ShowMission(TodaysMissions().mission_list[i], int(i));
    }
    const auto& rewards = TodaysMissions().mission_reward_bingoList;
    for (size_t i = 0; i < lineRewards.size(); ++i)
    {
        lineRewards[i]->object().setActive(i < rewards.size());
        if (i < rewards.size())
            lineRewards[i]->ShowReward(rewards[i], int(i), lines);
    }
}

void UIDailyBingo::TakeMission(int place, Ref<Object> from)
{
    constexpr int reward = 1;
    if (HasCome(TodaysMissions().missionRefreshTimeComplete))
        return ShowMessage(Text(dayIsOver));
    s_TodayMission& mission = TodaysMissions().mission_list.at(size_t(place));
    mission.mission_reward_state = 1;
    DBSend_DayMissionOneReward(place, reward);
    TakePassReward(from, mission.mission_reward);
    Refresh();
}

void UIDailyBingo::TakeLine(int place, Ref<Object> from)
{
    if (HasCome(TodaysMissions().missionRefreshTimeComplete))
        return ShowMessage(Text(dayIsOver));
    s_TodayMissionBingo& reward = TodaysMissions().mission_reward_bingoList.at(size_t(place));
    reward.bingo_reward_state = 1;
    DBSend_DayMissionBingoReward(place);
    TakePassReward(from, reward.bingo_reward);
    Refresh();
}

void UIDailyBingo::Close()
{
    QuestManager::Instance()->MissionListFirstLoadState = false;
    QuestManager::Instance()->MissionIconAction();
    HVUIPanelInterface::Close();
}

} // namespace quillhaven
