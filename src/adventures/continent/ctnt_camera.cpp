/*
 * Keeps the place in the middle of the screen and the zoom, and eases both towards their targets
 * in Update. Hold, Drag and Release move the target for the player, Lead takes it over until it is
 * nearly reached, and Follow moves the view itself while nobody holds, leads or flings it. Start
 * must come first: until then the size by which Zoom divides is 0.
 */
#include "adventures/continent/ctnt_camera.h"

#include <algorithm>
#include <utility>

#include "engine/random.h"
#include "engine/world.h"

namespace quillhaven
{

namespace
{

constexpr float fullSize = 3.77f, closeSize = fullSize - 1.27f; // half of what is seen from top to bottom
constexpr vec2 seen{4.98f, 3.81f};                              // from the middle to where the screen ends
constexpr vec2 beyond{-0.1f, 1.03f};                            // tiles: buttons lie along the lower edge

vec2 Towards(vec2 from, vec2 to, double share)
{
    // The limit keeps a long frame from overshooting the target.
    return glm::mix(from, to, float(std::clamp(share, 0., 1.)));
}

} // namespace

// Small islands stay in the middle: only the others are wider than the screen.
void CtntCamera::Start(vec2 tiles, vec2 place)
{
    *this = {};
    middle = (tiles - 1.f) * tileStep / 2.f;
    // Ten tiles across give 9.9 * 1.26 / 2 - 4.98, about 1.26 steps to either side. Seven would
    // give less than 0, so the view stays in the middle.
    most = glm::max((tiles + beyond) * tileStep / 2.f - seen, vec2(0));
    look = target = Within(place);
    size = sizeTarget = fullSize;
}

vec2 CtntCamera::Within(vec2 place) const
{
    return glm::clamp(place, middle - most, middle + most);
}

// --- The player

void CtntCamera::Hold()
{
    if (IsLed())
        return;
    isHeld = true;
    // Drops what was left of the easing, so the view stops under the finger.
    target = look;
    fling = vec2(0);
}

void CtntCamera::Drag(vec2 way)
{
    if (!isHeld)
        return;
    // The view moves against the finger. Zoomed in, the same way covers less ground.
    target -= way / Zoom();
    dragged = Time::game;
}

void CtntCamera::Release()
{
    constexpr float share = 0.02f, strongest = 1.2f;
    const vec2 ahead = target - look;
    const float distance = glm::length(ahead);
    if (!std::exchange(isHeld, false) || distance < 1e-5f)
        return;
    // At least one frame and a millisecond, so nothing is divided by 0. A lead of 0.5 flings with
    // 0.5 after 0.02 seconds, but only with 0.1 after 0.1 seconds.
    const double pause = std::max({Time::game - dragged, Time::frame, 1e-3});
    fling = ahead / distance * std::min(distance / float(pause) * share, strongest);
}

// --- Others

void CtntCamera::Follow(vec2 place)
{
    constexpr double speed = 3.5;
    if (!isHeld && !IsLed() && fling == vec2(0))
        look = target = Towards(look, Within(place), Time::frame * speed);
}

void CtntCamera::Lead(vec2 place, double speed)
{
    isHeld = false;
    fling = vec2(0);
    target = Within(place);
    leadSpeed = speed;
}

void CtntCamera::ZoomIn()
{
    sizeTarget = closeSize;
    zoomTime = 0;
}

void CtntCamera::ZoomBack()
{
    sizeTarget = fullSize;
    zoomTime = 0;
}

void CtntCamera::Shake()
{
    constexpr double time = 1.5;
    shakeEnd = Time::game + time;
}

// --- Each frame

void CtntCamera::Update()
{
    constexpr double dragSpeed = 40, zoomSpeed = 4;
    constexpr float near = 0.1f;
    if (const float force = glm::length(fling); force > 0)
    {
        target = look + fling;
        // The force falls by 1 each second while the direction stays; max ends it at exactly 0,
        // which Follow waits for.
        fling *= std::max(force - float(Time::frame), 0.f) / force;
    }
    // At the edge the target is brought back and the fling ends.
    if (target != Within(target))
    {
        target = Within(target);
        fling = vec2(0);
    }
    look = Towards(look, target, Time::frame * (IsLed() ? leadSpeed : dragSpeed));
    if (IsLed() && glm::distance(look, target) <= near)
        leadSpeed = 0;

    zoomTime += Time::frame * zoomSpeed;
    // zoomTime reaches 1 after a quarter of a second, and the size is then exactly its target.
    size = glm::mix(size, sizeTarget, float(std::min(zoomTime, 1.)));
}

vec2 CtntCamera::Place() const
{
    constexpr float strength = 0.1f;
    const bool shakes = Time::game < shakeEnd;
    // The shaking touches only the returned place, so it leaves no drift in look.
    return shakes ? look + vec2(randomFloat(-strength, strength), randomFloat(-strength, strength)) : look;
}

float CtntCamera::Zoom() const
{
    return fullSize / size;
}

} // namespace quillhaven
