// Recipes of kitchens and craftsmen, which the player drags onto the slots there. The screen above them knows which one
// is held, and decides what comes of it.
#pragma once

#include "core/game.h"
#include "engine/ui/drag_item.h"

namespace quillhaven
{

// What such a screen has beside its own class.
class RecipeCarrier : public Component
{
public:
    Ref<DragItem> dregItem;     // that is held; one at a time
    Ref<Object> dregItemParent; // where it belongs
};

class RecipeDragDropItem : public DragItem
{
public:
    bool _isPressed = false; // on its way

    void on_create() override;

    static void describe(Class<RecipeDragDropItem> c) { c.base<DragItem>(); }

protected:
    void OnPress(bool pressed) override;
    void OnDragDropMove(vec2 delta) override;
    void OnDragDropRelease(Ref<Object> surface) override;

private:
    Ref<RecipeCarrier> screen;
};

class ProductV3DragDropItem : public RecipeDragDropItem
{
public:
    static void describe(Class<ProductV3DragDropItem> c) { c.base<DragItem>(); }
};

class ProductAdvCraftDragDropItem : public RecipeDragDropItem
{
public:
    static void describe(Class<ProductAdvCraftDragDropItem> c) { c.base<DragItem>(); }
};

} // namespace quillhaven
