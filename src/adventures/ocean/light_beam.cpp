/*
 * Draws a beam as one triangle, bright at the lamp and fading towards its far edge, that turns
 * with the game time and shines as strongly as g_LightPower says.
 */
#include "adventures/ocean/light_beam.h"

#include <numbers>

#include "engine/field/field_drawable.h"
#include "engine/field/town_light.h"
#include "engine/world.h"

namespace quillhaven
{

void LightBeam::draw(Brush& brush)
{
    const float power = townLight().number("g_LightPower");
    if (power <= 0)
        return;
    // Only the part of the current turn counts: with round = 10, a time of 23 is 0.3 of a turn, or
    // 108 degrees.
    const float angle = float(std::fmod(Time::game / round, 1)) * 2 * std::numbers::pi_v<float>;
    const vec3 way(std::sin(angle), -0.1f, std::cos(angle));
    const FieldView view(brush);
    const auto lamp = view.find(object().worldPosition()), end = view.find(object().worldPosition() + way * reach);
    // Two ends on one spot have no direction, and normalize would divide by zero.
    if (!lamp || !end || lamp->at == end->at)
        return;
    const vec2 along = glm::normalize(end->at - lamp->at), aside = vec2(-along.y, along.x) * width * end->unit;
    const Color light{1, 0.94f, 0.7f, 0.6f * power * brush.alpha}, dark = light * Color{1, 1, 1, 0};
    const Vertex corners[] = {{lamp->at, light}, {end->at - aside, dark}, {end->at + aside, dark}};
    brush.canvas.triangles(nullptr, corners, std::array{0, 1, 2});
}

const LayoutClasses lightBeamClass{classOf<LightBeam>};

void LightBeam::describe(Class<LightBeam> c)
{
    c.fields<&LightBeam::reach, &LightBeam::width, &LightBeam::round>();
}

} // namespace quillhaven
