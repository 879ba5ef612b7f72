#include "ui/widgets/screen_fit.h"

#include "core/resolution_manager.h"
#include "engine/ui/touch_events.h"
#include "engine/ui/widget.h"

namespace quillhaven
{

namespace
{

constexpr vec2 leastBackground{2360, 1450};
constexpr float overlap = 10;

// The layouts of the usual shapes fit as they are.
bool IsUnusualScreen()
{
    const auto screen = ResolutionManager::Instance();
    return screen->ScreenRatio() > 0 && screen->ResRatioType() == ResolutionManager::UNDEFINED;
}

} // namespace

void UIBackPattern::describe(Class<UIBackPattern> c)
{
    c.field("gPatternDir", &UIBackPattern::gPatternDir);
}

void UIBackPattern::on_create()
{
    const auto screen = ResolutionManager::Instance();
    if (screen->RatioAspectType() != ResolutionManager::HEIGHT_LARGE)
        return object().setActive(false);
    const auto strip = object().get<Widget>();
    const bool isAlmostUsual = 1.33f < screen->ScreenRatio() && screen->ScreenRatio() < 1.75f;
    if (!IsUnusualScreen() || isAlmostUsual || !strip || gPatternDir == LEFT || gPatternDir == RIGHT)
        return;
    const vec2 needed = screen->UINeedSizeVec();
    strip->width = int(needed.x);
    const float edge = (needed.y - float(strip->height)) / 2;
    const vec3 place = object().position();
    object().setPosition({place.x, gPatternDir == UP ? edge : -edge, place.z});
}

void UIBackResolution::describe(Class<UIBackResolution> c)
{
    c.field("gIsImage", &UIBackResolution::gIsImage).field("gBackSideType", &UIBackResolution::gBackSideType);
    c.field("gIsWork", &UIBackResolution::gIsWork);
}

void UIBackResolution::on_create()
{
    if (gIsWork)
        WorkResolution();
}

void UIBackResolution::WorkResolution()
{
    const auto widget = object().get<Widget>();
    if (!IsUnusualScreen() || (gBackSideType != BOTH && !gIsImage && !widget))
        return;
    const auto screen = ResolutionManager::Instance();
    vec2 size = screen->UINeedSizeVec();
    if (gIsImage)
    {
        constexpr float ratio = leastBackground.x / leastBackground.y;
        if (screen->RatioAspectType() == ResolutionManager::WIDTH_LARGE)
            size.y = size.x / ratio;
        else if (screen->RatioAspectType() == ResolutionManager::HEIGHT_LARGE)
            size.x = size.y * ratio;
        size += overlap;
    }
    else if (gBackSideType == HEIGHT)
        size = {widget->width, size.y + overlap};
    else if (gBackSideType == WIDTH)
        size = {size.x + overlap, widget->height};
    else
        size = glm::max(size + overlap, leastBackground);

    if (widget)
        widget->width = int(size.x), widget->height = int(size.y);
    if (const auto area = object().get<TouchArea>())
        area->size = size;
}

} // namespace quillhaven
