// What the animals of a barn eat: the player drags it over them.
#pragma once

#include "core/game.h"
#include "engine/ui/drag_item.h"

namespace quillhaven
{

class UIPanelProductV2;

class ProductV2DragDropItem : public DragItem
{
public:
    Ref<UIPanelProductV2> pV2;     // the barn's screen
    bool dragProductCheck = false; // this drag has fed somebody

    void on_create() override;

    static void describe(Class<ProductV2DragDropItem>) {}

protected:
    void OnPress(bool pressed) override;
    void OnDragDropStart() override;
    void OnDragDropRelease(Ref<Object> surface) override;

private:
};

} // namespace quillhaven
