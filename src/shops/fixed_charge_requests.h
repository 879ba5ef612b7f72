// What the server is asked about subscriptions.
#pragma once

#include <cstdint>

#include "net/server_scripts.h"

namespace quillhaven
{

inline void DBSend_FixedChargeInfo(e_ServerPHPType, int64_t /*user*/, int /*callType*/, int /*billingIndex*/)
{}

} // namespace quillhaven
