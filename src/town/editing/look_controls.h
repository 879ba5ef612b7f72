// How the player looks around in scenes and previews that have no edit mode: the town itself has FieldInputManager.
#pragma once

#include "core/game.h"
#include "engine/classes.h"
#include "engine/ui/touch_events.h"

namespace quillhaven
{

// A finger drags the ground, which is this object's hit box, and with it what the camera looks at.
class LookObjectMove : public Component
{
public:
    Ref<Object> lookObject;

    void SetLookObjectRotate(float yaw) { lookObject->setWorldAngles({0, yaw, 0}); }

    void on_update() override;

    static void describe(Class<LookObjectMove>);

private:
    std::optional<vec3> GroundUnder(vec2 pixel) const;

    std::optional<vec3> held; // the ground under the finger when it came down
};

// A finger turns a character.
class ModelDrag : public Touchable
{
public:
    Ref<Object> charFrameTR;

    void on_drag(vec2 delta) override;

    static void describe(Class<ModelDrag>);
};

// Drifts over the map and, where it leaves it, calls the camera to the edge.
class targetMoveScript : public Component
{
public:
    void ForceMove(vec3 move_dir, vec3 target_pos);
    void ClearForce() { velocity = vec3(0); }

    void on_start() override { ForceMove({10, 0, 0}, cur_target_pos); }
    void on_update() override;

private:
    vec3 cur_target_pos{0}, velocity{0};
};

} // namespace quillhaven
