/*
 * Shows the coupon that the user data offers for a kind, and offers again when its amount changes.
 */
#include "ui/widgets/coupon_button.h"

#include "engine/text.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const LayoutClasses couponButtonClass{classOf<CouponButton>};

void CouponButton::describe(Class<CouponButton> c)
{
    using T = CouponButton;
    c.fields<&T::image, &T::count>();
}

void CouponButton::Offer(eCouponItem kind)
{
    const s_couponData offered = UserDataManager::Instance()->GetAvailableCoupon(kind);
    // The index that was offered, not the kind asked for; NONE hides the button.
    coupon = offered.couponIndex;
    held = offered.couponAmount;
    image->spriteName = offered.couponImage;
    count->text = formatText("{0}/1", held);
    object().setActive(coupon != eCouponItem::NONE);
    // A new offer takes back a first press, so the next press asks again.
    Ask(false);
}

void CouponButton::on_update()
{
    if (UserDataManager::Instance()->GetAvailableCoupon(coupon).couponAmount != held)
        Offer(coupon);
}

} // namespace quillhaven
