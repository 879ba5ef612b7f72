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
    const s_couponData held = UserDataManager::Instance()->GetAvailableCoupon(kind);
    coupon = held.couponIndex;
    image->spriteName = held.couponImage;
    count->text = formatText("{0}/1", held.couponAmount);
    object().setActive(coupon != eCouponItem::NONE);
    Ask(false);
}

} // namespace quillhaven
