// What the server is asked about the people of the town.
#pragma once

#include "net/server_scripts.h"
#include "town/inhabitants/citizen_manager.h"

namespace quillhaven
{

inline void DBSend_MyPeople(e_ServerPHPType, int /*playState*/, int /*character*/, bool /*netLock*/ = false)
{
    CitizenManager::Instance()->load_myVipList = true;
}

inline void DBSend_NewMarkPeople(e_ServerPHPType, const std::vector<int>& /*visitors*/)
{}

} // namespace quillhaven
