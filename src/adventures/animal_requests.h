// What the server is asked about animals.
#pragma once

#include "adventures/animal_manager.h"
#include "net/server_scripts.h"

namespace quillhaven
{

inline void DBSend_GetUserAnimalData(e_ServerPHPType, int /*kind*/, int /*guid*/, bool /*netLock*/ = false)
{}

inline void DBSend_GetUserAnimalDungeonInfo(e_ServerPHPType, int /*openState*/, bool /*netLock*/ = false)
{
    AnimalManager::Instance()->IsLoadAnimalDungeonInfo = true;
}

} // namespace quillhaven
