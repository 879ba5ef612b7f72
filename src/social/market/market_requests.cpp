#include "social/market/market_requests.h"

#include "user/user_data_manager.h"

namespace quillhaven
{

void DBSend_GetMarketInfo(e_ServerPHPType, int, bool)
{
    UserDataManager::Instance()->mapMarketInfo.IsLoad = true;
}

} // namespace quillhaven
