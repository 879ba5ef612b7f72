// Where the player chooses how their stall looks, and who works there.
#pragma once

#include "engine/ui/toggle.h"
#include "social/market/market_item.h"
#include "tutorial/guided_screen.h"

namespace quillhaven
{

class UIPanelMarketMap;

class UIMarketManager : public GuidedScreen
{
public:
    void StartUIMarketManager(Ref<UIPanelMarketMap>, bool background); // `background`: from the market, not the stall

    const MarketOffer& Chosen() const { return chosen; }
    void MarketItemClick(int position);
    void MyShopTimer(); // once a second

    void BackBtnClick() { LeaveWithClick("BackButton"); }
    void SystemCloseCall() override;

    void on_create() override;

    static void describe(Class<UIMarketManager>);

private:
    void Close() override;
    void InitTab();
    void ClickItem(int kind);
    void ShowChosen();
    void ShowModels();
    void MarketItemBuyPop();
    void MarketItemBuyCallback();

    MarketOffer chosen;
    bool bgEnable = true, firstTabState = true;
    int shownLook = 0, shownClerk = 0;
    Ref<UIPanelMarketMap> uIPanelMarketMap;

    Ref<Toggle> shopToggle, npcToggle;
    Ref<MarketItemScroll> marketItemScroll;
    Ref<Object> shopParent, charParent, marketItemBuyButton, marketItemHaveMark;
    Ref<Label> marKetItemNameLabel, bonusLabel, marketTimeLabel, marketItemPriceLabel, goldLabel, cashLabel;
    Ref<Sprite> marketItemPriceIcon;
};

} // namespace quillhaven
