#include "production/hv_material_prefab.h"

#include "ui/reward_icons.h"

namespace quillhaven
{

const LayoutClasses materialClass{classOf<HVMaterialPrefab>};

void HVMaterialPrefab::describe(Class<HVMaterialPrefab> c)
{
    c.field("curPanel", &HVMaterialPrefab::curPanel).field("itemPanel", &HVMaterialPrefab::itemPanel);
    c.field("itemTexture", &HVMaterialPrefab::itemTexture, "itemPanel/itemTexture");
}

void HVMaterialPrefab::StartHVMaterialPrefab(const Ref<Object>& slot, const s_RewardItemData& reward)
{
    constexpr double screenIsStacked = 0.5;
    IconTextureSetByRewardDate(itemTexture, reward);
    parentPanel = panelOf(*slot);
    Stack();
    later(screenIsStacked, callOf(this, &HVMaterialPrefab::Stack)); // its panels may have got other depths
}

void HVMaterialPrefab::Stack()
{
    if (!parentPanel)
        return;
    curPanel->depth = parentPanel->depth + 1;
    itemPanel->depth = parentPanel->depth + 2;
}

} // namespace quillhaven
