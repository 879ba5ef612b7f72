/*
 * Keeps one workshop and one slot on offer, and shows the price and the coupon for them. Show sets
 * both, on_update keeps the price current, and a confirmed choice goes out through onAccept. The
 * owner does the finishing and calls Hide.
 */
#include "production/finish_offer.h"

#include "core/lessons.h"
#include "engine/text.h"
#include "production/slot_work.h"
#include "ui/sound_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const LayoutClasses finishOfferClass{classOf<FinishOffer>};

void FinishOffer::describe(Class<FinishOffer> c)
{
    using T = FinishOffer;
    c.fields<&T::tooltipBack, &T::completeTitleLabel, &T::priceGroup>();
    c.field<&T::priceLabel>("priceGroup/priceLabel");
    c.fields<&T::freeLabel, &T::cashCheckBtn, &T::cashCompleteBtn, &T::couponBtn>();
    c.click("cashCheckBtn", &T::CashCheckBtnClick).lesson("PopupConfirm");
    c.click("cashCompleteBtn", &T::CashCompleteBtnClick).click("couponBtn", &T::CouponUse);
}

void FinishOffer::Show(std::shared_ptr<FieldUnit> unit, int offered, const std::string& title, vec3 place)
{
    constexpr int low = 212, high = 312;
    constexpr float titleFromTop = 46;
    workshop = std::move(unit);
    slot = offered;
    // Comes before the height, which depends on whether the coupon button is active. The title
    // stays 46 below the top: at 266 with the button, at 166 without.
    couponBtn->Offer(UserDataManager::Instance()->GetTimeCoupon(eCouponItem::PRODUCT_TIME).couponIndex);
    tooltipBack->height = couponBtn->object().activeSelf() ? high : low;
    completeTitleLabel->object().setPosition({0, float(tooltipBack->height) - titleFromTop, 0});
    completeTitleLabel->text = title;
    object().setWorldPosition(place);
    AskForCash(false);
    ShowPrice();
    object().setActive(true);
}

void FinishOffer::Hide()
{
    slot = -1;
    object().setActive(false);
}

void FinishOffer::ShowPrice()
{
    // With no slot on offer there is no price to work out, and before the first Show there is no
    // workshop either.
    if (slot < 0)
        return;
    const bool isFree = IsLed();
    priceGroup->setActive(!isFree);
    freeLabel->setActive(isFree);
    priceLabel->text = toText(PriceToFinish(*workshop, slot));
}

void FinishOffer::AskForCash(bool again)
{
    cashCheckBtn->setActive(!again);
    cashCompleteBtn->setActive(again);
}

void FinishOffer::CashCheckBtnClick()
{
    PlayClick();
    AskForCash(true);
    // Each choice takes back the question of the other, so a second touch confirms only what was
    // asked last.
    couponBtn->Ask(false);
}

void FinishOffer::CashCompleteBtnClick()
{
    PlayClick();
    onAccept(eCouponItem::NONE);
}

void FinishOffer::CouponUse()
{
    PlayClick();
    AskForCash(false);
    if (couponBtn->Press())
        onAccept(couponBtn->coupon);
}

} // namespace quillhaven
