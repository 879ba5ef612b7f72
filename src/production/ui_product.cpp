/*
 * Runs the screen of a workshop whose products are dragged onto slots. SelectBuilding sets the
 * workshop, moves the camera to it and lays out products and slots; on_update then redraws the
 * slots from the workshop's data. A dropped product goes through ProductItemStart, which finds a
 * free slot, has missing goods covered, and only then pays and fills the slot.
 */
#include "production/ui_product.h"

#include "buildings/ui_upgrade.h"
#include "buildings/upgrade_costs.h"
#include "core/state_manager.h"
#include "engine/text.h"
#include "engine/ui/panel.h"
#include "production/inventory.h"
#include "production/product_box.h"
#include "production/product_drag_drop_item.h"
#include "production/slot_work.h"
#include "production/ware_info.h"
#include "town/input/town_camera.h"
#include "town/map/field_unit.h"
#include "tutorial/tutorial_manager.h"
#include "ui/open_screen.h"
#include "ui/ui_main.h"
#include "ui/widgets/widget_effects.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

// Barns and kitchens take goods, all others gold.
s_NeedItemData CostOf(const FieldUnit& workshop, const s_Material& product)
{
    // These two unit types pay in gold; each other type pays with the product's first craft
    // material and its amount.
    const bool inGold = workshop.unit_type == FIELD_FACTORY_V1 || workshop.unit_type == FIELD_FACTORY_V10;
    return inGold ? s_NeedItemData{HVCashPopupItem::gold, product.product_tot_gold}
                  : s_NeedItemData{product.craft_material1, product.craft_material1_amount};
}

void Pay(const s_NeedItemData& cost)
{
    if (cost.index == HVCashPopupItem::gold)
        UserDataManager::Instance()->AddGold(-cost.value, true, false, 0);
    else
        DeleteMaterialInven(cost.index, cost.value);
}

} // namespace

void UIProduct::describe(Class<UIProduct> c)
{
    using T = UIProduct;
    c.field("titleLabel", &T::titleLabel).field("SlotGroup", &T::SlotGroup, "", FieldUnit::slotCount);
    c.field("productList", &T::productList, "", 4);
    c.click("exitBtn", &T::ExitBtnClick).click("upgradeBtn", &T::ProductUpgrade);
}

void UIProduct::SelectBuilding(FieldUnitPtr workshop)
{
    constexpr float near = 0.7f;
    _fieldUnit = std::move(workshop);
    if (const auto state = StateManager::Instance(); !TutorialManager::Instance()->TutorialState())
    {
        state->activeFullUI = false;
        state->activeFullDragUI = true;
    }
    const auto screens = UiManager::Instance();
    screens->GetUiMainScript()->UiPanelAlpha(0, false);
    // One above this screen's own depth, so that the ware info is drawn over it.
    screens->GetWareInfo()->object().get<Panel>()->depth = object().get<Panel>()->depth + 1;
    FieldCamMoveToTarget(_fieldUnit->cur_Prefab, true, near);
    titleLabel->text = formatText("[ec2c17]LV.{0}[-]  [ffffff]{1}[-]", _fieldUnit->level, _fieldUnit->_unit_DB().name);
    LayOut();
    // Fills the slots right away, without waiting for the next update.
    on_update();
}

void UIProduct::LayOut()
{
    constexpr float betweenSlots = 198, betweenProducts = 240;
    std::vector<Ref<Object>> slots, products;
    for (const auto& product : productList)
    {
        // The size before the push is the place of this product: 0 for the first, 1 for the
        // second.
        product->ShowProduct(*_fieldUnit, products.size());
        products.push_back(product->object().parent());
    }
    for (const auto& slot : SlotGroup)
    {
        // Shows as many slots as the unit's table allows: with a slot_num of 3, places 0 to 2 are
        // active and the later ones are hidden.
        slot->object().setActive(int(slots.size()) < _fieldUnit->_unit_DB().slot_num);
        slots.push_back(&slot->object());
    }
    LineUp(slots, betweenSlots);
    LineUp(products, betweenProducts);
}

void UIProduct::on_update()
{
    // Checks for a workshop in the loop condition, so an update before SelectBuilding does
    // nothing.
    for (size_t slot = 0; _fieldUnit && slot < SlotGroup.size(); ++slot)
        SlotGroup[slot]->ShowSlot(_fieldUnit, int(slot));
}

void UIProduct::ExitBtnClick()
{
    const auto tutorial = TutorialManager::Instance();
    if (!tutorial->TutorialPassByValue("BackArea"))
        return;
    UiManager::Instance()->CloseUiPanelGameObj(object(), {.zoomOut = true});
    tutorial->TutorialNextStep("BackArea");
}

void UIProduct::ProductUpgrade()
{
    if (!TutorialManager::Instance()->TutorialPassByValue("BuildUpgadeStartButton"))
        return;
    UiManager::Instance()->CloseUiPanelGameObj(object());
    if (const auto screen = OpenScreen<UIUpgrade>(e_UiPanel_Upgrade))
        screen->UIUpgradeStart(_fieldUnit, 0);
}

// Takes the lowest slot that is open and empty, where a material_index of 0 means empty; -1 says
// that there is none.
int UIProduct::FreeSlot() const
{
    for (int slot = 0; slot < FieldUnit::slotCount; ++slot)
        if (IsSlotOpen(*_fieldUnit, slot) && _fieldUnit->pMtrlData[size_t(slot)].material_index == 0)
            return slot;
    return -1;
}

void UIProduct::ProductItemDragOn(const std::string& icon, bool isOverSlots)
{
    // Asks FreeSlot just as ProductItemStart does, so the icon hovers over the slot that the
    // product would go to.
    if (const int slot = FreeSlot(); slot >= 0)
        SlotGroup[size_t(slot)]->ShowHovering(isOverSlots ? icon : "");
}

void UIProduct::ProductItemStart(const s_Material& product)
{
    const int slot = FreeSlot();
    // The free slot is checked first, so without one the tutorial is not asked at all.
    if (slot < 0 ||
        !TutorialManager::Instance()->TutorialPassByValue("MtrlProduct" + std::to_string(product.material_index)))
        return;
    const s_NeedItemData cost = CostOf(*_fieldUnit, product);
    // The lambda holds its own copies of workshop, slot, product and cost, so it depends neither
    // on this screen nor on the workshop it shows by then.
    CoverCosts(MissingOf(NeededItems{cost}), *_fieldUnit, [workshop = _fieldUnit, slot, product, cost] {
        // Checked before Pay, so that a slot which is already taken costs the player nothing.
        if (workshop->pMtrlData[size_t(slot)].material_index > 0)
            return; // it was filled meanwhile
        Pay(cost);
        FillSlot(workshop, slot, product);
    });
}

} // namespace quillhaven
