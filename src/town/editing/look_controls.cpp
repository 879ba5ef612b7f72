#include "town/editing/look_controls.h"

#include <cmath>

#include "core/state_manager.h"
#include "engine/field/hit_box.h"
#include "engine/runtime.h"
#include "town/editing/field_input_manager.h"

namespace quillhaven
{

void LookObjectMove::on_update()
{
    constexpr float size = 51; // of the map
    if (!StateManager::Instance()->activeTouchScroll || input().touches().empty())
        return;
    const Touch& finger = input().touches().front();
    const auto ground = GroundUnder(finger.at);
    if (finger.phase == Touch::Phase::Began)
        held = ground;
    if (finger.phase != Touch::Phase::Moved || !ground)
        return;
    if (!held)
        held = ground;
    const vec3 place = lookObject->worldPosition() - (*ground - *held);
    lookObject->setWorldPosition({std::clamp(place.x, 0.f, size), place.y, std::clamp(place.z, -size, 0.f)});
}

std::optional<vec3> LookObjectMove::GroundUnder(vec2 pixel) const
{
    const auto camera = mainCamera();
    const auto box = object().get<HitBox>();
    const Ray ray = camera->screenRay(pixel);
    const auto distance = box ? box->distanceAlong(ray) : std::nullopt;
    return distance ? std::optional(ray.from + ray.direction * *distance) : std::nullopt;
}

const LayoutClasses lookControlClasses{classOf<LookObjectMove>, classOf<ModelDrag>, classOf<targetMoveScript>};

void LookObjectMove::describe(Class<LookObjectMove> c)
{
    c.field<&LookObjectMove::lookObject>();
}

void ModelDrag::on_drag(vec2 delta)
{
    const float yaw = std::fmod(charFrameTR->angles().y + delta.x + 360, 360.f);
    charFrameTR->setAngles({0, yaw, 0});
}

void ModelDrag::describe(Class<ModelDrag> c)
{
    c.field<&ModelDrag::charFrameTR>();
}

void targetMoveScript::ForceMove(vec3 move_dir, vec3 target_pos)
{
    constexpr float push = 0.02f; // seconds
    cur_target_pos = target_pos;
    velocity = move_dir * push;
}

void targetMoveScript::on_update()
{
    constexpr float size = 80;
    const vec3 place = object().worldPosition() + velocity * float(Time::frame);
    object().setWorldPosition(place);
    const vec3 onMap{std::clamp(place.x, 0.f, size), 0, std::clamp(place.z, -size, 0.f)};
    if (onMap.x == place.x && onMap.z == place.z)
        return;
    // Along the diagonal through the target
    const float way = onMap.x != place.x ? onMap.x - cur_target_pos.x : cur_target_pos.z - onMap.z;
    const vec3 edge = cur_target_pos + vec3(way, 0, -way);
    FieldInputManager::Instance()->target_pos = {std::clamp(edge.x, 0.f, size), 0, std::clamp(edge.z, -size, 0.f)};
    const vec3 back = glm::mix(place, cur_target_pos, std::min(1.f, 40 * float(Time::frame)));
    object().setWorldPosition({back.x, 0, back.z});
}

} // namespace quillhaven
