// What the server is asked about the looks of a town.
#pragma once

#include "buildings/town_skin_manager.h"

namespace quillhaven
{

inline void DBSend_GetMyTownSkin(int64_t /*user*/, bool /*netLock*/, int /*type*/)
{
    TownSkinManager::Instance()->TownSkinServerCallState = 1;
}

} // namespace quillhaven
