#include "social/town_shop/social_shop_manager.h"

#include "events/passes/pass_step.h"
#include "shops/orders/order_boards.h"
#include "shops/orders/order_step.h"
#include "social/market/stall_step.h"
#include "social/town_shop/town_shop.h"

namespace quillhaven
{

void SocialShopManager::SocialShopTimerStart()
{
    if (!My<OrderBoards>().areKnown)
        return;
    NpcShopStep();
    StallStep();
    OrderStep();
    PassStep();
    SeasonBuildChk();
}

} // namespace quillhaven
