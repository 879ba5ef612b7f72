// Over a slot that is at work: offers to have it done at once, for cash or with a coupon. Either asks twice.
#pragma once

#include <functional>
#include <memory>

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "ui/widgets/coupon_button.h"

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
    void AskForCash(bool again);
    void CashCheckBtnClick();
    void CashCompleteBtnClick();
    void CouponUse();

    std::shared_ptr<FieldUnit> workshop;
    int slot = -1;

    Ref<Object> cashCheckBtn, cashCompleteBtn, priceGroup, freeLabel;
    Ref<CouponButton> couponBtn;
    Ref<Sprite> tooltipBack;
    Ref<Label> completeTitleLabel, priceLabel;
};

} // namespace quillhaven
