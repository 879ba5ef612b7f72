// What the server is asked about animals.
#pragma once

#include "adventures/animal_manager.h"

namespace quillhaven
{

inline void DBSend_GetUserAnimalData(int /*kind*/, int /*guid*/, bool /*netLock*/ = false)
{}

inline void DBSend_GetUserAnimalDungeonInfo(int /*openState*/, bool /*netLock*/ = false)
{
    AnimalManager::Instance()->IsLoadAnimalDungeonInfo = true;
}

} // namespace quillhaven
