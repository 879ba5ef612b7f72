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
    c.fields<&T::title, &T::nickname, &T::message, &T::helperTexture>();
    c.click("okBtn", &T::OkBtnClick).click("exitBtn", &T::ExitBtnClick);
}

void UIMarketItemBuyPopup::UIMarketItemBuyStatePopupStart(const s_MarketItemBuyValue& outcome)
{
    constexpr int changed = 12, soldOut = 13, gone = 14;
    const int state = outcome.itemBuyState;
    const int what = state == s_MarketItemBuyValue::Changed   ? changed
                     : state == s_MarketItemBuyValue::SoldOut ? soldOut
                                                              : gone;
    isOfHelp = false;
    title->text = outcome.userNickName;
    message->text = outcome.userNickName + Text(what);
}

void UIMarketItemBuyPopup::UIWhaleShopHelpRewardPopupStart(const s_Order_material_info& delivered)
{
    constexpr int goodNews = 11, hasBroughtIt = 834, somebodyHas = 1443;
    const std::string& name = delivered.product_friend_nickname;
    isOfHelp = true;
    helperTexture->texture = FaceOf(delivered.product_friend_userid);
    title->text = Text(goodNews);
    nickname->text = name;
    message->text = name.empty() ? Text(somebodyHas) : name + Text(hasBroughtIt);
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
