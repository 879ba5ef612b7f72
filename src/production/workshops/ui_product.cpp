#include "production/workshops/ui_product.h"

#include "buildings/upgrades/upgrade_costs.h"
#include "core/lessons.h"
#include "production/slot_work.h"
#include "production/storehouse/inventory.h"
#include "production/workshops/product_box.h"
#include "production/workshops/product_drag_drop_item.h"
#include "town/units/field_unit.h"
#include "tutorial/hv_finger_manager.h"
#include "tutorial/slots.h"
#include "tutorial/tutorial_manager.h"
#include "ui/screen_list.h"
#include "ui/widgets/widget_effects.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

// Barns and kitchens take goods, all others gold.
s_NeedItemData CostOf(const FieldUnit& workshop, const s_Material& product)
{
    const bool inGold = workshop.unit_type == FIELD_FACTORY_V1 || workshop.unit_type == FIELD_FACTORY_V10;
    return inGold ? s_NeedItemData{HVCashPopupItem::gold, product.product_tot_gold}
                  : s_NeedItemData{product.craft_material1, product.craft_material1_amount};
}

void Pay(const s_NeedItemData& cost)
{
    if (cost.index == HVCashPopupItem::gold)
        UserDataManager::Instance()->SpendGold(cost.value);
    else
        DeleteMaterialInven(cost.index, cost.value);
}

} // namespace

const GameScreen<UIProduct> productScreen{e_UiPanel_Product, "UIPanelProduct", {.leavesDrags = true}};

void UIProduct::describe(Class<UIProduct> c)
{
    c.base<WorkshopScreen>();
    c.field<&UIProduct::productList>(4);
}

void UIProduct::SelectBuilding(FieldUnitPtr workshop)
{
    constexpr float apart = 240;
    std::vector<Ref<Object>> products;
    for (const auto& product : productList)
    {
        product->ShowProduct(*workshop, products.size());
        products.push_back(product->object().parent());
    }
    LineUp(products, apart);
    WorkshopScreen::SelectBuilding(std::move(workshop));
    ShowWhatToDo();
}

// To take what is ready, or to begin while nothing is made and the goods for it are there.
void UIProduct::ShowWhatToDo()
{
    if (IsLed())
        return;
    const auto& slots = _fieldUnit->pMtrlData;
    const auto fingers = HVFingerManager::Instance();
    fingers->DeleteAllFinger();
    if (const auto ready = std::ranges::find_if(slots, IsReady); ready != slots.end())
        fingers->FingerAniMotionClick(SlotGroup[size_t(ready - slots.begin())]->object());
    else if (std::ranges::none_of(slots, IsMaking) &&
             MissingOf(NeededItems{CostOf(*_fieldUnit, productList.front()->productItem)}).empty())
        fingers->FingerAniMotionTypeProductionTwo(object());
}

int UIProduct::FreeSlot() const
{
    for (int slot = 0; slot < FieldUnit::slotCount; ++slot)
        if (IsSlotOpen(*_fieldUnit, slot) && _fieldUnit->pMtrlData[size_t(slot)].material_index == 0)
            return slot;
    return -1;
}

void UIProduct::ProductItemDragOn(const std::string& icon, bool isOverSlots)
{
    if (const int slot = FreeSlot(); slot >= 0)
        SlotGroup[size_t(slot)]->ShowHovering(isOverSlots ? icon : "");
}

void UIProduct::ProductItemStart(const s_Material& product)
{
    const int slot = FreeSlot();
    if (slot < 0 || !TutorialManager::Instance()->TutorialPassByValue("MtrlProduct"_lesson +
                                                                      std::to_string(product.material_index)))
        return;
    const s_NeedItemData cost = CostOf(*_fieldUnit, product);
    CoverCosts(MissingOf(NeededItems{cost}), *_fieldUnit, [workshop = _fieldUnit, slot, product, cost] {
        if (workshop->pMtrlData[size_t(slot)].material_index > 0)
            return; // it was filled meanwhile
        Pay(cost);
        UserDataManager::Instance()->AddCube(-product.product_boxuse, true);
        FillSlot(workshop, slot, product);
    });
}

} // namespace quillhaven
