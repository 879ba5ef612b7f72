// Screens that are still to come. Whoever makes one lists it beside its class.
#include "social/market/ui_panel_market_map.h"
#include "ui/screen_list.h"

namespace quillhaven
{

const ScreensToCome marketScreensToCome{
    {e_UiPanel_SocialShopMtrlSell, "UIPanelSocialShopMtrlSell"},
    {e_UiPanel_SocialShopMtrlBuy, "UIPanelSocialShopMtrlBuy"},
    {e_UiPanel_UserMarket, "UIPanelUserMarket"},
    {e_UiPanel_FriendMarket, "UIPanelFriendMarket"},
    {e_UiPanel_MarketManager, "UIPanelMarketManager"},
    {e_UiPanel_MarketMapMent, "UIPanelMarketMapMent"},
    {e_UiPanel_MarketMapSellAlarm, "UIPanelMarketMapSellAlarm"},
    {e_UiPanel_MarketMapBuyAlarm, "UIPanelMarketMapBuyAlarm"},
    {e_UiPanel_MarketItemBuyPopup, "UIPanelMarketItemBuyPopup"},
    {e_UiPanel_PopupMarketItemSelect, "UIPanelPopupMarketHeroSelect"},
    {e_UiPanel_MarketItemBuyPopupComplete, "UIPanelMarketItemBuyCompletePopup"},
    {e_UiPanel_MarketPopup, "UIPanelMarketPopup"},
};

// Others call them already.
const GameScreen<UIPanelMarketMap> marketMapScreen{e_UiPanel_MarketMap, "UIPanelMarketMap"};

} // namespace quillhaven
