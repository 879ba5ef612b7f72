#include "shops/orders/order_requests.h"

#include "social/market/social_shop_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

void DBSend_GetNpcOrders(int, bool)
{
    UserDataManager::Instance()->isLoadSocialShopData = true;
    SocialShopManager::Instance()->whaleShopCallState = false;
}

} // namespace quillhaven
