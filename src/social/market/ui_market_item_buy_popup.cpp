#include "social/market/ui_market_item_buy_popup.h"

#include "core/lessons.h"
#include "social/friends/profile_pictures.h"
#include "town/units/order_rows.h"
#include "tutorial/tutorial_manager.h"
#include "ui/localization_manager.h"
#include "ui/screen_list.h"

namespace quillhaven
{

const GameScreen<UIMarketItemBuyPopup> marketPopupScreen{e_UiPanel_MarketPopup, "UIPanelMarketPopup", {.z = -5800}};
const GameScreen<UIMarketItemBuyPopup> marketHelpScreen{
    e_UiPanel_MarketItemBuyPopup, "UIPanelMarketItemBuyPopup", {.z = -5800}};

void UIMarketItemBuyPopup::describe(Class<UIMarketItemBuyPopup> c)
{
    using T = UIMarketItemBuyPopup;
    c.fields<&T::nickname, &T::message, &T::helperTexture>();
    c.click("okBtn", &T::OkBtnClick).click("exitBtn", &T::ExitBtnClick);
}

void UIMarketItemBuyPopup::Tell(const std::string& who, const std::string& what)
{
    nickname->text = who;
    message->text = what;
}

void UIMarketItemBuyPopup::UIMarketItemBuyStatePopupStart(const s_MarketItemBuyValue& outcome)
{
    constexpr int changed = 12, soldOut = 13, gone = 14;
    const int state = outcome.itemBuyState;
    const int what = state == s_MarketItemBuyValue::Changed   ? changed
                     : state == s_MarketItemBuyValue::SoldOut ? soldOut
                                                              : gone;
    isOfHelp = false;
    Tell(outcome.userNickName, outcome.userNickName + Text(what));
}

void UIMarketItemBuyPopup::UIWhaleShopHelpRewardPopupStart(const s_Order_material_info& delivered)
{
    constexpr int hasBroughtIt = 834, somebodyHas = 1443;
    const std::string& name = delivered.product_friend_nickname;
    isOfHelp = true;
    helperTexture->texture = FaceOf(delivered.product_friend_userid);
    Tell(name, name.empty() ? Text(somebodyHas) : name + Text(hasBroughtIt));
}

void UIMarketItemBuyPopup::OkBtnClick()
{
    if (!TutorialManager::Instance()->TutorialPassByValue("PopupOk"_lesson))
        return;
    if (const auto told = std::exchange(OkBtnClickCallback, nullptr))
        told();
    LeaveWithClick("PopupOk");
}

void UIMarketItemBuyPopup::ExitBtnClick()
{
    if (isOfHelp) // however it closes, the friend has come
        OkBtnClick();
    else
        LeaveWithClick();
}

} // namespace quillhaven
