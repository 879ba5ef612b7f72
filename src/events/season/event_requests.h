// What the server is asked about the events of the calendar.
#pragma once

#include "core/game.h"
#include "engine/answer.h"
#include "events/season/season_events.h"

namespace quillhaven
{

void DBSend_EventBWInfo(); // the operation event
void DBCallBack_OperEventInfo(const Answer&);

// What is on, how far the player is, and what the last one still owes.
inline void DBSend_EventInfo(bool /*loading*/, bool /*focus*/)
{}

// All steps that are won and unpaid, up to this one. `eventState` 1: of an event that is over.
inline void DBSend_EventReward(EventType, int /*eventIndex*/, int /*rewardStep*/, int /*eventState*/,
                               int /*acquireState*/)
{}
inline void DBSend_EventRewardRank(EventType, int /*eventIndex*/) // for the place in the ranking, once
{}

} // namespace quillhaven
