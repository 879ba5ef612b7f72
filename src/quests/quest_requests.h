// How the player comes on with the quests, as game and server agree on it.
#pragma once

#include <functional>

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

// The player has the reward once the server has paid; then `rewarded` shows it.
using QuestRewarded = std::function<void(const s_RewardItemData&)>;
void DBSend_GetQuestReward(int quest, QuestRewarded rewarded);
void DBCallBack_GetQuestReward(const Answer&);

} // namespace quillhaven
