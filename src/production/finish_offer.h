// Over a slot that is at work: offers to have it done at once, for cash or with a coupon. Either asks twice.
#pragma once

#include <functional>
#include <memory>

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "user/records/small_records.h"

namespace quillhaven
{

struct FieldUnit;

class FinishOffer : public Component
{
public:
    std::function<void(eCouponItem)> onAccept; // NONE: for cash

    void Show(std::shared_ptr<FieldUnit>, int slot, const std::string& title, vec3 place);
    void Hide();
    int Slot() const { return slot; } // -1: nothing is offered

    void on_update() override { ShowPrice(); }

    static void describe(Class<FinishOffer>);

private:
    void ShowPrice();
    void AskAgain(bool forCash, bool forCoupon);
    void CashCheckBtnClick();
    void CashCompleteBtnClick();
    void CouponUse();

    std::shared_ptr<FieldUnit> workshop;
    int slot = -1;
    s_couponData couponData; // that would pay for it
    bool couponCompleteButtonState = false;

    Ref<Object> cashCheckBtn, cashCompleteBtn, priceGroup, freeLabel;
    Ref<Object> couponBtn, couponCompleteContents, couponCompleteConfirm;
    Ref<Sprite> tooltipBack, couponSprite;
    Ref<Label> completeTitleLabel, priceLabel, couponLabel;
};

} // namespace quillhaven
