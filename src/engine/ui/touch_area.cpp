// Which object is under a finger.
#include <algorithm>
#include <tuple>

#include "engine/drawable.h"
#include "engine/ui/above.h"
#include "engine/ui/leaving.h"
#include "engine/ui/panel.h"
#include "engine/ui/touch_events.h"
#include "engine/ui/widget.h"

namespace engine
{

namespace
{

// Holds every TouchArea from its constructor to its destructor, without owning it, in order of
// construction.
std::vector<TouchArea*> areas;

bool isSeenAt(vec2 pixel, const Object& object, const Rect& rect)
{
    return rect.contains(pixelToObject(pixel, object)) && !isCutOff(object, pixel) && shownAlpha(object) > 0 &&
           !isLeaving(object);
}

// An area without a widget of its own lies where the lowest widget below it does.
int widgetDepth(const Object& object)
{
    if (const auto own = object.get<Widget>())
        return own->depth;
    const auto below = object.getBelow<Widget>();
    // The lowest, not the highest: a button whose background has depth 2 and label 5 counts as 2.
    const auto lowest =
        std::min_element(below.begin(), below.end(), [](const auto& a, const auto& b) { return a->depth < b->depth; });
    return lowest == below.end() ? 0 : (*lowest)->depth;
}

// The indices from the root down to the object. Vectors compare from the left, so {0, 2, 1} comes
// after its parent {0, 2}, and {0, 3} after both.
std::vector<size_t> placeInTree(const Object& object)
{
    const auto parent = object.parent();
    std::vector<size_t> place = parent ? placeInTree(*parent) : std::vector<size_t>();
    place.push_back(object.index());
    return place;
}

// In the order in which they are drawn.
auto orderOf(const Object& object)
{
    const auto panel = panelOf(object);
    // Each entry decides only between objects that are equal in all entries before it. The layer
    // must have a camera, which isUnder() has made sure of before topmostAt() asks for the order.
    return std::tuple(cameraOfLayer(object.layer)->depth, panel && panel->sortingLayer == "UI",
                      panel ? panel->startingRenderQueue : 3000, panel ? panel->order : 0, widgetDepth(object),
                      -object.position().z, placeInTree(object));
}

} // namespace

// Without a camera the answer is (0, 0), which looks like a real place; isUnder() therefore checks
// for the camera first.
vec2 pixelToObject(vec2 pixel, const Object& object)
{
    const auto camera = cameraOfLayer(object.layer);
    if (!camera)
        return {};
    const Ray ray = camera->screenRay(pixel);
    const glm::mat4 toObject = glm::inverse(object.worldMatrix());
    const vec3 from = vec3(toObject * glm::vec4(ray.from, 1)), along = vec3(toObject * glm::vec4(ray.direction, 0));
    // Where the ray crosses the object's own plane z = 0: with from.z = 10 and along.z = -2 that
    // is from + 5 * along.
    return vec2(from - along * (from.z / along.z));
}

TouchArea::TouchArea()
{
    areas.push_back(this);
}

TouchArea::~TouchArea()
{
    std::erase(areas, this);
}

Rect TouchArea::localRect() const
{
    // A size set by hand goes before the widget's, and that before a clipping panel's window. The
    // empty rect at the end tells isUnder() to look at the widgets below.
    if (size != vec2(0))
        return {centre - size / 2.f, centre + size / 2.f};
    if (const auto widget = object().get<Widget>())
        return widget->localRect();
    if (const auto panel = object().get<Panel>(); panel && panel->clips)
        return panel->clipRegion();
    return {centre, centre};
}

bool TouchArea::isUnder(vec2 pixel) const
{
    const Object& self = object();
    if (!cameraOfLayer(self.layer))
        return false;
    if (const Rect rect = localRect(); rect.size() != vec2(0))
        return isSeenAt(pixel, self, rect);
    // Each widget is tested by itself and in its own units, so a finger in a gap between two of
    // them hits nothing.
    return std::ranges::any_of(self.getBelow<Widget>(), [pixel](const auto& widget) {
        return widget->counts() && isSeenAt(pixel, widget->object(), widget->localRect());
    });
}

const LayoutClasses touchAreaClass{classOf<TouchArea>};

void TouchArea::describe(Class<TouchArea> c)
{
    c.fields<&TouchArea::centre, &TouchArea::size>();
}

Ref<Object> TouchEvents::topmostAt(vec2 pixel) const
{
    beArranged();
    Object* topmost = nullptr;
    // Of equals the first in the list stays, as only a greater order replaces it.
    for (const TouchArea* area : areas)
        if (area->counts() && area->isUnder(pixel))
            if (!topmost || orderOf(area->object()) > orderOf(*topmost))
                topmost = &area->object();
    return topmost;
}

} // namespace engine
