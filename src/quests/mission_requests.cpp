#include "quests/mission_requests.h"

#include <algorithm>

#include "net/progress_requests.h"
#include "net/reward_answers.h"
#include "net/server_modes.h"
#include "production/storehouse/inventory.h"
#include "quests/quest_manager.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

auto& TodayProgress()
{
    return DBSendManager::Instance()->_todayMissionData_buff;
}

auto& PassProgress()
{
    return DBSendManager::Instance()->_battlePassMissionServer;
}

} // namespace

// Of the day

PendingAnswer DBSend_DayMission(int refreshType, bool isAwaited)
{
    return Send("daymission", {refreshType}, {.netLock = isAwaited, .isAwaited = isAwaited});
}

namespace
{

s_TodayMission ReadTodayMission(const Answer& data, size_t place)
{
    const Answer& row = data[1][place];
    s_TodayMission mission{.mission_kind = Number(row[0]),
                           .mission_value = Number(row[1]),
                           .mission_amount_complete = Number(data[2][place]),
                           .mission_amount = Number(row[2]),
                           .mission_reward = {e_RewardType::Gold, 0, Number(row[3])},
                           .mission_reward_state = Number(data[3][place])};
    // Newer than what the server knows, unless an answer was lost.
    if (const auto* untold = TodayProgress().Of({int(place)}))
        mission.mission_amount_complete = std::max(mission.mission_amount_complete, untold->mission_amount_complete);
    mission.mission_amount_complete =
        CountInTown(eMissionKind(mission.mission_kind), mission.mission_value, mission.mission_amount)
            .value_or(mission.mission_amount_complete);
    return mission;
}

} // namespace

void DBCallBack_DayMission(const Answer& answer)
{
    const Answer& data = answer["data"];
    const auto manager = QuestManager::Instance();
    s_TodayMissionData today;
    today.missionRefreshTimeComplete = readInstant(data[7].AsText());
    if (today.missionRefreshTimeComplete != manager->todayMissionData.missionRefreshTimeComplete)
        TodayProgress().clear(); // it was for the last board
    for (size_t place = 0; place < data[1].size(); ++place)
        today.mission_list.push_back(ReadTodayMission(data, place));
    for (size_t place = 0; place < data[4].size(); ++place)
        today.mission_reward_bingoList.push_back({RewardIn(data[4][place]), Number(data[5][place])});
    manager->todayMissionData = std::move(today);
    manager->MissionListFirstLoadState = data[8].AsInt() == 1;
    manager->MissionIconAction();
}

namespace
{

// The day was over before the server heard of it: what was won comes by post.
std::function<void()> TakeBack(const s_RewardItemData& reward)
{
    return [reward] {
        DeleteInvenItem(reward);
        UserDataManager::Instance()->UiUpdate(false);
    };
}

} // namespace

void DBSend_DayMissionOneReward(int idx, int rewardType)
{
    constexpr int report = 0;
    if (rewardType == report)
        return void(SendProgress(TodayProgress(), "daymissiononereward", {report, 0}));
    TellInTurn(TodayProgress(), "daymissiononereward", {report, 0});
    SendInTurn("daymissiononereward", {"", rewardType, idx}, {.ping = {idx}, .netLock = false})
        .IfEnded(TakeBack(QuestManager::Instance()->todayMissionData.mission_list.at(size_t(idx)).mission_reward));
}

void DBCallBack_DayMissionOneReward(const Answer& answer)
{
    if (ProgressAnswered(TodayProgress(), answer))
        DBSend_DayMissionOneReward(0, 0);
}

void DBSend_DayMissionBingoReward(int idx)
{
    const auto& rewards = QuestManager::Instance()->todayMissionData.mission_reward_bingoList;
    SendInTurn("daymissionbingoreward", {idx}).IfEnded(TakeBack(rewards.at(size_t(idx)).bingo_reward));
}

// Of the battle pass

PendingAnswer DBSend_MyBattle(bool isAwaited)
{
    return Send("mybattle", {}, {.netLock = false, .isAwaited = isAwaited});
}

