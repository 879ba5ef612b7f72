#include "quests/time_attack/time_attack_requests.h"

#include <algorithm>

#include "core/game_time_manager.h"
#include "core/town_news.h"
#include "net/db_send_manager.h"
#include "net/reward_answers.h"
#include "net/server_modes.h"
#include "production/storehouse/inventory.h"
#include "quests/mission_requests.h"
#include "quests/pass_tables.h"
#include "quests/quest_manager.h"
#include "quests/time_attack/ui_panel_time_attack.h"
#include "shops/ui_popup_package_buy.h"
#include "ui/open_screen.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

s_TimeAttackMissionData ReadCard(const Answer& row)
{
    return {._slotNum = Number(row[0]),
            ._missionInfo = {Number(row[1]), Number(row[2]), Number(row[3])},
            ._missionTime = Number(row[4]),
            ._rewardAmount = Number(row[5])};
}

void DBCallBack_TimeAttackMissionInfo(const Answer& answer)
{
    const auto quests = QuestManager::Instance();
    auto& cards = quests->_timeAttackMissionDataList;
    cards.clear();
    for (const Answer& row : answer["data"])
        cards.push_back(ReadCard(row));
    OpenScreen<UIPanelTimeAttack>()->StartTimeAttack();
    quests->TimeAttackFingerFollowed();
}

// The game may have done more since it told this.
void DBCallBack_TimeAttackMissionTask(const Answer& answer)
{
    const auto quests = QuestManager::Instance();
    s_TimeAttackSeasonData& season = quests->_timeAttackSeasonData;
    s_TimeAttackMissionData& mission = quests->_timeAttackMissionData;
    season._currentMissionCount = std::max(season._currentMissionCount, Number(answer["data"][0]));
    if (answer["data"][1].AsInt() == 0 || mission._missionInfo._kind == 0 || mission._successMission == 1)
        return;
    mission._successMission = 1;
    season._personalTime = season._endTime; // its reward waits
    quests->StartTimeAttackTimeCheck();
}

void DBCallBack_TimeAttackReward(const Answer& answer)
{
    std::vector<s_RewardItemData> rewards;
    for (const Answer& line : answer["data"])
        AddInvenItem(rewards.emplace_back(RewardIn(line)));
    OpenScreen<UIPopupPackageBuy>()->StartTimeAttackMissionReward(rewards, 0);
    DBSend_TimeAttackInfo();
}

} // namespace

const ServerModes timeAttackModes{
    {"myta", Script::TimeAttack, DBCallBack_TimeAttackInfo},
    {"tamission", Script::TimeAttack, DBCallBack_TimeAttackMissionInfo},
    {"tamissionpick", Script::TimeAttack, DBCallBack_TimeAttackInfo},
    {"tamissiontask", Script::TimeAttack, DBCallBack_TimeAttackMissionTask},
    {"tareward", Script::TimeAttack, DBCallBack_TimeAttackReward},
};

namespace
{

void AskForTimeAttack()
{
    if (IsTimeAttackOpen(UserDataManager::Instance()->UserLevel()))
        DBSend_TimeAttackInfo();
}

} // namespace

const TownOpenings timeAttackOpens{{AskForTimeAttack, TownOf::Player}};

void DBSend_TimeAttackInfo()
{
    Send("myta", {}, {.netLock = false});
}

void DBCallBack_TimeAttackInfo(const Answer& answer)
{
    const Answer& data = answer["data"];
    const auto time = [&](size_t place) { return readInstant(data[place].AsText()); };
    const auto until = [](Instant end) { return GameTimeManager::Instance()->RemainTimeSpanFromSystemDateTime(end); };
    const auto quests = QuestManager::Instance();
    s_TimeAttackSeasonData& season = quests->_timeAttackSeasonData;
    s_TimeAttackMissionData& mission = quests->_timeAttackMissionData;
    const auto former = mission._missionInfo;
    const int known = season._currentMissionCount;
    season = {._index = Number(data[0]),
              ._startTime = time(1),
              ._endTime = time(2),
              ._start_timespan = until(time(1)),
              ._end_timespan = until(time(2)),
              ._firstOpen = Number(data[3]),
              ._personalTime = time(5),
              ._delayTime = time(6),
              ._personal_timespan = until(time(5)),
              ._delay_timespan = until(time(6)),
              ._currentMissionCount = Number(data[8]),
              ._mtrl = Number(data[4])};
    mission = ReadCard(data[7]);
    const auto& wanted = mission._missionInfo;
    if (former._kind == wanted._kind && former._value == wanted._value) // its reports may still be under way
        season._currentMissionCount = std::max(season._currentMissionCount, known);
    mission._successMission = int(wanted._kind != 0 && season._currentMissionCount >= wanted._amount);
    quests->_timeAttackMissionServerData._type = wanted._kind;
    quests->StartTimeAttackTimeCheck();
}

void DBSend_TimeAttackMissionInfo()
{
    Send("tamission", {QuestManager::Instance()->_timeAttackSeasonData._index});
}

void DBSend_TimeAttackMissionPick(int slot)
{
    Send("tamissionpick", {QuestManager::Instance()->_timeAttackSeasonData._index, slot});
}

void DBSend_TimeAttackMissionTask()
{
    const auto quests = QuestManager::Instance();
    const auto& [type, amount] = quests->_timeAttackMissionServerData;
    s_TimeAttackSeasonData& season = quests->_timeAttackSeasonData;
    season._currentMissionCount =
        std::min(season._currentMissionCount + amount, quests->_timeAttackMissionData._missionInfo._amount);
    Send("tamissiontask", {season._index, type, amount}, {.netLock = false});
}

void DBSend_TimeAttackReward()
{
    Send("tareward", {QuestManager::Instance()->_timeAttackSeasonData._index});
}

} // namespace quillhaven
