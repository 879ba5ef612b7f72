// Clips: how the parts of a model move over time. They stand in content/clips/, or in a layout in place of a name.
//
//     { "loop": true, "parts": [ {"path": "Body", "scale": [[0, [1, 1, 1]], [0.5, [1, 1.04, 1]], [1, [1, 1, 1]]]} ] }
//
// Positions and angles are added to those that the part has at rest, scales and colours multiply them: so many models
// share a clip.
#pragma once

#include "engine/animation/keys.h"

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
    bool loop = false;
    std::vector<ClipPart> parts;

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
    std::vector<ClipSlot> slots;

    static void describe(Class<Controller>);
};

using ControllerPtr = std::shared_ptr<const Controller>;

// None when there is no such file. What is in use is read once.
AnimationClipPtr findAnimationClip(const std::string& path);
ControllerPtr findController(const std::string& path);

void read(const Layout&, AnimationClipPtr&, const Place&);
void read(const Layout&, ControllerPtr&, const Place&);

} // namespace engine
