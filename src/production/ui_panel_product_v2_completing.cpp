// A touch on an animal that still eats offers to have it done at once.
#include "engine/text.h"
#include "engine/ui/tween.h"
#include "production/product_v2_slot_pregfab.h"
#include "production/slot_work.h"
#include "production/ui_panel_product_v2.h"
#include "tutorial/tutorial_manager.h"
#include "ui/sound_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr int clickSound = 2;

} // namespace

void UIPanelProductV2::CashCompleteProductV2(ProductV2SlotPregfab& slot)
{
    constexpr int low = 212, high = 312;
    constexpr float titleFromTop = 46;
    // The bar of the slot chosen before is hidden first, because its index is lost on the next
    // line.
    if (gageSelectIndex >= 0)
        slots[size_t(gageSelectIndex)]->ShowTimeBar(false);
    gageSelectIndex = slot.slotIndex;
    couponData = UserDataManager::Instance()->GetTimeCoupon(eCouponItem::PRODUCT_TIME);
    const bool hasCoupon = couponData.couponAmount > 0;
    couponBtn->setActive(hasCoupon);
    couponSprite->spriteName = couponData.couponImage;
    couponLabel->text = formatText("{0}/1", couponData.couponAmount);
    tooltipBack->height = hasCoupon ? high : low;
    // Keeps the title 46 below the top of the box: at 166 for the low box of 212, at 266 for the
    // high one of 312.
    completeTitleLabel->object().setPosition({0, float(tooltipBack->height) - titleFromTop, 0});
    completeTitleLabel->text = formatText("{0} X{1}", endMtrl.name, endMtrl.product_material);
    cashCompleteGroup->setWorldPosition(slot.object().worldPosition());
    // Back to the first question for both ways of paying, so that a confirmation begun on another
    // slot does not carry over to this one.
    AskAgain(false, false);
    ShowPrice();
    ProdToolTipActive(true);
}

void UIPanelProductV2::ProdToolTipActive(bool shown)
{
    // Needs the index while it is still set; on closing it becomes -1 below, which stands for no
    // slot.
    if (gageSelectIndex >= 0)
        slots[size_t(gageSelectIndex)]->ShowTimeBar(shown);
    cashCompleteGroup->setActive(shown);
    if (!shown)
        gageSelectIndex = -1;
}

void UIPanelProductV2::EndProductProductV2(ProductV2SlotPregfab& slot)
{
    // A slot that gets done by itself closes the offer only if the offer is about that slot.
    if (gageSelectIndex == slot.slotIndex)
        ProdToolTipActive(false);
}

void UIPanelProductV2::ShowPrice()
{
    const bool isFree = TutorialManager::Instance()->TutorialState();
    priceGroup->setActive(!isFree);
    freeLabel->setActive(isFree);
    // Set in a tutorial too, though priceGroup is hidden then.
    priceLabel->text = toText(PriceToFinish(*fieldUnit, gageSelectIndex));
}

// One of both is asked for the second time, or neither.
void UIPanelProductV2::AskAgain(bool forCash, bool forCoupon)
{
    cashCheckBtn->setActive(!forCash);
    cashCompleteBtn->setActive(forCash);
    // Cash swaps between two buttons, but the coupon has a single one, so CouponUse reads this
    // flag to tell the first touch from the confirming one.
    couponCompleteButtonState = forCoupon;
    couponCompleteContents->setActive(!forCoupon);
    couponCompleteConfirm->setActive(forCoupon);
    couponBtn->get<Sprite>()->spriteName = forCoupon ? "btn_common_middle_normal_2" : "btn_common_middle_normal_6";
    const auto beat = couponBtn->get<ScaleTween>();
    beat->setEnabled(forCoupon);
    // A tween that is switched off in mid-beat would leave the button at a odd size, so the scale
    // is put back to 1.
    if (forCoupon)
        beat->replay();
    else
        couponBtn->setScale(vec3(1));
}

void UIPanelProductV2::CashCheckBtnClick()
{
    const auto tutorial = TutorialManager::Instance();
    HVSoundManager::Instance()->StartSound(clickSound);
    if (!tutorial->TutorialPassByValue("PopupConfirm"))
        return;
    AskAgain(true, false);
    tutorial->TutorialNextStep("PopupConfirm");
}

void UIPanelProductV2::CashCompleteBtnClick()
{
    HVSoundManager::Instance()->StartSound(clickSound);
    Finish(eCouponItem::NONE);
}

void UIPanelProductV2::CouponUse()
{
    HVSoundManager::Instance()->StartSound(clickSound);
    if (couponCompleteButtonState)
        Finish(couponData.couponIndex);
    else
        AskAgain(false, true);
}

// The offer then moves on to the next one that still eats.
void UIPanelProductV2::Finish(eCouponItem coupon)
{
    // Kept in a local, as ProdToolTipActive(false) resets gageSelectIndex to -1.
    const int finished = gageSelectIndex;
    ProdToolTipActive(false);
    if (!FinishSlot(fieldUnit, finished, coupon))
        return;
    const auto eats = [](const auto& slot) { return slot->nowSlotProductType == e_SlotProductType::ProductPlay; };
    const auto begin = slots.begin(), done = begin + finished;
    // Searches behind the finished slot first and then from the start up to it: with five slots
    // and slot 3 finished, the order is 4, 0, 1, 2. If none of them eats, next ends up equal to
    // done and no new offer opens.
    auto next = std::find_if(done + 1, slots.end(), eats);
    if (next == slots.end())
        next = std::find_if(begin, done, eats);
    if (next != slots.end() && next != done)
        (*next)->SlotClickAcive();
}

} // namespace quillhaven
