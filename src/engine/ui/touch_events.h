// Touches on the UI. The topmost touch area under the finger gets the touch, and nothing below it. What happens is told
// to the listeners on that object; the release always goes to the object that was pressed.
#pragma once

#include <functional>

#include "engine/classes.h"

namespace engine
{

class TouchArea : public Component
{
public:
    vec2 centre{0, 0}, size{0, 0}; // in the object's units; a size of 0 takes that of the object's widget

    Rect localRect() const;

    static void describe(Class<TouchArea>);
};

// What is known of a touch while it lasts.
struct UiTouch
{
    int id = 0;                 // −2 and −3 are the right and the middle mouse button
    vec2 at{0, 0}, moved{0, 0}; // pixels, y down
    vec2 total{0, 0};           // movement since the press
    bool pressed = false, dragged = false;
    Ref<Object> last, current; // pressed object, and the one under the finger
};

// Listeners of one object. Each list gets the object that the event is about.
class TouchListener : public Component
{
public:
    template <class... A>
    using List = std::vector<std::function<void(Object&, A...)>>;

    List<bool> onPress;
    List<> onClick; // released on the object without a drag
    List<> onLongPress;
    List<> onDragStart;
    List<vec2> onDrag; // UI units, y up
    List<Object&> onDragOver;
    List<> onDragEnd;
    List<Object&> onDrop; // what was dropped on it
};

TouchListener& listenTo(Object&); // adds what is missing

class TouchEvents
{
public:
    bool ignoreAll = false;

    void dispatch();                                    // once a frame, before the frame updates
    const UiTouch& current() const { return current_; } // in a listener: the touch that it is about
    int activeTouches() const { return int(touches_.size()); }
    Ref<Object> topmostAt(vec2 pixel) const;

private:
    std::vector<UiTouch> touches_;
    UiTouch current_;
};

TouchEvents& touchEvents();

} // namespace engine
