#include "shops/orders/coupon_switch.h"
#include "shops/orders/elephant_item.h"
#include "shops/orders/ui_elephant_popup.h"
#include "shops/orders/ui_elephant_shop.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "ui/widgets/moving_message.h"

namespace quillhaven
{

namespace
{

bool IsBoxOpen(const ElephantItem& box)
{
    return box.object().active() && box.materialInfo.product_reward_state == 0 && !box.IsForVideo();
}

bool CanBeFilled(const Ref<ElephantItem>& box)
{
    return IsBoxOpen(*box) && box->cashCountValue <= 0;
}

bool LacksGoods(const Ref<ElephantItem>& box)
{
    return IsBoxOpen(*box) && box->cashCountValue > 0;
}

} // namespace

void UIElephantShop::CouponCountCheck()
{
    for (const auto& kind : couponSwitches)
        kind->Refresh();
}

void UIElephantShop::AutoButtonClick()
{
    constexpr int nothingToDeliver = 2066;
    PlayClick();
    if (IsBusy() || ElephantMoveChk())
        return;
    const int lacking = int(std::ranges::count_if(elephantItem, LacksGoods));
    const int special = std::min(lacking, couponSwitches[0]->Usable());
    const int general = std::min(lacking - special, couponSwitches[1]->Usable());
    coupons.assign(size_t(special), couponSwitches[0]->coupon);
    coupons.insert(coupons.end(), size_t(general), couponSwitches[1]->coupon);
    if (!coupons.empty())
        OpenScreen<UIElephantPopup>()->StartElephantPopup(special, general);
    else if (std::ranges::any_of(elephantItem, CanBeFilled))
        ConfirmAuto();
    else
        moveMsg->Say(Text(nothingToDeliver));
}

void UIElephantShop::ConfirmAuto()
{
    if (!IsBusy())
        restart(deliveries, DeliverAll());
}

// One after the other: what fills a box is missing for the next. Only those coupons help that the player was asked for.
Sequence UIElephantShop::DeliverAll()
{
    for (const auto& box : elephantItem)
        if (CanBeFilled(box))
        {
            const s_DeliveryWay fromStorehouse;
            co_await Deliver(box, fromStorehouse);
        }
    for (const auto& box : elephantItem)
        if (LacksGoods(box) && !coupons.empty())
        {
            const s_DeliveryWay withCoupon{
                .couponUse = 1, .mtrlBuy = 1, .fGuid = box->Board()->guid, .couponIndex = coupons.front()};
            coupons.pop_front();
            co_await Deliver(box, withCoupon);
        }
}

Sequence UIElephantShop::Deliver(Ref<ElephantItem> box, s_DeliveryWay way)
{
    constexpr double pause = 0.5;
    constexpr int touch = 136;
    const auto isAnswered = [this] { return !mtrlLoad; };
    HVSoundManager::Instance()->StartSound(touch);
    mtrlLoad = true;
    DBSend_GetNpcShopRewardOne(*box, way);
    co_await until(isAnswered);
    co_await seconds(pause);
}

} // namespace quillhaven
