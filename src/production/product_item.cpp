/*
 * Finds the slot under a dragged product and tells the workshop's screen its number, counted from
 * 0. Moves and release share SlotUnder for this; the screen itself is looked up once, on creation.
 */
#include "production/product_item.h"

#include "core/game_res_manager.h"
#include "engine/text.h"
#include "production/ui_product_v1.h"

namespace quillhaven
{

namespace
{

constexpr int none = -1;

// Slots are known by their names, from "productSlot1" on.
int SlotUnder(const Ref<Object>& touched)
{
    constexpr std::string_view slot = "productSlot";
    // The touch may hit a part of the slot, so the search climbs through the parents.
    // "productSlot3" gives 2; a name without a readable number gives 0 - 1, which is the same as
    // none.
    for (Ref<Object> object = touched; object; object = object->parent())
        if (object->name.starts_with(slot))
            return parseNumber<int>(object->name.substr(slot.size())).value_or(0) - 1;
    return none;
}

} // namespace

void ProductItem::describe(Class<ProductItem> c)
{
    c.field("itemSprite", &ProductItem::itemSprite);
}

void ProductItem::on_create()
{
    DragItem::on_create();
    productV1 = object().getAbove<UIProductV1>();
}

void ProductItem::SetProduct(const s_Material& product)
{
    productItem = product;
    itemSprite->atlas = GameResManager::Instance()->GetUiItemAtlas();
    itemSprite->spriteName = product.icon;
}

void ProductItem::OnDragDropMove(vec2 delta)
{
    DragItem::OnDragDropMove(delta);
    if (const int slot = SlotUnder(touchEvents().topmostAt(touchEvents().current().at)); slot != none)
        productV1->ProductSlotComplet(slot);
}

void ProductItem::OnDragDropRelease(Ref<Object> surface)
{
    // The product goes back in either case, whether a slot was hit or not.
    returnHome();
    if (const int slot = SlotUnder(surface); slot != none)
        productV1->ProductItemStart(slot);
}

} // namespace quillhaven
