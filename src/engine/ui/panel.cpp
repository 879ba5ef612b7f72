#include "engine/ui/panel.h"

namespace engine
{

float UIRoot::unitsPerPixel() const
{
    const vec2 share = vec2(manualWidth, manualHeight) / screenSize();
    return std::max(share.x, share.y);
}

vec2 UIRoot::visibleSize() const
{
    return screenSize() * unitsPerPixel();
}

void UIRoot::on_create()
{
    object().setScale(vec3(2.f / float(manualHeight)));
}

const LayoutClasses panelClasses{classOf<Panel>, classOf<UIRoot>};

void UIRoot::describe(Class<UIRoot> c)
{
    c.fields<&UIRoot::manualWidth, &UIRoot::manualHeight>();
}

void Panel::setClipOffset(vec2 offset)
{
    if (offset == clipOffset_)
        return;
    clipOffset_ = offset;
    if (onClipMove)
        onClipMove(*this);
}

Rect Panel::clipRegion() const
{
    const vec2 centre = clipCentre + clipOffset_;
    return {centre - clipSize / 2.f, centre + clipSize / 2.f};
}

Rect Panel::clipPixels() const
{
    const auto camera = cameraOfLayer(object().layer);
    if (!camera)
        return {};
    std::array<vec2, 4> pixels;
    std::ranges::transform(worldCorners(), pixels.begin(), [&](vec3 at) { return camera->worldToScreen(at); });
    return boundsOf(pixels);
}

std::array<vec3, 4> Panel::worldCorners() const
{
    if (clips)
    {
        const auto [low, high] = clipRegion();
        const auto toWorld = [this](float x, float y) { return object().toWorld({x, y, 0}); };
        return {toWorld(low.x, low.y), toWorld(low.x, high.y), toWorld(high.x, high.y), toWorld(high.x, low.y)};
    }
    const auto camera = cameraOfLayer(object().layer);
    if (!camera)
        return {};
    const float away = camera->worldToViewport(object().worldPosition()).z;
    const auto toWorld = [&](float x, float y) { return camera->viewportToWorld({x, y, away}); };
    return {toWorld(0, 0), toWorld(0, 1), toWorld(1, 1), toWorld(1, 0)};
}

void Panel::describe(Class<Panel> c)
{
    c.fields<&Panel::depth, &Panel::alpha, &Panel::sortingLayer, &Panel::queueMode, &Panel::startingRenderQueue,
             &Panel::clips, &Panel::clipCentre, &Panel::clipSize>();
    c.field("clipOffset", &Panel::clipOffset_);
}

Ref<Panel> panelOf(const Object& object)
{
    Ref<Panel> panel = object.getAbove<Panel>();
    while (panel && !panel->counts())
        panel = panel->object().parent() ? panel->object().parent()->getAbove<Panel>() : nullptr;
    return panel;
}

} // namespace engine
