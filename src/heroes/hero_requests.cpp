#include "heroes/hero_requests.h"

#include "user/user_data_manager.h"

namespace quillhaven
{

void DBSend_GetMyHero(e_ServerPHPType, bool)
{
    UserDataManager::Instance()->isLoadMyHero = true;
}

void DBSend_GetMyHeroCollect(e_ServerPHPType)
{
    UserDataManager::Instance()->isLoadMyHeroCollect = true;
}

} // namespace quillhaven
