/*
 * Takes a coupon code by typing or pasting and sends it to the server. OKBtnClick starts Redeem,
 * which waits for the answer and closes the popup only on success.
 */
#include "services/options/coupon_popup.h"

#include "services/options/coupon_requests.h"
#include "ui/localization_manager.h"
#include "ui/screen_list.h"

namespace quillhaven
{

const GameScreen<UIPanelPopupCoupon> couponPopupScreen{e_UiPanel_CouponPopup, "UIPanelPopupCoupon"};

void UIPanelPopupCoupon::describe(Class<UIPanelPopupCoupon> c)
{
    using T = UIPanelPopupCoupon;
    c.field<&T::input>();
    c.click("okBtn", &T::OKBtnClick).click("cancelBtn", &T::ExitBtnClick).click("pasteBtn", &T::PasteBtnClick);
}

void UIPanelPopupCoupon::StartPopupCoupon()
{
    constexpr int hint = 1138;
    input->keyboard = {.ownTextLine = true, .fullScreen = false, .suggestions = true};
    input->hint = Text(hint);
    // Empties the field, so a code from an earlier visit doesn't stay.
    input->setValue("");
}

void UIPanelPopupCoupon::PasteBtnClick()
{
    input->setValue(services().clipboard->text());
}

void UIPanelPopupCoupon::OKBtnClick()
{
    // An empty field sends nothing.
    if (!input->value().empty())
        start(Redeem());
}

// What came of it is told by then; after a refusal the player can correct the code.
Sequence UIPanelPopupCoupon::Redeem()
{
    const Answer answer = co_await DBSend_StoreCoupon(input->value());
    const Answer& data = answer["data"];
    // Only a first value of 0 closes the popup. An answer without data leaves it open, and the
    // check for empty keeps data[0] from being read then.
    if (!data.empty() && data[0].AsInt() == 0)
        Close();
}

} // namespace quillhaven
