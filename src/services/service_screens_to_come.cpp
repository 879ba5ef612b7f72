// Screens that are still to come. Whoever makes one lists it beside its class.
#include "services/ui_panel_option.h"
#include "services/ui_panel_reward_bridge.h"
#include "ui/screen_list.h"

namespace quillhaven
{

const ScreensToCome serviceScreensToCome{
    {e_UiPanel_CouponPopup, "UIPanelPopupCoupon"},       {e_UiPanel_LanguageSelectPopup, "UIPanelPopupLanguageScroll"},
    {e_UiPanel_PushSettingPopup, "UIPanelPopupPush"},    {e_UiPanel_Credit, "UIPanelCredit"},
    {e_UiPanel_AndroidPermission, "UIPanelPopupAlert2"},
};

// Others call them already.
const GameScreen<UIPanelOption> optionScreen{e_UiPanel_Option, "UIPanelOption"};
const GameScreen<UIPanelRewardBridge> rewardBridgeScreen{e_UiPanel_RewardBridge, "UIPanelPopup_RewardBridge"};

} // namespace quillhaven
