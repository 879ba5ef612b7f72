// The screens of the market and the travelling merchants.
#pragma once

#include "social/market/toast_social_market.h"
#include "ui/screen_list.h"

namespace quillhaven
{

// Pairs the number of each screen with the name of its class. The name cannot be worked out from
// the number: e_UiPanel_BlockTrade belongs to UIPanelBlockShop, and
// e_UiPanel_PopupMarketItemSelect to UIPanelPopupMarketHeroSelect. A screen that is also listed in
// marketScreensToCome has the same name there.
inline constexpr ScreenRow marketScreens[] = {
    {e_UiPanel_SocialShopMtrlSell, "UIPanelSocialShopMtrlSell"},
    {e_UiPanel_SocialShopMtrlBuy, "UIPanelSocialShopMtrlBuy"},
    {e_UiPanel_NpcShop, "UIPanelNpcShop"},
    {e_UiPanel_PopupSearchNpcShop, "UIPanelPopupSearchNpcShop"},
    {e_UiPanel_MarketMap, "UIPanelMarketMap"},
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
    {e_UiPanel_PopupNpcShop, "UIPanelPopupNpcShop"},
    {e_UiPanel_BlockTrade, "UIPanelBlockShop"},
};

// ToastSocialMarket has no number among the screens above, so it is listed by its class instead.
inline constexpr ClassOf marketClasses[] = {classOf<ToastSocialMarket>};

} // namespace quillhaven
