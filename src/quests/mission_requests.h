// The missions of the day, those of the battle pass and those against the clock, as game and server agree on them.
#pragma once

#include <functional>
#include <string>

#include "core/game.h"
#include "engine/answer.h"
#include "net/asker.h"

namespace quillhaven
{

struct s_BattlePassMission;
struct s_RewardItemData;

// Of the day

void DBSend_DayMission(int refreshType, const Asker& = {});
void DBCallBack_DayMission(const Answer&);

void DBSend_DayMissionOneReward(int idx, int rewardType); // type 0: only how far all have come
void DBCallBack_DayMissionOneReward(const Answer&);

void DBSend_DayMissionBingoReward(int idx);

// Of the battle pass. A mission is named by its type, 0 for the normal ones and else for the season's, and its slot

void DBSend_MyBattle(const Asker& = {});
void DBCallBack_MyBattle(const Answer&);

void DBSend_MissionTask(); // how far all have come
void DBCallBack_MissionTask(const Answer&);

using MissionCleared = std::function<void(const s_BattlePassMission&)>;
void DBSend_MissionClear(int missionType, int missionSlot, MissionCleared cleared); // takes its points
void DBCallBack_MissionClear(const Answer&);

void DBSend_MissionRefresh(int missionType, int missionSlot, int missionPayState, const Asker&); // for another one
void DBCallBack_MissionRefresh(const Answer&);

void DBSend_MissionNewmark(); // the player has seen them
void DBSend_RewardPick(int rewardPointStep, int rewardType, const Asker&);

using RetryRewarded = std::function<void(const s_RewardItemData&)>;
void DBSend_RewardPickRe(RetryRewarded rewarded); // for points beyond the last step
void DBCallBack_RewardPickRe(const Answer&);

// Against the clock

void DBSend_TimeAttackMissionTask(); // something was done for it

} // namespace quillhaven
