/*
 * Turns drags into angles, the tilt on lens and the spin on table beneath it, and wheel steps into
 * the scale of lens.
 */
#include "devtools/viewers/orbit_camera.h"

#include <algorithm>
#include <cmath>

#include "engine/input.h"

namespace quillhaven
{

const LayoutClasses orbitCameraClass{classOf<OrbitCamera>};

void OrbitCamera::describe(Class<OrbitCamera> c)
{
    c.field<&OrbitCamera::lens>().field<&OrbitCamera::table>("lens/table");
}

void OrbitCamera::on_drag(vec2 way)
{
    constexpr float degrees = 0.4f, fromAbove = -85, fromAside = -5;
    if (!enabled())
        return;
    // From -10, a drag of 20 downwards would give -2 and is held at -5.
    lens->setAngles({std::clamp(lens->angles().x + way.y * degrees, fromAbove, fromAside), 0, 0});
    table->setAngles({0, table->angles().y - way.x * degrees, 0});
}

void OrbitCamera::on_update()
{
    constexpr float closer = 1.1f, smallest = 20, largest = 900;
    // Steps multiply: two of them take a scale of 100 to 121, and two back return it, unless a
    // limit was met.
    if (const float steps = input().wheel(); steps != 0)
        lens->setScale(vec3(std::clamp(lens->scale().x * std::pow(closer, steps), smallest, largest)));
}

} // namespace quillhaven
