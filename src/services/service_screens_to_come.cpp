// Screens that are still to come. Whoever makes one lists it beside its class.
#include "services/ui_panel_reward_bridge.h"
#include "ui/screen_list.h"

namespace quillhaven
{

// Others call it already.
const GameScreen<UIPanelRewardBridge> rewardBridgeScreen{e_UiPanel_RewardBridge, "UIPanelPopup_RewardBridge"};

} // namespace quillhaven
