// Content that a finger pushes about behind a panel's window. The panel's object moves and its clip offset moves the
// opposite way, so that the window stands still. Code that places a panel by hand keeps to the same rule.
#pragma once

#include "engine/ui/panel.h"
#include "engine/ui/touch_events.h"
#include "engine/ui/widget.h"

namespace engine
{

// Stands on the panel's object. Disabled, it takes no drags; springs go on.
class ScrollView : public Component
{
public:
    enum class Movement
    {
        Horizontal,
        Vertical,
        Free,
        Custom
    };

    Movement movement = Movement::Horizontal;
    vec2 customMovement{1, 0};           // the share of a drag that each axis follows
    Pivot contentPivot = Pivot::TopLeft; // of the window: where the content begins, and where it rests when it is small
    bool restrictWithinPanel = true;     // released content springs back until it fills the window
    float momentumAmount = 35;           // how fast released content goes on
    std::function<void()> onDragStart, onDragEnd;
    Ref<Object> rows;                    // released content comes to rest with a child of it in the middle
    std::function<void(Object&)> onRest; // that one

    bool canMoveHorizontally() const { return share().x != 0; }
    bool canMoveVertically() const { return share().y != 0; }
    vec2 momentum() const { return momentum_; } // 0 at rest, 0.2 after a quick fling

    void resetPosition(); // to the beginning of the content
    void springBack();    // as after a release: for content that has changed
    void move(vec2 way);  // the panel's object, and its clip offset the opposite way
    // A higher strength is quicker. A touch or another spring stops it, and then `onEnd` is not called.
    void springTo(vec2 panelPosition, float strength, std::function<void()> onEnd = {});
    void stopSpring() { spring_.stop(); }
    void centreOn(vec2 place, std::function<void()> onEnd = {}); // in the object's units: it comes to the middle

    void press(bool);
    void drag(vec2 way); // UI units

    void on_late_update() override;
    void on_hidden() override;

    static void describe(Class<ScrollView>);

private:
    void halt();
    void centreRow();
    Sequence Spring(vec2 place, float strength, std::function<void()> onEnd);
    vec2 share() const;
    vec2 wayInside(bool toBeginning) const;

    Running spring_;
    vec2 momentum_{0, 0};
    vec2 dragged_{0, 0}; // in this frame
    bool pressed_ = false, dragging_ = false;
};

// Lets a row, or a button on it, drag the scroll view that it lies in. Disabled, it leaves the view alone.
class ScrollDrag : public Touchable
{
public:
    void on_press(bool) override;
    void on_drag(vec2) override;

private:
    Ref<ScrollView> view_; // the pressed one: it is let go even when the row has been carried out of it
};

// What a panel shows, in the units of an object on or below it.
Rect windowOf(const Panel&, const Object&);

} // namespace engine
