// Screens that are still to come. Whoever makes one lists it beside its class.
#include "social/market/ui_market_item_buy_popup.h"
#include "social/market/ui_market_manager.h"
#include "social/market/ui_panel_market_map_ment.h"
#include "ui/screen_list.h"

namespace quillhaven
{

const ScreensToCome marketScreensToCome{
    {e_UiPanel_SocialShopMtrlSell, "UIPanelSocialShopMtrlSell"},
    {e_UiPanel_SocialShopMtrlBuy, "UIPanelSocialShopMtrlBuy"},
    {e_UiPanel_MarketMapBuyAlarm, "UIPanelMarketMapBuyAlarm"},
    {e_UiPanel_PopupMarketItemSelect, "UIPanelPopupMarketHeroSelect"},
    {e_UiPanel_MarketItemBuyPopupComplete, "UIPanelMarketItemBuyCompletePopup"},
};

// Others call them already.
const GameScreen<UIMarketManager> marketManagerScreen{e_UiPanel_MarketManager, "UIPanelMarketManager"};
const GameScreen<UIPanelMarketMapMent> marketMapMentScreen{e_UiPanel_MarketMapMent, "UIPanelMarketMapMent"};
const GameScreen<UIMarketItemBuyPopup> marketPopupScreen{e_UiPanel_MarketPopup, "UIPanelMarketPopup"};
const GameScreen<UIMarketItemBuyPopup> marketHelpScreen{e_UiPanel_MarketItemBuyPopup, "UIPanelMarketItemBuyPopup"};

} // namespace quillhaven