namespace
{

constexpr int normalMissions = 0, onlyTellsTime = 9999;

// A short text says something else.
Instant ReadTime(const Answer& text)
{
    return text.AsText().size() > 10 ? readInstant(text.AsText()) : Instant();
}

s_BattlePassMission ReadMission(const Answer& row)
{
    if (row[0].AsInt() == onlyTellsTime)
        return {.mission_slot = onlyTellsTime, .mission_item_refreshTimedate = ReadTime(row[1])};
    return {.mission_slot = Number(row[0]),
            .mission_kind = Number(row[1]),
            .mission_value = Number(row[2]),
            .mission_amount_complete = Number(row[5]),
            .mission_amount = Number(row[3]),
            .battlepass_point = Number(row[4]),
            .mission_new_state = Number(row[7]),
            .mission_time_str = row[6].AsText(),
            .mission_item_timedate = ReadTime(row[6])};
}

s_BattlePassMission* FindMission(int type, int slot)
{
    s_BattlePassData& pass = QuestManager::Instance()->battlePassData;
    auto& missions = type == normalMissions ? pass.normal_mission_list : pass.season_mission_list;
    const auto found = std::ranges::find(missions, slot, &s_BattlePassMission::mission_slot);
    return found != missions.end() ? &*found : nullptr;
}

bool AreAlike(const s_BattlePassMission& one, const s_BattlePassMission& other)
{
    return one.mission_kind == other.mission_kind && one.mission_value == other.mission_value &&
           one.mission_amount == other.mission_amount;
}

std::vector<s_BattlePassMission> ReadMissions(const Answer& rows, int type)
{
    std::vector<s_BattlePassMission> missions;
    for (const Answer& row : rows)
    {
        s_BattlePassMission mission = ReadMission(row);
        const s_BattlePassMission* known = FindMission(type, mission.mission_slot);
        if (known && !AreAlike(*known, mission))
            PassProgress().Forget({type, mission.mission_slot});
        if (const auto* untold = PassProgress().Of({type, mission.mission_slot})) // newer than what the server knows
            mission.mission_amount_complete = untold->mission_amount_complete;
        missions.push_back(std::move(mission));
    }
    return missions;
}

bool AreAnyNew(const std::vector<s_BattlePassMission>& missions)
{
    return std::ranges::any_of(missions, [](const auto& mission) { return mission.mission_new_state > 0; });
}

void AddToTotal(std::vector<s_RewardItemData>& total, const s_RewardItemData& reward)
{
    const auto same = std::ranges::find_if(total, [&](const s_RewardItemData& known) {
        return known.reward_kind == reward.reward_kind && known.reward_value == reward.reward_value &&
               known.rewardKey == reward.rewardKey;
    });
    if (same != total.end())
        same->reward_amount += reward.reward_amount;
    else
        total.push_back(reward);
}

void ReadRewards(const Answer& rows, s_BattlePassData& pass)
{
    constexpr int paid = 1;
    for (const Answer& row : rows)
    {
        s_BattlePassRewardInfo step{
            Number(row[0]), {RewardIn(row[1][0]), Number(row[1][1])}, {RewardIn(row[2][0]), Number(row[2][1])}};
        step.pay_reward_data.reward_data.rewardKey = paid;
        AddToTotal(pass.bp_reward_total_info, step.free_reward_data.reward_data);
        AddToTotal(pass.bp_reward_total_info, step.pay_reward_data.reward_data);
        pass.bp_reward_list.push_back(std::move(step));
    }
    std::ranges::stable_sort(pass.bp_reward_total_info, std::greater(), &s_RewardItemData::rewardKey);
}

s_BattlePassData ReadPass(const Answer& data)
{
    constexpr int firstSlot = 1;
    const Answer &season = data[0], &points = data[1], &missions = data[2];
    s_BattlePassData pass;
    pass.season_mission_index = Number(season[0]);
    pass.season_mission_start_timedate = ReadTime(season[1]);
    pass.season_mission_end_timedate = ReadTime(season[2]);
    pass.active_level = Number(season[3]);
    pass.bp_chat_reward_data = RewardIn(season[4]);

    pass.battle_pass_point = Number(points[0]);
    pass.battle_pass_retry_point = Number(points[1]);
    pass.battle_pass_retry_point_max = Number(points[2]);
    pass.bettle_pass_buy_state = Number(points[3]);

    pass.normal_mission_list = ReadMissions(missions[1], normalMissions);
    pass.season_mission_list = ReadMissions(missions[2], 1);
    pass.newSeason = std::ranges::any_of(pass.season_mission_list, [](const s_BattlePassMission& mission) {
        return mission.mission_slot == firstSlot && mission.mission_new_state > 0;
    });
    if (const Instant change = ReadTime(missions[0]); change != Instant())
        pass.normal_mission_timedate = std::min(change, pass.season_mission_end_timedate);
    ReadRewards(data[3], pass);
    return pass;
}

void ShowPassMark(bool on)
{
    if (const auto hud = UserDataManager::Instance()->FindMainUILabel())
        hud->BpIconActive(on);
}

} // namespace

void DBCallBack_MyBattle(const Answer& answer)
{
    const int level = Number(answer["data"][0][3]); // from which the player takes part; 0: there is no season
    if (level <= 0 || UserDataManager::Instance()->UserLevel() < level)
        return;
    s_BattlePassData& pass = QuestManager::Instance()->battlePassData;
    pass = ReadPass(answer["data"]);
    ShowPassMark(AreAnyNew(pass.normal_mission_list) || AreAnyNew(pass.season_mission_list));
}

