// Screens that are still to come. Whoever makes one lists it beside its class.
#include "shops/orders/ui_elephant_shop.h"
#include "shops/orders/ui_whale_shop.h"
#include "ui/screen_list.h"

namespace quillhaven
{

const ScreensToCome shopScreensToCome{
    {e_UiPanel_TresureBoxReward, "UIPanelTresureBoxReward"},
    {e_UiPanel_WhaleShopReward, "UIPanelWhaleShopCharacterReward"},
    {e_UiPanel_WhaleShopDeliveryPop, "UIPanelWhaleShopDeliveryPop"},
    {e_UiPanel_PopupElephant, "UIElephantPopup"},
};

// Others call them already.
const GameScreen<UIWhaleShop> whaleShopScreen{e_UiPanel_WhaleShop, "UIPanelWhaleShop"};
const GameScreen<UIElephantShop> elephantShopScreen{e_UiPanel_ElephantShop, "UIPanelElephantshop"};

} // namespace quillhaven
