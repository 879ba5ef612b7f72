/*
 * Sends a coupon code with the market's type to the server and shows what came of it. The answer
 * is routed by its mode name to DBCallBack_StoreCoupon, while the caller can also wait for it
 * through the returned PendingAnswer.
 */
#include "services/options/coupon_requests.h"

#include "net/app_client_manager.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "shops/hv_cash_popup.h"
#include "social/mail/mail_requests.h"
#include "ui/open_screen.h"
#include "ui/popups/hv_popup.h"

namespace quillhaven
{

namespace
{

void ShowRefusal(eCouponResultType why)
{
    OpenScreen<UIPanelHVPopupScript>()->PopupCoupon(why);
}

void DBCallBack_StoreCoupon(const Answer& answer)
{
    using enum eCouponResultType;
    const Answer& data = answer["data"];
    if (data.empty())
        return;
    // 0 is success and 1 to 5 are reasons for refusal; other values show nothing.
    switch (data[0].AsInt())
    {
    case 0:
        DBSend_GetPostBoxStat(); // there lies the gift
        return OpenScreen<UIPanelHVCashPopupScript>()->StartCouponSucess();
    case 1:
        return ShowRefusal(WRONG_NUMBER);
    case 2:
        return ShowRefusal(ALREADY_USE);
    case 3:
        return ShowRefusal(DUPLICATE_ACCOUNT);
    case 4:
        return ShowRefusal(EXPIRED);
    case 5:
        return ShowRefusal(SAME_GROUP);
    }
}

// The name must match the one in Send below, or the answer won't find its handler.
const ServerModes couponModes{{"couponreward", Script::User, DBCallBack_StoreCoupon}};

} // namespace

PendingAnswer DBSend_StoreCoupon(std::string_view code)
{
    return Send("couponreward", {code, AppClientManager::Instance()->Market_Type()});
}

} // namespace quillhaven
