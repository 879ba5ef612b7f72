/*
 * Runs a drag from press to release. on_press picks the one touch that counts, pickUp hangs the
 * item below a carrier panel in its screen, and StopDragging puts it back before it calls the
 * hooks. The item is picked up when a drag starts or, with pressAndHoldDelay set, once the finger
 * has rested that long. The end comes from on_drag_end, or from on_press if the finger never
 * moved.
 */
#include "engine/ui/drag_item.h"

#include "engine/ui/above.h"
#include "engine/ui/panel.h"
#include "engine/world.h"

namespace engine
{

void DragItem::Init()
{
    StopDragging();
    pressed_ = false;
    interactable = true;
}

void DragItem::on_press(bool pressed)
{
    const UiTouch& touch = touchEvents().current();
    // A press counts when none is held yet, a release only when it comes from the touch that
    // pressed.
    const bool counts = pressed ? !pressed_ && interactable && touch.id != rightButton && touch.id != middleButton
                                : pressed_ && touch.id == touch_;
    if (!counts)
        return;
    pressed_ = pressed;
    touch_ = touch.id;
    rest_.stop();
    if (pressed && pressAndHoldDelay > 0)
        rest_ = later(pressAndHoldDelay, [this] { pickUp(); });
    OnPress(pressed);
    if (!pressed && !touch.dragging)
        StopDragging(touch.current); // the finger only rested: no end of a drag will follow
}

void DragItem::on_drag_start()
{
    if (!pressed_ || touchEvents().current().id != touch_)
        return;
    // With a delay set, moving before it is over calls off the pick-up for this press.
    rest_.stop();
    if (pressAndHoldDelay <= 0)
        pickUp();
}

void DragItem::on_drag(vec2 delta)
{
    if (dragging_ && touchEvents().current().id == touch_)
        OnDragDropMove(delta);
}

void DragItem::on_drag_end()
{
    if (touchEvents().current().id == touch_)
        StopDragging(touchEvents().current().current);
}

void DragItem::pickUp()
{
    if (!pressed_ || dragging_ || !interactable)
        return;
    dragging_ = true;
    setTouchable(false);
    home_ = object().parent();
    positionAtHome_ = object().position();
    if (home_)
    {
        // Read before setParent, which takes the item away from its siblings.
        placeAtHome_ = object().index();
        carrier_ = world().create("Carrier", screenOf(*home_));
        Panel& panel = carrier_->add<Panel>();
        panel.sortingLayer = "UI";
        panel.depth = 2000;
        object().setParent(carrier_);
    }
    OnDragDropStart();
}

void DragItem::putBack()
{
    setTouchable(true);
    if (!carrier_)
        return;
    if (home_)
    {
        object().setParent(home_);
        object().setIndex(placeAtHome_);
    }
    carrier_->destroy(); // and the item with it when its home is gone
}

void DragItem::StopDragging(Ref<Object> surface)
{
    if (!dragging_)
        return;
    // Cleared first, so that a hook which calls StopDragging again returns at once.
    dragging_ = false;
    putBack();
    // putBack may have ended the item, and so may the release hook, hence the question before
    // each.
    if (lives())
        OnDragDropRelease(surface);
    if (lives())
        OnDragDropEnd(surface);
}

void DragItem::returnHome()
{
    object().setPosition(positionAtHome_);
}

void DragItem::on_destroy()
{
    // An item destroyed while it is carried would leave its carrier behind.
    if (carrier_)
        carrier_->destroyAfter(0);
}

void DragItem::setTouchable(bool touchable)
{
    if (const auto area = object().get<TouchArea>())
        area->setEnabled(touchable);
}

void DragItem::OnDragDropMove(vec2 delta)
{
    object().setPosition(object().position() + vec3(delta, 0));
}

const LayoutClasses dragItemClass{classOf<DragItem>};

void DragItem::describe(Class<DragItem> c)
{
    c.fields<&DragItem::interactable, &DragItem::pressAndHoldDelay>();
}

} // namespace engine
