#include "engine/ui/scroll_view.h"

#include <cmath>

#include "engine/world.h"

namespace engine
{

namespace
{

// Released content goes on as fast as the finger moved it, if `momentumAmount` is the standard one, and then slower.
constexpr float standardAmount = 35;
constexpr float speedOfMomentum = 10800; // UI units per second
constexpr float leastMomentum = 5e-4f;
constexpr float visibleMomentum = 0.02f;
constexpr float fading = 3;     // per second
constexpr float following = 20; // the finger's speed, per second
constexpr float returnStrength = 13;
constexpr float arrived = 0.5f; // units

struct Span
{
    float low, high;
};

// How far content must move to begin at the window's `pivot` (0…1), or only to leave no gap in the window.
float wayInto(Span window, Span content, float pivot, bool toBeginning)
{
    const float spare = (window.high - window.low) - (content.high - content.low);
    if (toBeginning || spare >= 0)
        return window.low + spare * pivot - content.low;
    return std::min(window.low - content.low, 0.f) + std::max(window.high - content.high, 0.f);
}

// From an object's units to those of one above it. Not by way of the world, in which a list may still be flat: screens
// fill their lists and unfold then.
glm::mat4 matrixTo(const Object& above, const Object& object)
{
    return &object == &above ? glm::mat4(1) : matrixTo(above, *object.parent()) * object.localMatrix();
}

std::optional<Rect> contentOf(const Object& object)
{
    std::optional<Rect> content;
    for (const auto& widget : object.getBelow<Widget>())
    {
        const glm::mat4 toObject = matrixTo(object, widget->object());
        for (const vec3 corner : widget->localCorners())
        {
            const vec2 at(toObject * glm::vec4(corner, 1));
            content = content ? Rect{glm::min(content->low, at), glm::max(content->high, at)} : Rect{at, at};
        }
    }
    return content;
}

} // namespace

Rect windowOf(const Panel& panel, const Object& object)
{
    if (!panel.clips) // the whole screen
    {
        const auto corners = panel.worldCorners();
        return {vec2(object.toLocal(corners[0])), vec2(object.toLocal(corners[2]))};
    }
    const auto [low, high] = panel.clipRegion();
    const glm::mat4 toObject = glm::inverse(matrixTo(panel.object(), object));
    return {vec2(toObject * glm::vec4(low, 0, 1)), vec2(toObject * glm::vec4(high, 0, 1))};
}

vec2 ScrollView::share() const
{
    switch (movement)
    {
    case Movement::Horizontal:
        return {1, 0};
    case Movement::Vertical:
        return {0, 1};
    case Movement::Free:
        return {1, 1};
    default:
        return customMovement;
    }
}

vec2 ScrollView::wayInside(bool toBeginning) const
{
    const auto panel = object().get<Panel>();
    const auto content = contentOf(object());
    if (!panel || !content)
        return {0, 0};
    const Rect window = windowOf(*panel, object());
    const vec2 pivot = shareOf(contentPivot);
    const auto along = [&](int axis) {
        return wayInto({window.low[axis], window.high[axis]}, {content->low[axis], content->high[axis]}, pivot[axis],
                       toBeginning);
    };
    return {canMoveHorizontally() ? along(0) : 0, canMoveVertically() ? along(1) : 0};
}

void ScrollView::halt()
{
    stopSpring();
    momentum_ = dragged_ = {0, 0};
}

void ScrollView::resetPosition()
{
    halt();
    move(wayInside(true));
}

void ScrollView::centreOn(vec2 place, std::function<void()> onEnd)
{
    const auto panel = object().get<Panel>();
    const vec2 way = panel ? (windowOf(*panel, object()).centre() - place) : vec2(0);
    halt();
    springTo(vec2(object().position()) + way * share(), returnStrength, std::move(onEnd));
}

// The one that is nearest to it, once the content is slow enough.
void ScrollView::centreRow()
{
    constexpr float slow = 0.2f;
    const auto panel = object().get<Panel>();
    if (!panel || glm::length(momentum_) > slow)
        return;
    const vec2 centre = windowOf(*panel, object()).centre();
    const auto place = [this](const Object& row) { return vec2(matrixTo(object(), row)[3]); };
    const auto away = [&](const Ref<Object>& row) { return glm::length((place(*row) - centre) * share()); };
    auto shown = rows->children();
    std::erase_if(shown, [](const Ref<Object>& row) { return !row->activeSelf(); });
    const auto nearest = std::ranges::min_element(shown, {}, away);
    if (nearest != shown.end())
        centreOn(place(**nearest), [this, row = *nearest] {
            if (onRest && row)
                onRest(*row);
        });
}

void ScrollView::springBack()
{
    if (rows)
        return centreRow();
    const vec2 way = restrictWithinPanel ? wayInside(false) : vec2(0);
    if (glm::length(way) < arrived)
        return;
    halt();
    springTo(vec2(object().position()) + way, returnStrength);
}

void ScrollView::move(vec2 way)
{
    object().setPosition(object().position() + vec3(way, 0));
    if (const auto panel = object().get<Panel>())
        panel->setClipOffset(panel->clipOffset() - way);
}

void ScrollView::springTo(vec2 panelPosition, float strength, std::function<void()> onEnd)
{
    restart(spring_, Spring(panelPosition, strength, std::move(onEnd)));
}

Sequence ScrollView::Spring(vec2 place, float strength, std::function<void()> onEnd)
{
    const auto rest = [&] { return place - vec2(object().position()); };
    do
    {
        co_await nextFrame();
        move(rest() * (1 - std::exp(-strength * float(Time::frame))));
    } while (glm::length(rest()) > arrived);
    move(rest());
    if (onEnd)
        onEnd();
}

void ScrollView::press(bool down)
{
    if (!counts())
        return;
    if (down)
        halt();
    else if (pressed_)
        springBack();
    pressed_ = down;
    if (!down && std::exchange(dragging_, false) && onDragEnd)
        onDragEnd();
}

void ScrollView::drag(vec2 way)
{
    if (!pressed_)
        return;
    if (!std::exchange(dragging_, true) && onDragStart)
        onDragStart();
    dragged_ += way * share();
    move(way * share());
}

// The mouse wheel turns the list that lies under the pointer, by a part of its window: where a row comes to rest in the
// middle, it has to be the next one.
static void followWheel(ScrollView& view)
{
    const float notches = input().wheel();
    const auto under = notches != 0 ? touchEvents().topmostAt(input().pointer()) : nullptr;
    const auto panel = view.object().get<Panel>();
    if (!under || !panel || under->getAbove<ScrollView>() != Ref(view))
        return;
    const vec2 step = windowOf(*panel, view.object()).size() * (view.rows ? 0.6f : 0.25f);
    view.press(true);
    view.drag(notches * (view.canMoveVertically() ? vec2(0, -step.y) : vec2(step.x, 0)));
    view.press(false);
}

void ScrollView::on_late_update()
{
    if (!pressed_)
        followWheel(*this);
    const float seconds = float(Time::frame);
    if (pressed_ && seconds > 0)
    {
        const vec2 speed = std::exchange(dragged_, vec2(0)) / seconds * momentumAmount / standardAmount;
        momentum_ = glm::mix(speed / speedOfMomentum, momentum_, std::exp(-following * seconds));
    }
    if (pressed_ || momentum_ == vec2(0))
        return;
    momentum_ *= std::exp(-fading * seconds);
    if (glm::length(momentum_) < leastMomentum)
        momentum_ = {0, 0};
    move(momentum_ * speedOfMomentum * seconds);
    springBack();
}

void ScrollView::on_hidden()
{
    pressed_ = dragging_ = false;
    momentum_ = {0, 0};
}

const LayoutClasses scrollViewClasses{classOf<ScrollDrag>, classOf<ScrollView>};

void ScrollView::describe(Class<ScrollView> c)
{
    c.fields<&ScrollView::movement, &ScrollView::customMovement, &ScrollView::contentPivot,
             &ScrollView::restrictWithinPanel, &ScrollView::momentumAmount>();
}

void ScrollDrag::on_press(bool down)
{
    if (down)
        view_ = object().getAbove<ScrollView>();
    if (!view_)
        return;
    if (down && glm::length(view_->momentum()) > visibleMomentum)
        touchEvents().current().clicks = false; // it is meant to stop the list, not for what happened to pass by
    view_->press(down);
}

void ScrollDrag::on_drag(vec2 way)
{
    if (const auto view = object().getAbove<ScrollView>())
        view->drag(way);
}

} // namespace engine
