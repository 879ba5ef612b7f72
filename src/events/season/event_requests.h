// What the server is asked about the events of the calendar.
#pragma once

#include "core/game.h"
#include "engine/answer.h"
#include "events/season/season_events.h"
#include "net/pending_answer.h"

namespace quillhaven
{

PendingAnswer DBSend_EventBWInfo(); // the operation event
void DBCallBack_OperEventInfo(const Answer&);

// What is on, how far the player is, and what the last one still owes.
PendingAnswer DBSend_EventInfo(bool loading, bool focus);

// All steps that are won and unpaid, up to this one. `eventState` 1: of an event that is over. The answer puts the
// rewards into the player's hands and shows them.
void DBSend_EventReward(EventType, int eventIndex, int rewardStep, int eventState, int acquireState);

// For the place in the ranking of an event that is over; asked again, for the one among all players of the world. The
// answer puts the rewards into the player's hands: who asks has shown them.
void DBSend_EventRewardRank(EventType, int eventIndex, const std::vector<s_RewardItemData>& shown);

} // namespace quillhaven
