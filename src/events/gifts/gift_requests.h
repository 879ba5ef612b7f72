// What the server is asked about the wheel, the survey and the gifts of the day.
#pragma once

namespace quillhaven
{

inline void DBSend_RouletteInfo()
{}
inline void DBSend_SurveyInfo()
{}
void DBSend_GetDailyRewardRefresh(); // other gifts of the day

} // namespace quillhaven
