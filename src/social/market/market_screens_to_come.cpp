// Screens that are still to come. Whoever makes one lists it beside its class.
#include "ui/screen_list.h"

namespace quillhaven
{

const ScreensToCome marketScreensToCome{
    {e_UiPanel_SocialShopMtrlSell, "UIPanelSocialShopMtrlSell"},
    {e_UiPanel_SocialShopMtrlBuy, "UIPanelSocialShopMtrlBuy"},
    {e_UiPanel_MarketMapBuyAlarm, "UIPanelMarketMapBuyAlarm"},
};

} // namespace quillhaven
