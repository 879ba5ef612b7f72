#include "town/editing/hv_drag_item_script.h"

#include "engine/ui/sprite.h"

namespace quillhaven
{

const LayoutClasses draggedItemClass{classOf<HVDragItemScript>};

void HVDragItemScript::describe(Class<HVDragItemScript> c)
{
    c.field<&HVDragItemScript::getMtrlCount>();
}

void HVDragItemScript::on_create()
{
    DragItem::on_create();
    defultPosition = object().position();
}

void HVDragItemScript::OnPress(bool pressed)
{
    const auto icons = object().getBelow<Sprite>(true);
    if (getMtrlCount && !icons.empty())
        getMtrlCount->depth = icons.front()->depth + (pressed ? -1 : 1);
    if (PressCallback)
        PressCallback(pressed);
}

void HVDragItemScript::OnDragDropRelease(Ref<Object>)
{
    DefultPositionMove();
}

void HVDragItemScript::DragEnable(bool enable)
{
    Init();
    DefultPositionMove();
    interactable = enable;
}

void HVDragItemScript::DefultPositionMove()
{
    object().setPosition(defultPosition);
}

} // namespace quillhaven
