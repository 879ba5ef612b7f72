// Clips: how the parts of a model move over time. They stand in content/clips/, or in a layout in place of a name.
//
//     { "loop": true, "parts": [ {"path": "Body", "scale": [[0, [1, 1, 1]], [0.5, [1, 1.04, 1]], [1, [1, 1, 1]]]} ] }
//
// Positions and angles are added to those that the part has at rest, scales and colours multiply them: so many models
// share a clip. It may also call methods of the model's components: "calls": [[0.5, "EffStart"]].
#pragma once

#include "engine/animation/keys.h"
#include "engine/resources.h"

namespace engine
{

struct ClipPart
{
    std::string path = "."; // from the animator's object
    Keys<vec3> position, angles, scale;
    Keys<Color> color;
    Keys<std::string> sprite;

    static void describe(Class<ClipPart>);
};

struct AnimationClip
{
    static constexpr auto folder = "clips";

    bool loop = false;
    std::vector<ClipPart> parts;
    Keys<std::string> calls;

    float length() const; // the time of the last key

    static void describe(Class<AnimationClip>);
};

using AnimationClipPtr = std::shared_ptr<const AnimationClip>;

struct ClipSlot
{
    std::string name;
    AnimationClipPtr clip;
    std::string flag; // plays while this is set; the first slot without one, while no such flag is

    static void describe(Class<ClipSlot>);
};

// The clips of a kind of model.
struct Controller
{
    static constexpr auto folder = "controllers";

    std::vector<ClipSlot> slots;

    static void describe(Class<Controller>);
};

using ControllerPtr = std::shared_ptr<const Controller>;

} // namespace engine
