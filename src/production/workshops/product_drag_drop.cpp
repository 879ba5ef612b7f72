/*
 * Checks the slot under the touch on each move of the drag. A slot that hands something out is
 * only emptied by that move; the screen above starts new work there on a later move, when nothing
 * is left to take.
 */
#include "production/workshops/product_drag_drop.h"

#include "production/workshops/product_box.h"
#include "production/workshops/ui_product_v1.h"

namespace quillhaven
{

const LayoutClasses productDragDropClass{classOf<ProductDragDrop>};

void ProductDragDrop::describe(Class<ProductDragDrop> c)
{
    c.base<ProductItem>();
}

void ProductDragDrop::on_create()
{
    ProductItem::on_create();
    uiProduct = object().getAbove<UIProductV1>();
}

void ProductDragDrop::OnDragDropMove(vec2 delta)
{
    DragItem::OnDragDropMove(delta);
    const auto slot = SlotAt(touchEvents().current().current);
    if (slot && !slot->ProductSlotComplet())
        uiProduct->ProductItemStart(*slot);
}

} // namespace quillhaven
