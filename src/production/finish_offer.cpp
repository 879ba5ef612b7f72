#include "production/finish_offer.h"

#include "engine/text.h"
#include "production/slot_work.h"
#include "tutorial/tutorial_manager.h"
#include "ui/sound_manager.h"
#include "ui/widgets/pulse.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const LayoutClasses finishOfferClass{classOf<FinishOffer>};

void FinishOffer::describe(Class<FinishOffer> c)
{
    using T = FinishOffer;
    c.fields<&T::tooltipBack, &T::completeTitleLabel, &T::priceGroup>();
    c.field<&T::priceLabel>("priceGroup/priceLabel");
    c.fields<&T::freeLabel, &T::cashCheckBtn, &T::cashCompleteBtn, &T::couponBtn, &T::couponSprite, &T::couponLabel,
             &T::couponCompleteContents, &T::couponCompleteConfirm>();
    c.click("cashCheckBtn", &T::CashCheckBtnClick).click("cashCompleteBtn", &T::CashCompleteBtnClick);
    c.click("couponBtn", &T::CouponUse);
}

void FinishOffer::Show(std::shared_ptr<FieldUnit> unit, int offered, const std::string& title, vec3 place)
{
    constexpr int low = 212, high = 312;
    constexpr float titleFromTop = 46;
    workshop = std::move(unit);
    slot = offered;
    couponData = UserDataManager::Instance()->GetTimeCoupon(eCouponItem::PRODUCT_TIME);
    const bool hasCoupon = couponData.couponAmount > 0;
    couponBtn->setActive(hasCoupon);
    couponSprite->spriteName = couponData.couponImage;
    couponLabel->text = formatText("{0}/1", couponData.couponAmount);
    tooltipBack->height = hasCoupon ? high : low;
    completeTitleLabel->object().setPosition({0, float(tooltipBack->height) - titleFromTop, 0});
    completeTitleLabel->text = title;
    object().setWorldPosition(place);
    AskAgain(false, false);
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
    if (slot < 0)
        return;
    const bool isFree = TutorialManager::Instance()->TutorialState();
    priceGroup->setActive(!isFree);
    freeLabel->setActive(isFree);
    priceLabel->text = toText(PriceToFinish(*workshop, slot));
}

// One of both is asked for the second time, or neither.
void FinishOffer::AskAgain(bool forCash, bool forCoupon)
{
    cashCheckBtn->setActive(!forCash);
    cashCompleteBtn->setActive(forCash);
    couponCompleteButtonState = forCoupon;
    couponCompleteContents->setActive(!forCoupon);
    couponCompleteConfirm->setActive(forCoupon);
    couponBtn->get<Sprite>()->spriteName = forCoupon ? "btn_common_middle_normal_2" : "btn_common_middle_normal_6";
    Pulse(*couponBtn, forCoupon);
}

void FinishOffer::CashCheckBtnClick()
{
    const auto tutorial = TutorialManager::Instance();
    PlayClick();
    if (!tutorial->TutorialPassByValue("PopupConfirm"))
        return;
    AskAgain(true, false);
    tutorial->TutorialNextStep("PopupConfirm");
}

void FinishOffer::CashCompleteBtnClick()
{
    PlayClick();
    onAccept(eCouponItem::NONE);
}

void FinishOffer::CouponUse()
{
    PlayClick();
    if (couponCompleteButtonState)
        onAccept(couponData.couponIndex);
    else
        AskAgain(false, true);
}

} // namespace quillhaven
