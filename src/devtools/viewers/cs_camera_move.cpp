/*
 * Moves _cameraTarget by the held keys and shifts its own object after it, by a share of the gap
 * to cameraPos in each frame. on_start has to note cameraPos before the target moves, as it is the
 * place the target is brought back to.
 */
#include "devtools/viewers/cs_camera_move.h"

#include <algorithm>

#include "engine/input.h"
#include "engine/world.h"
#include "heroes/character_models.h"

namespace quillhaven
{

const LayoutClasses cameraMoveClass{classOf<cs_CameraMove>};

void cs_CameraMove::describe(Class<cs_CameraMove> c)
{
    using T = cs_CameraMove;
    c.fields<&T::_speed, &T::_smooth, &T::_cameraTarget, &T::_char>();
}

void cs_CameraMove::on_start()
{
    cameraPos = _cameraTarget->worldPosition();
    if (const auto made = _char.empty() ? nullptr : instantiate(GetCharacterPrefabByModelName(_char), _cameraTarget))
        made->setLayers(object().layer);
}

void cs_CameraMove::on_update()
{
    constexpr float distance = 10; // of the camera, which a scene doesn't have
    const float way = _speed * float(Time::frame);
    keys.Follow();
    // Opposite keys cancel out: with A and D both held, x is 1 - 1 = 0.
    const vec3 step(float(keys.IsHeld('d') - keys.IsHeld('a')), 0, float(keys.IsHeld('w') - keys.IsHeld('s')));
    _cameraTarget->setPosition(_cameraTarget->position() + step * way);
    const vec3 left = cameraPos - _cameraTarget->worldPosition();
    // A gap of 10 with _smooth at 0.1 gives a shift of 1 in this frame. The clamp keeps a larger
    // _smooth from overshooting.
    object().setWorldPosition(object().worldPosition() + left * std::clamp(_smooth, 0.f, 1.f));
    // Only the wheel's direction counts. With _speed 10 and a frame of 0.02 s, way is 0.2 and the
    // factor 1.2 or 1 / 1.2, so a turn back undoes a turn.
    if (const float wheel = input().wheel(); wheel != 0)
        object().setScale(object().scale() *
                          (wheel < 0 ? 1 + _speed * way / distance : 1 / (1 + _speed * way / distance)));
}

} // namespace quillhaven
