// What an animal eats: the player drags it over to the animal.
#pragma once

#include "core/game.h"
#include "engine/ui/drag_item.h"

namespace quillhaven
{

class AnimalDragFood : public DragItem
{
public:
    void ResetDrag() { StopDragging(); }

    void on_focus(bool) override;

    static void describe(Class<AnimalDragFood>) {}

protected:
    void OnDragDropStart() override;
    void OnDragDropRelease(Ref<Object> surface) override;
};

} // namespace quillhaven
