#include "shops/orders/dragon_order_requests.h"

#include "net/db_callback_manager.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "shops/orders/delivery_marks.h"
#include "shops/ui_popup.h"
#include "social/market/social_shop_manager.h"

namespace quillhaven
{

const ServerModes dragonOrderModes{{"npcdelorder", Script::Order, DBCallBack_GetNpcDelOrder}};

void DBSend_GetNpcDelOrder(int slot, int order, Ref<Object> popup)
{
    Send("npcdelorder", {slot, order}, {.ping = {ReturnTarget(std::move(popup), "DelOrder_Rev")}});
}

void DBCallBack_GetNpcDelOrder(const Answer& answer)
{
    const Answer& next = answer["data"][0];
    const auto orders = SocialShopManager::Instance();
    orders->dragonShopAdValue = int(next[1].AsInt());
    orders->dragonShopAdCount = int(next[2].AsInt());
    NoticeItemCheck();
    if (const auto popup = TakeReturnTarget(answer).rt_Object)
        popup->get<UIPopup>()->DelOrder_Rev({next[0].AsText(), int(next[3].AsInt())});
}

} // namespace quillhaven
