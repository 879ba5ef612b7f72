/*
 * Lets one recipe at a time be held on a screen, through a carrier that the recipes find above
 * them on creation. A press claims the carrier; letting go without a drag, or the end of a drag,
 * frees it.
 */
#include "production/workshops/recipe_drag_drop_items.h"

namespace quillhaven
{

const LayoutClasses recipeDragDropItemClasses{classOf<ProductAdvCraftDragDropItem>, classOf<ProductV3DragDropItem>,
                                              classOf<RecipeCarrier>};

void RecipeDragDropItem::on_create()
{
    DragItem::on_create();
    screen = object().getAbove<RecipeCarrier>();
}

void RecipeDragDropItem::OnPress(bool pressed)
{
    if (pressed && (!screen || screen->dregItem))
        return Init(); // another one is held
    if (pressed)
    {
        screen->dregItem = *this;
        screen->dregItemParent = object().parent();
    }
    else if (!dragging()) // else it is let go at the drag's end
        screen->dregItem = nullptr;
}

void RecipeDragDropItem::OnDragDropMove(vec2 delta)
{
    DragItem::OnDragDropMove(delta);
    // Set only by a move, so a recipe that is merely pressed does not count as on its way.
    _isPressed = true;
}

void RecipeDragDropItem::OnDragDropRelease(Ref<Object>)
{
    returnHome();
    _isPressed = false;
    screen->dregItem = nullptr;
}

} // namespace quillhaven
