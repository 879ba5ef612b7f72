#include "minigames/towerstack/tower_blocks.h"

#include <cmath>

#include "engine/ui/tween.h"
#include "engine/world.h"

namespace quillhaven
{

const LayoutClasses towerBlockClasses{classOf<HVBlockProperties>, classOf<HVBlockMovement>};

void HVBlockProperties::describe(Class<HVBlockProperties> c)
{
    c.fields<&HVBlockProperties::originalSize, &HVBlockProperties::look>();
}

void HVBlockProperties::on_create()
{
    width = originalSize;
    pictureWidth = look->width;
}

void HVBlockProperties::Keep(float from, float to)
{
    start += from - Left();
    width = to - from;
    object().setPosition({from, object().position().y, 0});
    ShowPart();
}

void HVBlockProperties::LookLike(const HVBlockProperties& other)
{
    start = other.start;
    width = other.width;
    ShowPart();
}

void HVBlockProperties::ShowPart()
{
    look->part = {{start / originalSize, 0}, {(start + width) / originalSize, 1}};
    look->width = int(std::lround(width / originalSize * float(pictureWidth)));
}

void HVBlockProperties::Fall()
{
    constexpr double fadesAfter = 0.2, fades = 0.3;
    constexpr float speed = 2;
    constexpr double falls = fadesAfter + fades;
    PositionTween::begin(object(), falls, object().position() - vec3(0, speed * falls, 0));
    AlphaTween::begin(object(), fades, 0).delay = fadesAfter;
    object().destroyAfter(falls);
}

void HVBlockMovement::describe(Class<HVBlockMovement> c)
{
    using T = HVBlockMovement;
    c.fields<&T::speedIncrement, &T::maxSpeed, &T::maxMovementLeft, &T::maxMovementRight, &T::shouldIncreaseSpeed>();
}

void HVBlockMovement::on_update()
{
    if (!shouldMove)
        return;
    vec3 place = object().position();
    const float x = place.x + float(Time::frame) * speed * float(direction);
    if (x > maxMovementRight || x < maxMovementLeft)
    {
        direction = -direction;
        if (shouldIncreaseSpeed && speed < maxSpeed)
            speed += speedIncrement;
        return;
    }
    place.x = x;
    object().setPosition(place);
}

} // namespace quillhaven
