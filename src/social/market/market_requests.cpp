#include "social/market/market_requests.h"

#include "user/user_data_manager.h"

namespace quillhaven
{

void DBSend_GetMarketInfo(int, bool)
{
    UserDataManager::Instance()->mapMarketInfo.IsLoad = true;
}

} // namespace quillhaven
