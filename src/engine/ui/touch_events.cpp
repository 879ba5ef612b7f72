/*
 * Turns the touches and other buttons of a frame into calls on the Touchable components of the
 * object under the finger. dispatch() first ends the touches that the input no longer lists, then
 * refuses presses that come too soon after a change and hands the rest to follow(). That works on
 * a copy in current_, which handlers can reach and change through current(), and stores it back
 * while the touch lasts. After a release current_ stays as it was, for isHasty() to judge the next
 * press by.
 */
#include "engine/ui/touch_events.h"

#include <algorithm>
#include <iterator>

#include "engine/drawable.h"
#include "engine/report.h"
#include "engine/ui/panel.h"
#include "engine/ui/widget.h"
#include "engine/world.h"

namespace engine
{

namespace
{

constexpr float dragPixels = 20, doubleClickPixels = 50;
constexpr double longPressSeconds = 0.5, doubleClickSeconds = 0.5;

// An event may destroy, hide or change anything, the object and its components included.
template <class F>
void tellAll(Ref<Object> object, const char* event, const F& call)
{
    if (!object)
        return;
    // Collected before the first call, because a handler that adds or removes components would
    // upset a loop over the object's own list. A component destroyed by an earlier handler is
    // skipped by the check below.
    std::vector<Ref<Touchable>> told;
    for (const auto& component : object->components())
        if (auto* touchable = dynamic_cast<Touchable*>(component.get()))
            told.push_back(touchable);
    for (const auto& touchable : told)
        if (touchable)
            guarded(touchable->type().name + "." + event, [&] { call(*touchable); });
}

// Leaves out what is hidden or disabled. Only the end of what has begun is told to all.
template <class F>
void tell(Ref<Object> object, const char* event, const F& call)
{
    // counts() is asked right before each call, so a handler that hides or disables a later
    // component also keeps the event from it.
    tellAll(object, event, [&](Touchable& one) {
        if (one.counts())
            call(one);
    });
}

// The list comes by value, so a function may change or clear the listener's own list while this
// copy is walked. std::type_identity_t keeps the arguments out of the deduction: A follows from
// the list.
template <class... A>
void callAll(TouchListener& listener, const char* event, TouchListener::List<A...> calls,
             std::type_identity_t<A>... given)
{
    for (const auto& call : calls)
        if (listener.lives())
            guarded(listener.object().name + "." + event, [&] { call(listener.object(), given...); });
}

// click() compares two such lists to see whether the object still shows the same widgets. It is
// about which widgets count, not about their text or colour.
std::vector<Ref<Widget>> shownOn(const Ref<Object>& object)
{
    auto widgets = object ? object->getBelow<Widget>() : std::vector<Ref<Widget>>();
    std::erase_if(widgets, [](const auto& widget) { return !widget->counts(); });
    return widgets;
}

// Tells the click and then finds out whether it has changed what lies at its place. If so, the
// touch is marked as held and its time starts anew, which makes isHasty() refuse a quick second
// press.
void click(UiTouch& touch)
{
    const Ref<Object> clicked = touch.pressed;
    const auto before = shownOn(clicked);
    tell(clicked, "on_click", [](Touchable& one) { one.on_click(); });
    // An empty panel alone could also be one that the click has destroyed; gone() tells that apart
    // from a press that fell on no panel.
    if (!touch.panel && !touch.panel.gone())
        return;     // the town looks after itself
    arrangeWorld(); // there may be new panels
    touch.current = touchEvents().topmostAt(touch.at);
    if (touch.current == clicked && shownOn(clicked) == before)
        return;
    // For example, a click at 10.0 opens a panel over its button: a press close by at 10.3 is
    // refused, one at 10.5 goes through.
    touch.held = true;
    touch.since = Time::clock;
}

// What a click has brought over its place may go by itself, as the cover does that holds off touches until the server
// has answered: what then comes to light is as new to the player.
void watchCover(UiTouch& touch)
{
    if (!touch.held || !(touch.current.gone() || (touch.current && !touch.current->active())))
        return;
    // This makes the restart happen once: an empty reference is neither gone nor inactive, so the
    // next frame returns above.
    touch.current = nullptr;
    touch.since = Time::clock;
}

vec2 toUnits(vec2 pixels, const Object& object)
{
    const auto root = object.getAbove<UIRoot>();
    // Pixels count downwards and units upwards, hence the sign. With 0.5 units per pixel, (10, 4)
    // becomes (5, -2).
    return vec2(pixels.x, -pixels.y) * (root ? root->unitsPerPixel() : 1);
}

} // namespace

void Touchable::on_create()
{
    if (!object().get<TouchArea>())
        object().add<TouchArea>();
}

void TouchListener::on_press(bool pressed)
{
    callAll(*this, "onPress", onPress, pressed);
}

void TouchListener::on_click()
{
    callAll(*this, "onClick", onClick);
}

void TouchListener::on_long_press()
{
    // Done just for a list with functions in it; otherwise a long press still ends in a click.
    if (!onLongPress.empty())
        touchEvents().current().clicks = false; // that was what the touch meant
    callAll(*this, "onLongPress", onLongPress);
}

void TouchListener::on_drag_start()
{
    callAll(*this, "onDragStart", onDragStart);
}

void TouchListener::on_drag(vec2 delta)
{
    callAll(*this, "onDrag", onDrag, delta);
}

void TouchListener::on_drag_over(Object& dragged)
{
    callAll<Object&>(*this, "onDragOver", onDragOver, dragged);
}

void TouchListener::on_drop(Object& dropped)
{
    callAll<Object&>(*this, "onDrop", onDrop, dropped);
}

void TouchListener::on_drag_end()
{
    callAll(*this, "onDragEnd", onDragEnd);
}

TouchListener& listenTo(Object& object)
{
    const auto listener = object.get<TouchListener>();
    return listener ? *listener : object.add<TouchListener>();
}

void TouchEvents::dispatch()
{
    // Comes before the check of ignoreAll, so that objects pressed when the ignoring starts still
    // get their release.
    endLost();
    if (touches_.empty())
        watchCover(current_);
    if (ignoreAll)
        return;
    std::vector<Touch> touches = input().touches(); // a copy: some are let go
    touches.insert(touches.end(), input().otherButtons().begin(), input().otherButtons().end());
    // A refused press gets no entry in touches_, so follow() would pass over anything that still
    // came of it.
    for (const Touch& touch : touches)
        if (touch.phase == Touch::Phase::Began && isHasty(touch.at))
            input().letGo(touch.id);
        else
            follow(touch);
}

bool TouchEvents::isHasty(vec2 pixel) const
{
    // The time runs from the press, or from a later change noted by click() or watchCover(); the
    // place is where the last touch was seen last. A press 0.3 seconds later and 30 pixels away is
    // thus a second one, and goes through if the same object is still on top and nothing else has
    // changed.
    const bool isSecond = !current_.dragging && Time::clock - current_.since < doubleClickSeconds &&
                          glm::distance(pixel, current_.at) < doubleClickPixels;
    return isSecond && (current_.held || current_.panel.gone() || topmostAt(current_.at) != current_.pressed);
}

// What was let go before its end.
void TouchEvents::endLost()
{
    const auto isLost = [this](const UiTouch& known) { return ignoreAll || !input().lists(known.id); };
    std::vector<UiTouch> lost;
    std::ranges::copy_if(touches_, std::back_inserter(lost), isLost);
    // Taken out before the releases are told, so that activeTouches() doesn't count them any more
    // in the handlers.
    std::erase_if(touches_, isLost);
    for (const UiTouch& touch : lost)
    {
        current_ = touch;
        // With nothing under the finger, release() finds no target for a drop and no match for an
        // existing pressed object. The end of the press and of a drag is still told.
        current_.current = nullptr;
        release();
    }
}

void TouchEvents::follow(const Touch& touch)
{
    const auto isSame = [&](const UiTouch& known) { return known.id == touch.id; };
    auto known = std::find_if(touches_.begin(), touches_.end(), isSame);
    const bool begins = touch.phase == Touch::Phase::Began;
    if (begins)
        known = touches_.insert(known, {.id = touch.id, .since = Time::clock});
    if (known == touches_.end())
        return; // it began while touches were ignored

    // Handlers see the touch through current_, and what they change there, such as `clicks`, must
    // last into later frames: the copy goes back into touches_ below.
    current_ = *known;
    current_.at = touch.at;
    current_.moved = touch.moved;
    current_.total += touch.moved;
    current_.last = current_.current;
    current_.current = topmostAt(touch.at);
    if (begins)
        press();
    else
        move();

    if (touch.phase != Touch::Phase::Ended)
    {
        *known = current_;
        return;
    }
    // Erased before release(), so a click handler no longer finds this touch among the active
    // ones.
    touches_.erase(known);
    release();
}

void TouchEvents::press()
{
    current_.pressed = selected = current_.current;
    current_.panel = selected ? panelOf(*selected) : nullptr;
    tell(current_.pressed, "on_press", [](Touchable& one) { one.on_press(true); });
}

void TouchEvents::move()
{
    vec2 delta = current_.moved;
    // What counts is the distance from the press, not the path: 15 pixels to the right and 15 back
    // make no drag.
    if (!current_.dragging && glm::length(current_.total) > dragPixels)
    {
        current_.dragging = true;
        current_.dragged = current_.pressed;
        tell(current_.dragged, "on_drag_start", [](Touchable& one) { one.on_drag_start(); });
        // After steps of 15 and 10 pixels in one direction the drag starts at 25, and the first
        // on_drag gets all 25.
        delta = current_.total; // so that what follows the finger stays under it
        // Looked up again, since on_drag_start may have moved or hidden things. Clearing `last`
        // makes the object here count as newly reached, so it gets on_drag_over at once.
        current_.current = topmostAt(current_.at);
        current_.last = nullptr;
    }
    if (!current_.dragging)
        return holdOn();
    if (delta != vec2(0))
        tell(current_.dragged, "on_drag", [&](Touchable& one) { one.on_drag(toUnits(delta, one.object())); });
    if (current_.current != current_.last)
        tell(current_.current, "on_drag_over", [this](Touchable& one) {
            // Checked for each component, as the one before may have destroyed the dragged object.
            if (current_.dragged)
                one.on_drag_over(*current_.dragged);
        });
}

void TouchEvents::holdOn()
{
    if (current_.held || Time::clock - current_.since < longPressSeconds)
        return;
    // Set before the call, so that the long press is told once per touch. It also makes isHasty()
    // refuse a quick press after it.
    current_.held = true;
    tell(current_.pressed, "on_long_press", [](Touchable& one) { one.on_long_press(); });
}

void TouchEvents::release()
{
    tellAll(current_.pressed, "on_press", [](Touchable& one) { one.on_press(false); });
    if (!current_.dragging)
    {
        if (current_.clicks && current_.current == current_.pressed)
            click(current_);
        return;
    }
    // An object released over itself gets no on_drop, just the end of its drag.
    if (current_.current != current_.dragged)
        tell(current_.current, "on_drop", [this](Touchable& one) {
            if (current_.dragged)
                one.on_drop(*current_.dragged);
        });
    tellAll(current_.dragged, "on_drag_end", [](Touchable& one) { one.on_drag_end(); });
}

} // namespace engine
