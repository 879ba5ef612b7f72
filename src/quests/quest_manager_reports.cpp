// What is done counts for all that ask for it.
#include "quests/quest_manager.h"

#include <algorithm>
#include <array>

#include "core/game_time_manager.h"
#include "net/db_send_manager.h"
#include "quests/achievements/achievement_requests.h"
#include "quests/mission_requests.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

// With these, a goal without a value takes all of them; with the others, it means the value 0.
constexpr std::array openKinds = {
    eMissionKind::BUILDING_BUILD_COUNT,
    eMissionKind::BUILDING_HAVE_COUNT,
    eMissionKind::FIVE,
    eMissionKind::ACQUIRE_GOLD,
    eMissionKind::SPEND_GOLD_FOR_BUILD,
    eMissionKind::PRODUCTION_COUNT,
    eMissionKind::HARVESTING_COUNT,
    eMissionKind::SPECIAL_BUILDING_PRODUCTION_COUNT,
    eMissionKind::SPECIAL_BUILDING_HARVESTING_COUNT,
    eMissionKind::DELETE_EVENT_UNIT,
    eMissionKind::HERO_BUY,
    eMissionKind::HERO_EVOLUTION,
    eMissionKind::HERO_FIRED,
    eMissionKind::TWENTY_SIX,
    eMissionKind::ACQUIRE_HERO,
    eMissionKind::STAGE_CLEAR,
    eMissionKind::STAGE_REWARD_COUNT,
    eMissionKind::STAGE_BOSS,
    eMissionKind::WARE_MAT_SELL_GOLD,
    eMissionKind::WARE_CAPACITY,
    eMissionKind::POPULATION_COUNT,
    eMissionKind::LAB_RESEARCH_COUNT,
    eMissionKind::LAB_NIGHT_ACTION,
    eMissionKind::MARKET_MAP_REGISTER,
    eMissionKind::MARKET_MAP_BUY,
    eMissionKind::MARKET_MAP_BUY_GOLD,
    eMissionKind::NIGHT_ACTION,
    eMissionKind::INN_GOLD_BUY,
    eMissionKind::INN_CASH_BUY,
    eMissionKind::SPECIAL_STAGE_SPECIAL_OUTBREAK,
    eMissionKind::LAB_NIGHT_ACTION_GOLD,
    eMissionKind::HELP_FRIEND_FIELD,
    eMissionKind::MASTERY_BUILDING_LEVEL,
};

} // namespace

bool CountsFor(eMissionKind done, int value, int wantedKind, int wantedValue)
{
    return wantedKind == int(done) &&
           (wantedValue == value || (wantedValue == 0 && std::ranges::count(openKinds, done) > 0));
}

bool QuestManager::Report::IsFor(int wantedKind, int wantedValue) const
{
    return CountsFor(kind, value, wantedKind, wantedValue);
}

bool QuestManager::Report::Advances(auto& mission) const
{
    if (mission.mission_amount_complete >= mission.mission_amount ||
        !IsFor(mission.mission_kind, mission.mission_value))
        return false;
    mission.mission_amount_complete = Count(mission.mission_amount_complete);
    return true;
}

bool QuestManager::IsCounting(const s_QuestData& quest)
{
    return quest.questMarkState != e_QuestState::Quest_New && quest.quest_complete_amount < quest.quest1_amount;
}

// Of several buildings of a kind the highest one counts, whichever was raised or opened last.
void QuestManager::QuestStateChange(eMissionKind missionKind, int value, int amount, bool amountSwap, bool svCallDelay)
{
    if (missionKind == eMissionKind::BUILDING_SPECIAL_LEVEL)
        amount = std::max(amount, CountInTown(missionKind, value, 0).value_or(0));
    const Report report{missionKind, value, amount, amountSwap};
    CountForQuests(report);
    CountForTimeAttack(report);
    CountForToday(report);
    CountForBattlePass(report);
    isProgressDue |= !svCallDelay;
}

void QuestManager::CountForQuests(const Report& report)
{
    for (auto& [line, quest] : questUseDataList)
        if (IsCounting(quest) && report.IsFor(quest.quest1_kind, quest.quest1_value))
            Advance(quest, report.Count(quest.quest_complete_amount));
}

void QuestManager::CountForTimeAttack(const Report& report)
{
    const auto& mission = _timeAttackMissionData._missionInfo;
    if (_timeAttackSeasonData._index > 0 && report.IsFor(mission._kind, mission._value))
        UpdateMyMissionUI(mission._kind, mission._value, report.amount);
}

// What is done after the end of the day is for the next board, which the server begins by itself.
void QuestManager::CountForToday(const Report& report)
{
    if (HasCome(todayMissionData.missionRefreshTimeComplete))
        return;
    auto& missions = todayMissionData.mission_list;
    for (size_t place = 0; place < missions.size(); ++place)
        if (report.Advances(missions[place]))
        {
            DBSendManager::Instance()->_todayMissionData_buff.Add(
                {int(place), missions[place].mission_amount_complete});
            isTodayChanged = true;
        }
}

void QuestManager::CountForBattlePass(const Report& report)
{
    if (battlePassData.season_mission_index <= 0)
        return;
    const auto count = [&](std::vector<s_BattlePassMission>& missions, int type) {
        for (s_BattlePassMission& mission : missions)
            if (report.Advances(mission))
            {
                DBSendManager::Instance()->_battlePassMissionServer.Add(
                    {type, mission.mission_slot, mission.mission_amount_complete});
                isBattlePassChanged = true;
            }
    };
    constexpr int normal = 0, season = 1;
    count(battlePassData.season_mission_list, season);
    count(battlePassData.normal_mission_list, normal);
}

void UserDataManager::ReportGoldGain(int64_t value, GoldFrom source)
{
    const auto quests = QuestManager::Instance();
    quests->ArchiveStateChange(ARCHIVE_GoldGet, 0, 0, int(value));
    quests->QuestStateChange(eMissionKind::ACQUIRE_GOLD, int(source), int(value));
}

// Once a frame

void QuestManager::on_late_update()
{
    ShowChangedQuests();
    if (std::exchange(isTodayChanged, false))
        MissionIconAction();
    if (std::exchange(isBattlePassChanged, false))
        BpIconChk();
    if (std::exchange(isProgressDue, false))
        TellServer();
}

void QuestManager::TellServer()
{
    DBSend_SetQuestUpdate();
    DBSend_DayMissionOneReward(0, 0);
    DBSend_MissionTask();
    DBSend_AchvUpdate();
}

} // namespace quillhaven
