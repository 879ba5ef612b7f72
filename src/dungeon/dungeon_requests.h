// What the server is asked about expeditions.
#pragma once

#include "dungeon/dungeon_manager.h"
#include "net/server_scripts.h"

namespace quillhaven
{

inline void DBSend_GetUserDungeonPlayData(e_ServerPHPType, bool /*netLock*/ = false)
{
    DungeonManager::Instance()->isLoadDungeonData = true;
}

inline void DBSend_GetUserDungeonBoardData(e_ServerPHPType, int /*board*/, bool /*openUI*/, bool /*loading*/,
                                           bool /*netLock*/)
{
    DungeonManager::Instance()->LoadDungeonState = DungeonManager::ALL;
}

} // namespace quillhaven
