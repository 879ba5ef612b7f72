// Missions against the clock: what the server is asked about them.
#pragma once

namespace quillhaven
{

inline void DBSend_TimeAttackInfo()
{}
inline void DBSend_TimeAttackMissionInfo()
{}
inline void DBSend_TimeAttackReward()
{}

} // namespace quillhaven
