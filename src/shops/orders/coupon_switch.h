// Whether coupons of a kind may be used without asking for each, and how many there are. The device remembers it.
#pragma once

#include "core/game.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "user/records/small_records.h"

namespace quillhaven
{

class CouponSwitch : public Component
{
public:
    eCouponItem coupon = eCouponItem::NONE;

    int Usable() const;
    void Refresh(); // it turns itself off with the last coupon

    static void describe(Class<CouponSwitch>);

private:
    bool IsOn() const;
    void Turn(bool isOn);
    void Click();

    std::string preference;
    Ref<Sprite> toggle;
    Ref<Label> couponLabel;
};

} // namespace quillhaven
