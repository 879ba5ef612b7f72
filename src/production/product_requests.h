// What the server is asked about materials and products.
#pragma once

#include "net/server_scripts.h"

namespace quillhaven
{

inline void DBSend_Get_Mtrl(e_ServerPHPType, bool /*netLock*/ = false)
{}
inline void DBSend_Get_InstantItem(e_ServerPHPType)
{}

} // namespace quillhaven
