// How the player comes on with the quests, as game and server agree on it.
#pragma once

#include "core/game.h"
#include "data/reward_item.h"
#include "engine/answer.h"
#include "net/pending_answer.h"

namespace quillhaven
{

struct s_QuestData;

PendingAnswer DBSend_GetMyQuest(bool netLock = false);
void DBCallBack_GetMyQuest(const Answer&);

void Add_QuestSend_List(const s_QuestData&, int cash = 0); // goes along with the next one:
void DBSend_SetQuestUpdate();
void DBCallBack_SetQuestUpdate(const Answer&);

// A quest that is done is paid for in two steps. The player has the reward by the end of the second.
Sequence TellOfQuest(int quest);
Pending<s_RewardItemData> DBSend_GetQuestReward(int quest);

} // namespace quillhaven
