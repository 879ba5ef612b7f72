// Screens that are still to come. Whoever makes one lists it beside its class.
#include "buildings/ui_tree_reward.h"
#include "ui/screen_list.h"

namespace quillhaven
{

const ScreensToCome buildingScreensToCome{
    {e_UiPanel_TownCareOK, "UIPanelTownCareOK"},
};

// Others call them already.
const GameScreen<UITreeReward> treeRewardScreen{e_UiPanel_TreeReward, "UIPanelTreeReward"};

} // namespace quillhaven
