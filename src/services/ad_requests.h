// What the server is asked about advertisements.
#pragma once

#include <string_view>

#include "net/server_scripts.h"

namespace quillhaven
{

void DBSend_GetOfferWallAlert(e_ServerPHPType, int type);

inline void DBSend_NoAdsInfo(std::string_view /*product*/)
{}
inline void DBSend_DailyADInfo(int /*renewalType*/)
{}

} // namespace quillhaven
