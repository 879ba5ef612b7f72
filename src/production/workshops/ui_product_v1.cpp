#include "production/workshops/ui_product_v1.h"

#include "core/lessons.h"
#include "engine/text.h"
#include "production/product_start.h"
#include "production/production_tables.h"
#include "production/storehouse/material_stock.h"
#include "production/workshops/product_ani.h"
#include "production/workshops/product_box.h"
#include "production/workshops/product_drag_drop.h"
#include "town/views/field_unit_object.h"
#include "town/views/unit_parts.h"
#include "tutorial/hv_finger_manager.h"
#include "tutorial/slots.h"
#include "ui/localization_manager.h"
#include "ui/screen_list.h"

namespace quillhaven
{

const GameScreen<UIProductV1> productV1Screen{e_UiPanel_ProductV1, "UIPanelProductV1", {.leavesDrags = true}};

void UIProductV1::describe(Class<UIProductV1> c)
{
    using T = UIProductV1;
    c.base<WorkshopScreen>();
    c.fields<&T::productBg, &T::dragProductItem, &T::productInvenCount, &T::priceLabel>();
}

void UIProductV1::SelectBuilding(FieldUnitPtr unit)
{
    // The later slots open by themselves as the workshop grows.
    int* const prices[] = {&unit->slot3_cash, &unit->slot4_cash, &unit->slot5_cash};
    for (int later = 0; later < 3; ++later)
        if (unit->level >= later + 2)
            *prices[later] = 0;
    const s_Material product = NewProduct(*unit);
    productBg->spriteName = productUiAllData.find(unit->unit_index).ui_bg;
    priceLabel->text = product.product_tot_gold > 0 ? toText(product.product_tot_gold) : "";
    dragProductItem->SetProduct(product);
    WorkshopScreen::SelectBuilding(std::move(unit));
    if (!IsLed() && std::ranges::any_of(_fieldUnit->pMtrlData, IsReady))
        HVFingerManager::Instance()->FingerAniMotionTypeProductionOneEnd(object());
}

void UIProductV1::on_update()
{
    constexpr int held = 219;
    WorkshopScreen::on_update();
    productInvenCount->text =
        Text(held) + toText(MaterialInvenCountByIndex(dragProductItem->productItem.material_index));
}

void UIProductV1::ProductItemStart(ProductBox& slot)
{
    const auto workshop = PartOf<FieldUnitObject>(_fieldUnit);
    if (IsSlotOpen(*_fieldUnit, slot.Slot()) && workshop->BeginOwnProduct(slot.Slot()))
        slot.object().get<ProductAni>()->ProductAniStart(productUiAllData.find(_fieldUnit->unit_index));
}

} // namespace quillhaven
