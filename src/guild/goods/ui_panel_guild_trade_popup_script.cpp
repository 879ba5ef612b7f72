#include "guild/goods/ui_panel_guild_trade_popup_script.h"

#include "core/game_time_manager.h"
#include "data/cash_prices.h"
#include "engine/text.h"
#include "guild/hv_guild_manager.h"
#include "guild/time_left.h"
#include "ui/localization_manager.h"
#include "ui/screen_list.h"

namespace quillhaven
{

const GameScreen<UIPanelGuildTradePopupScript> guildTradePopupScreen{
    e_UiPanel_GuildTradePopup, "UIPanelGuildTradePopup", {.z = -4500}};

namespace
{

std::string FreeIn(int seconds)
{
    constexpr int freeIn = 982;
    return Text(freeIn) + TimeLeftText(seconds);
}

} // namespace

void UIPanelGuildTradePopupScript::describe(Class<UIPanelGuildTradePopupScript> c)
{
    using T = UIPanelGuildTradePopupScript;
    c.fields<&T::centerLabel, &T::downdLabel, &T::freeBtnLabel, &T::cashBtnLabel>();
    c.click("button", &T::PopupOk).click("exitBtn", &T::ExitBtnClick);
}

void UIPanelGuildTradePopupScript::on_create()
{
    downdLabel->onEnd = {callOf(this, &UIPanelGuildTradePopupScript::StartUIPanelGuildTradePopup, 0)};
}

void UIPanelGuildTradePopupScript::on_update()
{
    constexpr int now = 1043;
    cashBtnLabel->text = formatText("{0} {1}", PriceOfNewWish(), Text(now));
}

void UIPanelGuildTradePopupScript::StartUIPanelGuildTradePopup(int cash)
{
    constexpr int changeIt = 980, isFree = 981;
    const bool isPaid = cash > 0;
    centerLabel->text = Text(changeIt);
    if (isPaid)
        downdLabel->CountTo(HVGuildManager::Instance()->myOrderCompletTime, FreeIn);
    else
        downdLabel->object().get<Label>()->text = Text(isFree);
    freeBtnLabel->object().setActive(!isPaid);
    cashBtnLabel->object().setActive(isPaid);
}

void UIPanelGuildTradePopupScript::PopupOk()
{
    if (OkbtnClickCallBack)
        OkbtnClickCallBack();
    ExitBtnClick();
}

int PriceOfNewWish()
{
    const Duration left = HVGuildManager::Instance()->myOrderCompletTime - GameTimeManager::Instance()->g_ServerTime;
    return left > Duration() ? Get_Instant_Cash3(int(left.wholeSeconds())) : 0;
}

} // namespace quillhaven
