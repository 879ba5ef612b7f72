// What the server is asked about the account.
// The feature itself is still to come.
#pragma once

#include "net/server_scripts.h"

namespace quillhaven
{

inline void DBSend_SetServerLanguage(e_ServerPHPType)
{}
inline void DBSend_UpdateTerms(e_ServerPHPType)
{} // what the player has agreed to

} // namespace quillhaven
