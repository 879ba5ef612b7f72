// What the server is asked about heroes.
#pragma once

#include <string_view>
#include <vector>

#include "net/server_scripts.h"

namespace quillhaven
{

void DBSend_GetMyHero(e_ServerPHPType, bool netLock = false);
void DBSend_GetMyHeroCollect(e_ServerPHPType);

inline void DBSend_GetGachaData(e_ServerPHPType, const std::vector<int>& /*jobs*/, bool /*noPanel*/)
{}
inline void DBSend_ResetInnHeroBuyList(e_ServerPHPType, int /*resetType*/, bool /*fromEventObject*/)
{}
inline void DBSend_UnSetLabHero(e_ServerPHPType, int /*unitIndex*/, std::string_view /*unitGuid*/,
                                int /*heroUserIndex*/)
{}
inline void DBSend_UpdateNewMarkHero(e_ServerPHPType, int /*userIndex*/, int /*heroKind*/, bool /*onlyThis*/)
{}

} // namespace quillhaven
