#include "shops/orders/coupon_switch.h"

#include "engine/preferences.h"
#include "engine/text.h"
#include "shops/orders/ui_elephant_shop.h"
#include "ui/sound_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const LayoutClasses couponSwitchClass{classOf<CouponSwitch>};

void CouponSwitch::describe(Class<CouponSwitch> c)
{
    using T = CouponSwitch;
    c.fields<&T::coupon, &T::preference, &T::toggle, &T::couponLabel>();
    c.click("toggle", &T::Click).lesson();
}

bool CouponSwitch::IsOn() const
{
    return preferences().number(preference) == 0;
}

int CouponSwitch::Usable() const
{
    return IsOn() ? UserDataManager::Instance()->GetAvailableCoupon(coupon).couponAmount : 0;
}

void CouponSwitch::Refresh()
{
    const int held = UserDataManager::Instance()->GetAvailableCoupon(coupon).couponAmount;
    couponLabel->text = toText(held);
    Turn(held > 0 && IsOn());
}

void CouponSwitch::Turn(bool isOn)
{
    preferences().set(preference, isOn ? 0 : 1);
    toggle->spriteName = isOn ? "toggle_on" : "toggle_off";
}

void CouponSwitch::Click()
{
    if (object().getAbove<UIElephantShop>()->IsBusy()) // it uses what was agreed on
        return;
    PlayClick();
    Turn(!IsOn());
}

} // namespace quillhaven
