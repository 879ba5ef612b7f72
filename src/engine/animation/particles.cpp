/*
 * Sends out particles and draws those still in flight. flow is a sequence that emits a burst and
 * then a steady stream; emit notes the time of birth, the start and the speed, and draw reckons
 * place, size, angle and fading from the age, so no particle has to be moved from frame to frame.
 * After stop, those in flight last until their lifetime is over.
 */
#include "engine/animation/particles.h"

#include <cmath>
#include <numbers>

#include "engine/field/town_light.h"
#include "engine/pictures.h"
#include "engine/random.h"
#include "engine/shown_picture.h"
#include "engine/world.h"

namespace engine
{

namespace
{

constexpr float fullTurn = 2 * std::numbers::pi_v<float>;

vec3 scatter(vec3 middle, vec3 spread)
{
    for (int axis = 0; axis < 3; ++axis)
        if (spread[axis] != 0)
            middle[axis] += randomFloat(-spread[axis], spread[axis]);
    return middle;
}

vec3 scatterRound(vec3 middle, vec3 spread)
{
    for (;;)
    {
        // The signs make an axis without spread 0 and the others 1. Points of that cube outside
        // the unit ball are drawn again, so the corners don't get more than their share; the ball
        // is then stretched to the spread.
        const vec3 way = scatter({}, glm::sign(glm::abs(spread)));
        if (glm::dot(way, way) <= 1)
            return middle + way * spread;
    }
}

} // namespace

void Particles::play()
{
    // A flow that still runs is not begun a second time.
    if (!flow_.lasts())
        flow_ = start(flow());
}

Sequence Particles::flow()
{
    if (delay > 0)
        co_await seconds(delay);
    do
    {
        emit(burst);
        const double began = Time::game;
        int sent = 0;
        do
        {
            co_await nextFrame();
            // Rounds the total, not the share of a frame, so fractions aren't lost: at 10 a
            // second, 2 are due after 0.25 s and a third after 0.35 s. The cap keeps a long frame
            // from sending more than the duration allows.
            const int due = int(rate * std::min(Time::game - began, duration));
            emit(due - sent);
            sent = due;
        } while (Time::game < began + duration);
    } while (loop);
}

void Particles::emit(int number)
{
    // Keeps the list short even while nothing is drawn.
    dropEnded();
    for (int i = 0; i < number; ++i)
    {
        Particle one{Time::game, scatter({}, area), scatterRound(speed, speedSpread)};
        if (spin != 0)
        {
            one.angle = randomFloat(0, fullTurn);
            one.spin = randomFloat(-spin, spin) * fullTurn;
        }
        flying_.push_back(one);
    }
}

void Particles::dropEnded()
{
    std::erase_if(flying_, [this](const Particle& one) { return !flies(one); });
}

bool Particles::flies(const Particle& one) const
{
    return Time::game < one.born + lifetime;
}

int Particles::count() const
{
    return int(std::count_if(flying_.begin(), flying_.end(), [this](const Particle& one) { return flies(one); }));
}

void Particles::on_shown()
{
    if (playsWhenShown)
        play();
}

void Particles::draw(Brush& brush)
{
    dropEnded();
    if (flying_.empty())
        return;
    // The pictures face the camera, whichever way the object is turned.
    const glm::mat4& matrix = object().worldMatrix();
    const glm::mat4 toPixels = brush.worldToPixels * matrix;
    const vec3 right = glm::normalize(vec3(brush.camera.object().worldMatrix()[0]));
    // The pixels that one unit of the object covers along the camera's right, before the division
    // by depth. The scale is that of the object's second axis.
    const float unit = glm::length(vec2(brush.worldToPixels * glm::vec4(right * glm::length(vec3(matrix[1])), 0)));
    const Picture* picture = findShown(*this, atlas, spriteName, std::max(startSize, endSize) * unit / toPixels[3].w);
    if (!picture)
        return;
    const float ratio = picture->size.x / picture->size.y;
    const Color light = isLit ? startColor * townLight().onUnits() : startColor;
    for (const Particle& one : flying_)
    {
        const float age = float(Time::game - one.born), share = age / float(lifetime);
        // The way covered by a speed that dies down as e^(-drag * age): with a drag of 2, a speed
        // of 100 nears 50 units. Without drag the formula would divide by zero.
        const float way = drag > 0 ? (1 - std::exp(-drag * age)) / drag : age; // at a speed of 1
        const vec3 place = one.start + one.speed * way + gravity * (age * age / 2);
        const glm::vec4 seen = toPixels * glm::vec4(place, 1);
        const vec2 at = vec2(seen) / seen.w;
        const vec2 half = vec2(ratio, 1) * glm::mix(startSize, endSize, share) * unit / seen.w / 2.f;
        // Full for the first half of the life; after three quarters, half of the alpha is left.
        const Color fading{1, 1, 1, brush.alpha * std::min(1.f, 2 - 2 * share)};
        const float angle = one.angle + one.spin * age;
        const vec2 side = half.x * vec2(std::cos(angle), std::sin(angle));
        const vec2 down = half.y * vec2(-std::sin(angle), std::cos(angle));
        brush.canvas.quad(picture->texture, {at - side + down, at - side - down, at + side - down, at + side + down},
                          light * fading, picture->part);
    }
}

const LayoutClasses particlesClass{classOf<Particles>};

void Particles::describe(Class<Particles> c)
{
    using T = Particles;
    c.fields<&T::atlas, &T::spriteName, &T::startColor, &T::isLit, &T::delay, &T::duration, &T::loop,
             &T::playsWhenShown, &T::burst, &T::rate, &T::lifetime, &T::area, &T::speed, &T::speedSpread, &T::gravity,
             &T::drag, &T::spin, &T::startSize, &T::endSize>();
}

} // namespace engine
