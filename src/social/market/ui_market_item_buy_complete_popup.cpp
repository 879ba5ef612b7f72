#include "social/market/ui_market_item_buy_complete_popup.h"

#include "social/market/stall_models.h"
#include "ui/localization_manager.h"
#include "ui/screen_list.h"

namespace quillhaven
{

const GameScreen<UIMarketItemBuyCompletePopup> marketItemBuyCompleteScreen{
    e_UiPanel_MarketItemBuyPopupComplete, "UIPanelMarketItemBuyCompletePopup", {.z = -5800}};

void UIMarketItemBuyCompletePopup::describe(Class<UIMarketItemBuyCompletePopup> c)
{
    using T = UIMarketItemBuyCompletePopup;
    c.fields<&T::title, &T::marketItemName, &T::bonusLabel, &T::marketItemTexture, &T::charParent>();
    c.click("okBtn", &T::OkBtnClick);
}

void UIMarketItemBuyCompletePopup::UIMarketItemBuyCompletePopupStart(const MarketOffer& taken)
{
    constexpr int hired = 5, dressed = 7;
    const bool isClerk = taken.kind == MARKET_NPC;
    title->text = Text(isClerk ? hired : dressed);
    marketItemName->text = taken.name;
    bonusLabel->text = taken.BonusText();
    marketItemTexture->texture = isClerk ? nullptr : taken.picture;
    ShowClerk(charParent, marketMapEmployeeAllData.find(isClerk ? taken.index : 0));
}

} // namespace quillhaven
