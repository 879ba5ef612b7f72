// Touches on the UI. The topmost touch area under the finger gets the touch, and nothing below it. What happens is told
// to the components of its object; the release always goes to the object that was pressed.
//
// The second half of a double click is meant for what the first half fell on: where that has closed, been covered or
// begun to show something else, nobody gets it. What looks as before can be clicked as fast as anybody likes.
#pragma once

#include <functional>

#include "engine/classes.h"
#include "engine/input.h"

namespace engine
{

class Panel;

class TouchArea : public Component
{
public:
    TouchArea();
    ~TouchArea() override;

    // In the object's units. A size of 0 takes the rectangle of the object's widget, or the window of its panel. Where
    // there is neither, the area is whatever can be seen below the object.
    vec2 centre{0, 0}, size{0, 0};

    Rect localRect() const; // empty for the last kind
    bool isUnder(vec2 pixel) const;

    static void describe(Class<TouchArea>);
};

vec2 pixelToObject(vec2 pixel, const Object&); // the place in the object's plane that is seen there

// A component that is told of the touches on its object.
class Touchable : public Component
{
public:
    void on_create() override; // adds a touch area unless there is one

    virtual void on_press(bool /*pressed*/) {}
    virtual void on_click() {} // released where it was pressed, without a drag
    virtual void on_long_press() {}
    virtual void on_drag_start() {}
    virtual void on_drag(vec2 /*delta*/) {}           // UI units, y up
    virtual void on_drag_over(Object& /*dragged*/) {} // the finger has come here; also told where the drag starts
    virtual void on_drop(Object& /*dropped*/) {}
    virtual void on_drag_end() {}
};

// The same for functions. Each list gets the object that the event is about.
class TouchListener : public Touchable
{
public:
    template <class... A>
    using List = std::vector<std::function<void(Object&, A...)>>;

    List<bool> onPress;
    List<> onClick;
    List<> onLongPress;
    List<> onDragStart;
    List<vec2> onDrag;
    List<Object&> onDragOver;
    List<Object&> onDrop;
    List<> onDragEnd;

    void on_press(bool) override;
    void on_click() override;
    void on_long_press() override;
    void on_drag_start() override;
    void on_drag(vec2) override;
    void on_drag_over(Object&) override;
    void on_drop(Object&) override;
    void on_drag_end() override;
};

TouchListener& listenTo(Object&); // adds what is missing

// What is known of a touch while it lasts. Who changes its objects hands it over to others.
struct UiTouch
{
    TouchId id = 0;
    vec2 at{0, 0}, moved{0, 0};          // pixels, y down
    vec2 total{0, 0};                    // movement since the press
    Ref<Object> pressed, dragged;        // the second while a drag lasts
    Ref<Object> last, current;           // under the finger, in the last frame and now
    Ref<Panel> panel;                    // that was pressed; none in the town
    double since = -1;                   // on the engine's clock
    bool dragging = false, held = false; // a drag has begun; the long press was told, or the click has changed it
    bool clicks = true;                  // without a drag
};

class TouchEvents
{
public:
    bool ignoreAll = false; // lets go of what is held, too

    void dispatch();                        // once a frame, before the frame updates
    UiTouch& current() { return current_; } // in an event: the touch that it is about; later the last one
    int activeTouches() const { return int(touches_.size()); }
    Ref<Object> topmostAt(vec2 pixel) const;
    bool isHasty(vec2 pixel) const; // a press there, now: it would hit what has only just appeared

    Ref<Object> selected; // what the last press fell on: it gets the typed text

private:
    void endLost();
    void follow(const Touch&);
    void press();
    void move();
    void holdOn();
    void release();

    std::vector<UiTouch> touches_;
    UiTouch current_;
};

TouchEvents& touchEvents();

} // namespace engine
