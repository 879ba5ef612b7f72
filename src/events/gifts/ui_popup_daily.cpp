#include "events/gifts/ui_popup_daily.h"

#include "events/gifts/gift_requests.h"
#include "ui/open_screen.h"
#include "ui/screen_list.h"
#include "ui/ui_main.h"

namespace quillhaven
{

const GameScreen<UIPopupDaily> popupDailyScreen{e_UiPanel_DailyPop, "UIPanelPopupDaily"};

void UIPopupDaily::describe(Class<UIPopupDaily> c)
{
    using T = UIPopupDaily;
    c.fields<&T::CashCont, &T::DailyReflesh, &T::ConfirmCashLabel, &T::ConfirmRefleshLabel>();
    c.click("okBtn", &T::ExitBtnClick).click("cancelBtn", &T::PopCancel);
}

void UIPopupDaily::StartPopupDailyCash()
{
    Show(true);
    if (const auto hud = FindOpenScreen<UIMain>())
        hud->UIGoldCashEffect(false);
}

void UIPopupDaily::Show(bool cash)
{
    cashPopState = cash;
    for (const auto& part : {CashCont, ConfirmCashLabel})
        part->setActive(cash);
    for (const auto& part : {DailyReflesh, ConfirmRefleshLabel})
        part->setActive(!cash);
}

void UIPopupDaily::PopCancel()
{
    ExitBtnClick();
    if (!cashPopState)
        DBSend_GetDailyRewardRefresh();
}

} // namespace quillhaven
