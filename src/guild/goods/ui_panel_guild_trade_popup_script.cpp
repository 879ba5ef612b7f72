#include "guild/goods/ui_panel_guild_trade_popup_script.h"

#include "engine/text.h"
#include "guild/hv_guild_manager.h"
#include "ui/localization_manager.h"
#include "ui/screen_list.h"
#include "ui/time_texts.h"

namespace quillhaven
{

const GameScreen<UIPanelGuildTradePopupScript> guildTradePopupScreen{
    e_UiPanel_GuildTradePopup, "UIPanelGuildTradePopup", {.z = -4500}};

void UIPanelGuildTradePopupScript::describe(Class<UIPanelGuildTradePopupScript> c)
{
    using T = UIPanelGuildTradePopupScript;
    c.fields<&T::centerLabel, &T::downdLabel, &T::freeBtnLabel, &T::cashBtnLabel>();
    c.click("button", &T::PopupOk).click("exitBtn", &T::ExitBtnClick);
}

void UIPanelGuildTradePopupScript::StartUIPanelGuildTradePopup(int cash)
{
    constexpr int changeIt = 980, isFree = 981, freeIn = 982, now = 1043;
    const bool isPaid = cash > 0;
    centerLabel->text = Text(changeIt);
    downdLabel->text =
        isPaid ? Text(freeIn) + IntTimeSpanToTimeStringForLab(HVGuildManager::Instance()->myOrderTimeSpan, "", false)
               : Text(isFree);
    freeBtnLabel->object().setActive(!isPaid);
    cashBtnLabel->object().setActive(isPaid);
    cashBtnLabel->text = formatText("{0} {1}", cash, Text(now));
}

void UIPanelGuildTradePopupScript::PopupOk()
{
    if (OkbtnClickCallBack)
        OkbtnClickCallBack();
    ExitBtnClick();
}

} // namespace quillhaven
