#include "engine/field/sky.h"

#include "engine/field/ground.h"
#include "engine/field/hours.h"
#include "engine/field/town_light.h"

namespace engine
{

namespace
{

constexpr Hours above{{0.47f, 0.78f, 0.93f}, {0.5f, 0.5f, 0.76f}, {0.1f, 0.13f, 0.32f}};
constexpr Hours below{{0.77f, 0.92f, 0.94f}, {1, 0.76f, 0.6f}, {0.22f, 0.28f, 0.52f}};

} // namespace

bool Sky::isMapAt(const Camera& camera, vec2 pixel) const
{
    const auto hit = groundHit(camera.screenRay(pixel));
    return hit && ground && ground->kindAt(cellUnder(*hit)) >= 0;
}

// The map has four straight sides: what lies between two of its places is map, too.
bool Sky::isSeen(const Camera& camera) const
{
    const vec2 size = screenSize();
    return !isMapAt(camera, {0, 0}) || !isMapAt(camera, {size.x, 0}) || !isMapAt(camera, {0, size.y}) ||
           !isMapAt(camera, size);
}

// In stripes: in memory, plain rectangles are drawn many times as fast as a gradient.
void Sky::draw(Brush& brush)
{
    constexpr int stripes = 64;
    const vec2 size = screenSize();
    const float darkness = townLight().number("g_DayPower");
    const auto isMapAlong = [&](float height) {
        return isMapAt(brush.camera, {0, height}) && isMapAt(brush.camera, {size.x, height});
    };
    for (int i = 0; i < stripes; ++i)
        if (const float top = size.y * float(i) / stripes, bottom = size.y * float(i + 1) / stripes;
            !isMapAlong(top) || !isMapAlong(bottom))
            brush.canvas.quad(nullptr, {vec2(0, bottom), vec2(0, top), vec2(size.x, top), vec2(size.x, bottom)},
                              mix(above.at(darkness), below.at(darkness), float(i) / stripes));
}

} // namespace engine
