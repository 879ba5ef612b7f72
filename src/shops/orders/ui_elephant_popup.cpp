#include "shops/orders/ui_elephant_popup.h"

#include "engine/text.h"
#include "shops/orders/ui_elephant_shop.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "ui/widgets/widget_effects.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const GameScreen<UIElephantPopup> elephantPopupScreen{e_UiPanel_PopupElephant, "UIElephantPopup"};

void UIElephantPopup::describe(Class<UIElephantPopup> c)
{
    using T = UIElephantPopup;
    c.fields<&T::couponObj1, &T::couponObj2, &T::couponLabel1, &T::couponLabel2>();
    c.click("useBtn", &T::UseButtonClick).click("exitBtn", &T::ExitBtnClick);
}

void UIElephantPopup::StartElephantPopup(int special, int general)
{
    constexpr float aside = 140;
    const auto show = [](Object& coupon, Label& label, eCouponItem kind, int amount, float x) {
        coupon.setActive(amount > 0);
        coupon.setPosition(vec3(x, coupon.position().y, 0));
        label.text = formatText("{0}\nX {1}", UserDataManager::Instance()->GetAvailableCoupon(kind).couponName, amount);
    };
    const float x = special > 0 && general > 0 ? aside : 0;
    show(*couponObj1, *couponLabel1, eCouponItem::ELEPHANT_MTRL, special, -x);
    show(*couponObj2, *couponLabel2, eCouponItem::MTRL, general, x);
}

void UIElephantPopup::UseButtonClick()
{
    PlayClick();
    Close();
    if (const auto board = FindOpenScreen<UIElephantShop>())
        board->ConfirmAuto();
}

} // namespace quillhaven
