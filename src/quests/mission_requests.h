// The missions of the day, those of the battle pass and those against the clock, as game and server agree on them.
#pragma once

#include "net/pending_answer.h"

namespace quillhaven
{

struct s_RewardItemData;

// Of the day

PendingAnswer DBSend_DayMission(int refreshType, bool isAwaited = false);
void DBCallBack_DayMission(const Answer&);

void DBSend_DayMissionOneReward(int idx, int rewardType); // type 0: only how far all have come
void DBCallBack_DayMissionOneReward(const Answer&);

void DBSend_DayMissionBingoReward(int idx);

// Of the battle pass. A mission is named by its type, 0 for the normal ones and else for the season's, and its slot

PendingAnswer DBSend_MyBattle(bool isAwaited = false);
void DBCallBack_MyBattle(const Answer&);

void DBSend_MissionTask(); // how far all have come
void DBCallBack_MissionTask(const Answer&);

PendingAnswer DBSend_MissionClear(int missionType, int missionSlot); // takes its points

// For another one. QuestManager's `refreshing` lasts until it is there.
PendingAnswer DBSend_MissionRefresh(int missionType, int missionSlot, int missionPayState);

void DBSend_MissionNewmark(); // the player has seen them
PendingAnswer DBSend_RewardPick(int rewardPointStep, int rewardType);
Pending<s_RewardItemData> DBSend_RewardPickRe(); // for points beyond the last step

// Against the clock

void DBSend_TimeAttackMissionTask(); // something was done for it

} // namespace quillhaven
