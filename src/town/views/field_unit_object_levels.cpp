// How a building comes to its next level. What that costs is taken at once, as the server does it. Then it is shown:
// the goods fall, a curtain hides the change, and in the end a popup tells of it. Until then the town
// takes no touches: each step covers it.
#include "buildings/castle/castle_story.h"
#include "buildings/castle/ui_panel_castle_story_ani.h"
#include "buildings/upgrades/ui_build_level_up_popup.h"
#include "buildings/upgrades/ui_panel_view_obj_script.h"
#include "buildings/upgrades/upgrade_costs.h"
#include "buildings/upgrades/upgrade_requests.h"
#include "core/analytics.h"
#include "core/lessons.h"
#include "core/state_manager.h"
#include "data/resource_paths.h"
#include "net/db_send_manager.h"
#include "production/product_effects.h"
#include "production/storehouse/inventory.h"
#include "quests/quest_manager.h"
#include "town/effects.h"
#include "town/scenes/town_camera.h"
#include "town/units/field_unit_manager.h"
#include "town/views/field_unit_object.h"
#include "town/views/unit_parts.h"
#include "tutorial/tutorial_manager.h"
#include "ui/field_hud.h"
#include "ui/open_screen.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

using Costs = std::vector<s_UpgradeMaterialInfo>;

void Pay(const s_UpgradeMaterialInfo& cost, const FieldUnit& unit)
{
    if (cost.up_material_unit > 0)
        return;
    if (cost.up_material_index != HVCashPopupItem::gold)
        return DeleteMaterialInven(cost.up_material_index, cost.up_material_amount);
    UserDataManager::Instance()->SpendGold(cost.up_material_amount);
    SendAnalyticsCustomEventSpendCurrency(e_RewardType::Gold, "업그레이드", unit.unit_index, unit.level,
                                          cost.up_material_amount);
}

std::vector<s_RewardItemData> RewardsOf(const Costs& costs)
{
    std::vector<s_RewardItemData> rewards;
    for (const s_UpgradeMaterialInfo& cost : costs)
        if (cost.up_material_reward_kind == e_RewardType::Gold || cost.up_material_reward_kind == e_RewardType::Exp)
            rewards.push_back({cost.up_material_reward_kind, 0, cost.up_material_reward_amount});
    return rewards;
}

// It goes, but counts on as one that the player has: its people live in the other one.
void TakeIn(const FieldUnitPtr& house)
{
    PlayEffect("Eff_Remove", house->cur_Prefab->child(size_t(0))->worldPosition());
    FieldUnitManager::Instance()->DeleteFieldUnit(house);
    FieldUnitManager::Instance()->BuildShopCountSet(house->unit_index);
}

void ShowPaid(const std::string& icon)
{
    constexpr float left = -310;
    constexpr int overScreens = 1390;
    if (const auto falling = AddFieldHud(e_FieldBalloonGroup::ProductFallHUD, ResourcePaths::productFallPrefab))
        falling->get<ProductFall>()->StartProductFall(icon, left, 1, overScreens);
}

// The model is made anew, and with it the FieldUnitObject: nothing waits after this.
void Change(const FieldUnitPtr& unit)
{
    FieldUnitManager::Instance()->StartUpgrade(unit);
    if (unit->unit_type == FIELD_STORAGE)
        QuestManager::Instance()->QuestStateChange(eMissionKind::WARE_CAPACITY, 0, unit->_upgrade_DB().warehouse_capa,
                                                   true);
}

Sequence ShowNextLevel(FieldUnitPtr unit, Costs costs, FieldUnitPtr house)
{
    const Hold covered = StateManager::Instance()->CoverTown();
    if (house)
    {
        FieldCamMoveToUpgradeTarget(house->cur_Prefab, house->unit_type, false, 0);
        co_await seconds(0.25);
        TakeIn(house);
        co_await seconds(0.25);
        FieldCamMoveToUpgradeTarget(unit->cur_Prefab, unit->unit_type, false, 0);
    }
    for (const s_UpgradeMaterialInfo& cost : costs)
    {
        if (cost.up_material_unit > 0)
            continue;
        ShowPaid(materialAllData.find(cost.up_material_index).icon);
        co_await seconds(0.5);
    }
    Change(unit);
}

Sequence TellNewLevel(FieldUnitPtr unit)
{
    const Hold covered = StateManager::Instance()->CoverTown();
    co_await seconds(0.5);
    if (DBSendManager::Instance()->isNetworkError)
        co_return;
    const std::string& landmark = unit->_upgrade_DB().ani_upgrade;
    const s_CastleStoryData* story = unit->unit_type == FIELD_CASTLE ? CastleStoryOf(unit->level) : nullptr;
    if (!landmark.empty() && landmark != "0")
        OpenScreen<UIPanelViewObjScript>()->StartUIPanelViewObjScript(unit);
    else if (story)
    {
        co_await seconds(1.5);
        OpenScreen<UIPanelCastleStoryAni>()->StartCastleStoryAni(*story, unit);
    }
    else
        OpenScreen<UIBuildLevelUpPopup>()->UIBuildLevelUpPopupStart(unit);
    TutorialManager::Instance()->TutorialNextStep("UpgradeAniStart"_lesson);
}

} // namespace

void FieldUnitObject::FieldUnitUpgrade(const s_UpgradeData& next)
{
    Rise(next, nullptr);
}

void FieldUnitObject::FieldUnitMerge(const s_UpgradeData& next, const FieldUnitPtr& house)
{
    Rise(next, house);
}

void FieldUnitObject::Rise(const s_UpgradeData& next, const FieldUnitPtr& house)
{
    if (next.level != fieldUnit->level + 1 || !IsReadyToUpgrade(*fieldUnit))
        return;
    fieldUnit->pro_state = UPGRADE_STATE_START; // a second press pays nothing
    DeleteBalloonVisible();
    const Costs costs = fieldUnit->_upgrade_DB().up_material_info;
    for (const s_UpgradeMaterialInfo& cost : costs)
        Pay(cost, *fieldUnit);
    if (house)
        DBSend_MergeHouse(*fieldUnit, *house);
    else
        DBSend_Get_FunitLevelUp(*fieldUnit);
    FieldUnitDropItem(RewardsOf(costs));
    start(ShowNextLevel(fieldUnit, costs, house));
}

void FieldUnitObject::BuildLevelUpPop()
{
    start(TellNewLevel(fieldUnit));
}

} // namespace quillhaven
