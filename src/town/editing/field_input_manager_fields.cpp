// Fields and workshops under the player's finger: a tap opens what they offer, a sweep sows and harvests.
#include "buildings/ui_building_time.h"
#include "engine/text.h"
#include "production/barns/ui_panel_product_v2.h"
#include "production/product_item_balloon_script.h"
#include "production/queues/ui_adv_craft_production.h"
#include "production/queues/ui_panel_third_production.h"
#include "production/ui_product_drag.h"
#include "town/editing/field_drag_script.h"
#include "town/editing/field_input_manager.h"
#include "town/views/work_guide_bubble.h"
#include "tutorial/tutorial_manager.h"
#include "ui/open_screen.h"

namespace quillhaven
{

namespace
{

// Both go with the tap; the second tells that no road leads there, and is answered by moving the building.
bool TakeMarks(FieldUnit& unit)
{
    if (unit.UpgradeArrow)
        unit.UpgradeArrow->destroy();
    const bool hasNoRoad = bool(unit.NoRoadIcon);
    if (hasNoRoad)
        unit.NoRoadIcon->destroy();
    return hasNoRoad;
}

// False for those that have no screen.
bool OpenWorkshopScreen(const FieldUnitPtr& unit)
{
    if (unit->unit_type == FIELD_FACTORY_V2)
        OpenScreen<UIPanelProductV2>()->StartUIPanelProductV2(unit);
    else if (unit->unit_type == FIELD_FACTORY_V3)
        OpenScreen<UIPanelThirdProductionScript>()->StartUIPanelThirdProduction(unit);
    else if (unit->unit_type == FIELD_ADV_CRAFT)
        OpenScreen<UIAdvCraftProduction>()->StartAdvCraftProduction(unit);
    else
        return false;
    return true;
}

// Or a barn. There are many of a kind: the tutorial may mean this one.
void OpenField(const FieldUnitPtr& unit)
{
    const auto tutorial = TutorialManager::Instance();
    if (unit->pro_state == PRODUCT_STATE_START)
        UIBuildingTime::StartUIProductTime(unit);
    else if (unit->Net_Check == e_NET_CHECK::WAIT_DATA)
        return;
    else
        UiManager::Instance()->GetUIProductDragScrt()->StartProductDrag(unit, unit->pMtrlData[0].material_index > 0);
    tutorial->TutorialNextStep(toText(unit->unit_index), unit.get());
    if (!tutorial->TutorialState())
        tutorial->TutorialUnitClickCheck(*unit);
}

} // namespace

void FieldInputManager::BeginSweep(e_EditMode mode)
{
    selectObj.editMode = mode;
    if (!object().get<FieldDragScript>())
        object().add<FieldDragScript>();
    object().get<FieldDragScript>()->ResetFieldDrag();
}

void FieldInputManager::SweepFields(vec2 at)
{
    const auto products = UiManager::Instance()->GetUIProductDragScrt();
    products->ProductCollectDirectMove(at);
    object().get<FieldDragScript>()->AddMoveTarget(at);
}

bool FieldInputManager::OpenProducer(const FieldUnitPtr& unit)
{
    if (!IsProducer(unit->unit_type))
        return false;
    if (TakeMarks(*unit))
        ActiveReposition();
    else if (TouchWorkGuideOver(unit))
        return true; // which leads there, too
    else if (OpenWorkshopScreen(unit))
        TutorialManager::Instance()->TutorialUnitClickCheck(*unit);
    else if (unit->ProductItemBalloon)
        unit->ProductItemBalloon->get<ProductItemBalloonScript>()->ClickItemBalloon();
    else
        OpenField(unit);
    return true;
}

} // namespace quillhaven
