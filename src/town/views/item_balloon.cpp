#include "town/views/item_balloon.h"

#include "core/state_manager.h"
#include "data/resource_paths.h"
#include "engine/ui/follow_target.h"
#include "rewards/reward_icons.h"
#include "town/editing/field_input_manager.h"
#include "town/views/unit_parts.h"
#include "ui/field_hud.h"

namespace quillhaven
{

s_RewardItemData TaskReward(const FieldUnit& unit)
{
    constexpr size_t line = 3; // the last of its products
    const auto& products = unit._unit_DB().product_info;
    if (products.size() <= line)
        return {};
    const s_ProductInfo& reward = products[line];
    return {reward.reward_kind, reward.reward_value, reward.reward_amount};
}

void ShowTaskBalloon(const FieldUnitPtr& unit)
{
    if (!IsOwnTown() || unit->ItemBalloonBack_Prefab)
        return;
    unit->ItemBalloonBack_Prefab =
        AddFieldHud(e_FieldBalloonGroup::ItemDropHUD, ResourcePaths::fieldObjectPrefabUrl + "ItemBalloonBack");
    if (unit->ItemBalloonBack_Prefab)
        unit->ItemBalloonBack_Prefab->get<ItemBalloon>()->SetItemBalloon(unit);
}

const LayoutClasses itemBalloonClass{classOf<ItemBalloon>};

void ItemBalloon::describe(Class<ItemBalloon> c)
{
    c.field<&ItemBalloon::itemBalloon>();
}

void ItemBalloon::SetItemBalloon(const FieldUnitPtr& unit)
{
    mFieldUnit = unit;
    object().get<UIFollowTargetGapPosition>()->target = unit->cur_Prefab->child(size_t(0));
    IconTextureSetByRewardDate(itemBalloon, TaskReward(*unit));
}

void ItemBalloon::ClickItemBalloon()
{
    const auto state = StateManager::Instance();
    if (!IsOwnTown() || state->activeFullDragUI() || state->activeFieldEditState)
        return;
    FieldInputManager::Instance()->SelectUnit_TouchSound(mFieldUnit->unit_index);
    PartOf<FieldUnitObject>(mFieldUnit)->CollectTask();
    object().destroy();
}

} // namespace quillhaven
