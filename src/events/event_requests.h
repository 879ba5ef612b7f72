// What the server is asked about events and daily gifts.
#pragma once

#include "core/game.h"
#include "engine/answer.h"

namespace quillhaven
{

void DBSend_EventBWInfo(); // the operation event
void DBCallBack_OperEventInfo(const Answer&);
void DBSend_GetDailyRewardRefresh(); // other gifts of the day

inline void DBSend_EventInfo(bool /*loading*/, bool /*focus*/)
{}
inline void DBSend_RouletteInfo()
{}
inline void DBSend_SurveyInfo()
{}
inline void DBSend_TimeAttackInfo()
{}
inline void DBSend_TimeAttackMissionInfo()
{}
inline void DBSend_TimeAttackReward()
{}
inline void DBSend_MyLevelPass()
{}

} // namespace quillhaven
