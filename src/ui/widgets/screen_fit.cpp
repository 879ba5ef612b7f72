/*
 * Fits backgrounds to the screen. The first two components note their designed sizes when they are
 * created and follow the resolution manager; each fit starts from those notes, so that repeated
 * changes don't add up. The scene needs no such call, since it works out its parts whenever it is
 * drawn.
 */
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
    // A ratio of 0 or less counts as usual, so the design stays.
    return screen->ScreenRatio() > 0 && screen->ResRatioType() == ResolutionManager::UNDEFINED;
}

} // namespace

const LayoutClasses screenFitClasses{classOf<UIBackPattern>, classOf<UIBackResolution>, classOf<UIBackScene>};

void UIBackPattern::describe(Class<UIBackPattern> c)
{
    c.field<&UIBackPattern::gPatternDir>();
}

void UIBackPattern::on_create()
{
    const auto strip = object().get<Widget>();
    designedWidth = strip ? strip->width : 0;
    designedPlace = object().position();
    ResolutionManager::Instance()->Follow(*this, [this] { Fit(); });
}

void UIBackPattern::Fit()
{
    const auto screen = ResolutionManager::Instance();
    const bool isTall = screen->RatioAspectType() == ResolutionManager::HEIGHT_LARGE;
    object().setActive(isTall);
    const auto strip = object().get<Widget>();
    // Strips at the sides are only shown or hidden.
    if (!strip || gPatternDir == LEFT || gPatternDir == RIGHT)
        return;
    // The design comes back before the next check, so a strip stretched earlier doesn't stay so on
    // a screen that needs no stretching.
    strip->width = designedWidth;
    object().setPosition(designedPlace);
    const bool isAlmostUsual = 1.33f < screen->ScreenRatio() && screen->ScreenRatio() < 1.75f;
    if (!isTall || !IsUnusualScreen() || isAlmostUsual)
        return;
    const vec2 needed = screen->UINeedSizeVec();
    strip->width = int(needed.x);
    // This puts the strip's outer side on the edge if its origin is its centre: with 1600 needed
    // and a strip of 200 it is 700, and 700 + 100 = 800, half the screen.
    const float edge = (needed.y - float(strip->height)) / 2;
    object().setPosition({designedPlace.x, gPatternDir == UP ? edge : -edge, designedPlace.z});
}

void UIBackResolution::describe(Class<UIBackResolution> c)
{
    c.fields<&UIBackResolution::gIsImage, &UIBackResolution::gBackSideType, &UIBackResolution::gIsWork>();
}

void UIBackResolution::on_create()
{
    const auto widget = object().get<Widget>();
    const auto area = object().get<TouchArea>();
    designedWidget = widget ? vec2(widget->width, widget->height) : vec2(0);
    designedArea = area ? area->size : vec2(0);
    if (gIsWork)
        ResolutionManager::Instance()->Follow(*this, [this] { WorkResolution(); });
}

void UIBackResolution::WorkResolution()
{
    if (!IsUnusualScreen())
        return Resize(designedWidget, designedArea);
    // A fit of one side takes the other from the designed widget. Without a widget that would be
    // 0, and the touch area would vanish.
    const bool followsWidget = gBackSideType != BOTH && !gIsImage;
    if (followsWidget && !object().get<Widget>())
        return;
    const vec2 needed = Needed();
    Resize(needed, needed);
}

vec2 UIBackResolution::Needed() const
{
    const auto screen = ResolutionManager::Instance();
    vec2 size = screen->UINeedSizeVec();
    if (gIsImage)
    {
        constexpr float ratio = leastBackground.x / leastBackground.y;
        // Only the side that is too short grows, so the picture covers the screen: 2360 x 1000
        // becomes 2360 x 1450, and so does 1000 x 1450. gBackSideType has no say here.
        if (size.x > size.y * ratio)
            size.y = size.x / ratio;
        else
            size.x = size.y * ratio;
        size += overlap;
    }
    else if (gBackSideType == HEIGHT)
        size = {designedWidget.x, size.y + overlap};
    else if (gBackSideType == WIDTH)
        size = {size.x + overlap, designedWidget.y};
    else
        size = glm::max(size + overlap, leastBackground);
    return size;
}

void UIBackResolution::Resize(vec2 widgetSize, vec2 areaSize)
{
    if (const auto widget = object().get<Widget>())
        widget->width = int(widgetSize.x), widget->height = int(widgetSize.y);
    if (const auto area = object().get<TouchArea>())
        area->size = areaSize;
}

void UIBackScene::describe(Class<UIBackScene> c)
{
    c.base<TextureView>();
}

void UIBackScene::draw(Brush& brush)
{
    if (!texture)
        return;
    const auto show = [&, matrix = toPixels(brush)](float low, float high, float from, float to) {
        const Rect place{{-float(width) / 2, low}, {float(width) / 2, high}};
        brush.canvas.quad(texture, cornersOf(place, matrix), color * Color{1, 1, 1, brush.alpha}, {{0, from}, {1, to}});
    };
    // One row of the texture, as a share of its height: the strips stretch the first and the last
    // row.
    const float row = 1 / naturalSize().y, end = float(height) / 2;
    // Half the picture's height at the widget's width: a width of 1000 and a texture of 500 x 250
    // give 250.
    const float edge = float(width) / 2 * naturalSize().y / naturalSize().x;
    if (end > edge)
    {
        // Each strip reaches one unit into the picture, so that no gap shows between them.
        show(edge - 1, end, 0, row);
        show(-end, 1 - edge, 1 - row, 1);
    }
    show(-edge, edge, 0, 1);
}

} // namespace quillhaven
