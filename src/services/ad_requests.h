// What the server is asked about advertisements.
#pragma once

#include <string_view>

namespace quillhaven
{

void DBSend_GetOfferWallAlert(int type);

inline void DBSend_NoAdsInfo(std::string_view /*product*/)
{}
inline void DBSend_DailyADInfo(int /*renewalType*/)
{}

} // namespace quillhaven
