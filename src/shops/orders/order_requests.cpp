#include "shops/orders/order_requests.h"

#include "user/user_data_manager.h"

namespace quillhaven
{

void DBSend_GetNpcOrders(int, bool)
{
    UserDataManager::Instance()->isLoadSocialShopData = true;
}

} // namespace quillhaven