void DBSend_MissionTask()
{
    if (SendProgress(PassProgress(), "missiontask"))
        ++QuestManager::Instance()->bpMissionCallCount;
}

void DBCallBack_MissionTask(const Answer& answer)
{
    --QuestManager::Instance()->bpMissionCallCount;
    if (ProgressAnswered(PassProgress(), answer))
        DBSend_MissionTask();
}

PendingAnswer DBSend_MissionClear(int missionType, int missionSlot)
{
    if (TellInTurn(PassProgress(), "missiontask"))
        ++QuestManager::Instance()->bpMissionCallCount;
    return Send("missionclear", {missionType, missionSlot}, {.ping = {missionType}}).IfEnded([] { DBSend_MyBattle(); });
}

namespace
{

void DBCallBack_MissionClear(const Answer& answer)
{
    const Answer& data = answer["data"];
    const int type = Number(answer["pong"][2]);
    const auto manager = QuestManager::Instance();
    manager->battlePassData.battle_pass_point = Number(data[3]);
    manager->battlePassData.battle_pass_retry_point = Number(data[4]);

    s_BattlePassMission* mission = FindMission(type, Number(data[0]));
    if (mission)
        mission->mission_time_str = type == normalMissions ? data[1].AsText() : "1";
    if (mission && type == normalMissions && ReadTime(data[1]) != Instant())
        mission->mission_item_timedate = ReadTime(data[1]);
}

void DBCallBack_MissionRefresh(const Answer& answer)
{
    const Answer& data = answer["data"];
    if (const int64_t cash = data[0].AsInt(); cash > 0)
        UserDataManager::Instance()->SpendCash(cash);
    if (answer["pong"][2].AsInt() != normalMissions)
        return;
    const auto fresh = ReadMissions(data[1], normalMissions);
    for (const s_BattlePassMission& mission : fresh)
        if (s_BattlePassMission* old = FindMission(normalMissions, mission.mission_slot))
            *old = mission;
    ShowPassMark(AreAnyNew(fresh));
}

// Whose server names no other one does the same once more.
void BeginAnew(int slot)
{
    PassProgress().Forget({normalMissions, slot});
    if (s_BattlePassMission* mission = FindMission(normalMissions, slot))
    {
        mission->mission_amount_complete = 0;
        mission->mission_time_str = "0";
        mission->mission_item_timedate = {};
    }
}

s_RewardItemData ExtraRewardIn(const Answer& answer)
{
    s_RewardItemData reward = RewardIn(answer["data"][0]);
    reward.rewardKey = Number(answer["data"][1]);
    return reward;
}

const ServerModes missionModes{
    {"daymission", Script::Daymission, DBCallBack_DayMission, {.target = {1}}},
    {"daymissiononereward", Script::Daymission, DBCallBack_DayMissionOneReward, {.judgesItself = true}},
    {"daymissionbingoreward", Script::Daymission},
    {"mybattle", Script::Battle, DBCallBack_MyBattle, {.target = {1}}},
    {"missiontask", Script::Battle, DBCallBack_MissionTask, {.judgesItself = true}},
    {"missionclear", Script::Battle, DBCallBack_MissionClear, {.target = {1}}},
    {"missionrefresh", Script::Battle, DBCallBack_MissionRefresh, {.target = {1}}},
    {"missionnewmark", Script::Battle},
    {"rewardpick", Script::Battle, nullptr, {.target = {1}}},
    {"rewardpickre", Script::Battle, nullptr, {.target = {1}}},
};

} // namespace

PendingAnswer DBSend_MissionRefresh(int missionType, int missionSlot, int missionPayState)
{
    const PendingAnswer other = Send("missionrefresh", {missionType, missionSlot, missionPayState},
                                     {.ping = {missionType}, .netLock = missionPayState != 0}); // else its time is over
    QuestManager::Instance()->refreshing = other.Request();
    return other.Then([=](const Answer& answer) {
        if (missionType == normalMissions && answer["data"][1].empty())
            BeginAnew(missionSlot);
    });
}

void DBSend_MissionNewmark()
{
    Send("missionnewmark", {}, {.netLock = false});
}

PendingAnswer DBSend_RewardPick(int rewardPointStep, int rewardType)
{
    const int season = QuestManager::Instance()->battlePassData.season_mission_index;
    return Send("rewardpick", {season, rewardPointStep, rewardType});
}

Pending<s_RewardItemData> DBSend_RewardPickRe()
{
    return {Send("rewardpickre", {QuestManager::Instance()->battlePassData.season_mission_index}), ExtraRewardIn};
}

} // namespace quillhaven
