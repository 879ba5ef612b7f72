#include "services/ad_requests.h"

#include "user/user_data_manager.h"

namespace quillhaven
{

void DBSend_GetOfferWallAlert(int type)
{
    UserDataManager::Instance()->isLoadADUnitAlertArr.at(type) = true;
}

} // namespace quillhaven
