/*
 * Gives draggable products their shared parts: the data and icon they show, the tooltip that
 * follows a press, and the search for the slot under a touch.
 */
#include "production/workshops/product_item.h"

#include "core/game_res_manager.h"
#include "production/workshops/product_box.h"
#include "production/workshops/workshop_screen.h"

namespace quillhaven
{

void ProductItem::describe(Class<ProductItem> c)
{
    c.field<&ProductItem::itemSprite>();
}

void ProductItem::SetProduct(const s_Material& product)
{
    Init();
    productItem = product;
    itemSprite->atlas = GameResManager::Instance()->GetUiItemAtlas();
    itemSprite->spriteName = product.icon;
}

void ProductItem::OnPress(bool pressed)
{
    if (const auto screen = object().getAbove<WorkshopScreen>())
        screen->TooltipSet(*this, pressed);
}

Ref<ProductBox> ProductItem::SlotAt(const Ref<Object>& touched)
{
    // Searches upwards, so touching a picture or label inside a box finds the box as well.
    return touched ? touched->getAbove<ProductBox>() : nullptr;
}

} // namespace quillhaven
