// Something that the player picks up and carries over the screen. Meanwhile it is drawn over its screen and can't be
// touched, so that the finger finds what lies below. What comes of it is up to the classes made from this one.
#pragma once

#include "engine/ui/touch_events.h"

namespace engine
{

class DragItem : public Touchable
{
public:
    bool interactable = true;
    float pressAndHoldDelay = 0; // seconds that the finger has to rest on it first; 0: any drag picks it up

    bool pressed() const { return pressed_; }
    bool dragging() const { return dragging_; }
    void Init(); // as if it had never been touched
    void StopDragging(Ref<Object> surface = {});

    void on_destroy() override;
    void on_press(bool) final;
    void on_drag_start() final;
    void on_drag(vec2) final;
    void on_drag_end() final;

    static void describe(Class<DragItem>);

protected:
    // One touch at a time counts, and neither the right nor the middle mouse button.
    virtual void OnPress(bool /*pressed*/) {}
    virtual void OnDragDropStart() {}
    virtual void OnDragDropMove(vec2 delta); // in UI units; moves it
    // The item is back below its parent, at the place where it was let go. None: there was nothing under the finger.
    virtual void OnDragDropRelease(Ref<Object> /*surface*/) {}
    virtual void OnDragDropEnd(Ref<Object> /*surface*/) {}

    void returnHome(); // to the place where it was picked up

private:
    void pickUp();
    void putBack();
    void setTouchable(bool);

    bool pressed_ = false, dragging_ = false;
    TouchId touch_ = 0;
    Running rest_; // of the finger, until the item is picked up
    Ref<Object> carrier_, home_;
    size_t placeAtHome_ = 0;
    vec3 positionAtHome_{0};
};

} // namespace engine
