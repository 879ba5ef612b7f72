#include "town/views/unit_frame_script.h"

#include "engine/world.h"
#include "town/views/field_unit_object.h"

namespace quillhaven
{

const LayoutClasses unitFrameScriptClass{classOf<unit_frame_script>};

// In degrees.
float unit_frame_script::Turn() const
{
    const auto behaviour = object().getAbove<FieldUnitObject>();
    if (!behaviour || !behaviour->fieldUnit)
        return 0;
    const FieldUnit& unit = *behaviour->fieldUnit;
    return HasMirroredModel(unit.unit_type) ? 0 : float(unit.rotate_y);
}

void unit_frame_script::Tilt(int columns, int rows)
{
    constexpr float most = 60;
    vec2 tilt = vec2(-rows, -columns) * most; // about x and z, which turn with the frame
    for (float turn = Turn(); turn > 0; turn -= 90)
        tilt = {-tilt.y, tilt.x};
    restart(rocking, Rock({tilt.x, 0, tilt.y}));
}

// It leans for a frame, and then comes back.
Sequence unit_frame_script::Rock(vec3 tilt)
{
    constexpr float quickness = 5, upright = 0.1f;
    const vec3 rest{0, Turn(), 0};
    vec3 lean = object().angles() - rest;
    lean.y = 0;
    do
    {
        lean = glm::mix(lean, tilt, std::min(1.f, float(Time::frame) * quickness));
        object().setAngles(rest + lean);
        tilt = vec3(0);
        co_await nextFrame();
    } while (glm::length(lean) > upright);
    object().setAngles(rest);
}

void unit_frame_script::ResetModelRotate()
{
    rocking.stop();
    object().setAngles({0, Turn(), 0});
}

} // namespace quillhaven
