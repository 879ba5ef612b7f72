// Follows a place in a scene that the keys W, A, S and D move; the wheel brings it closer. A screen's camera stands
// still, so the scene moves instead.
#pragma once

#include "core/game.h"
#include "devtools/viewers/held_keys.h"
#include "engine/classes.h"

namespace quillhaven
{

class cs_CameraMove : public Component
{
public:
    float _speed = 10, _smooth = 0.1f;

    void on_start() override;
    void on_update() override;

    static void describe(Class<cs_CameraMove>);

private:
    Ref<Object> _cameraTarget;
    std::string _char; // stands there, if anybody does
    vec3 cameraPos{0}; // where the target is seen
    HeldKeys keys{"wasd"};
};

} // namespace quillhaven
