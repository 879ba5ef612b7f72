/*
 * Shows a reward's icon and keeps it drawn above the panel of the slot it belongs to.
 */
#include "production/hv_material_prefab.h"

#include "rewards/reward_icons.h"

namespace quillhaven
{

const LayoutClasses materialClass{classOf<HVMaterialPrefab>};

void HVMaterialPrefab::describe(Class<HVMaterialPrefab> c)
{
    c.fields<&HVMaterialPrefab::curPanel, &HVMaterialPrefab::itemPanel>();
    c.field<&HVMaterialPrefab::itemTexture>("itemPanel/itemTexture");
}

void HVMaterialPrefab::StartHVMaterialPrefab(const Ref<Object>& slot, const s_RewardItemData& reward)
{
    constexpr double screenIsStacked = 0.5;
    IconTextureSetByRewardDate(itemTexture, reward);
    parentPanel = panelOf(*slot);
    Stack();
    later(screenIsStacked, callOf(this, &HVMaterialPrefab::Stack)); // its panels may have got other depths
}

// Takes its depths from the parent as it is now: a parent at 10 gives 11 for the own panel and 12
// for the icon's. The parent can be gone by the delayed call; then nothing changes.
void HVMaterialPrefab::Stack()
{
    if (!parentPanel)
        return;
    curPanel->depth = parentPanel->depth + 1;
    itemPanel->depth = parentPanel->depth + 2;
}

} // namespace quillhaven
