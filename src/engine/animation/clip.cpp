/*
 * Names the fields of clips, slots and controllers for layouts, and finds a clip's length, at
 * which a loop starts over and other clips end.
 */
#include "engine/animation/clip.h"
#include "engine/json.h"

namespace engine
{

namespace
{

template <class T>
float lastTime(const Keys<T>& keys)
{
    // The last key is taken for the latest, so keys must stand in order of time.
    return keys.empty() ? 0 : keys.back().time;
}

} // namespace

float AnimationClip::length() const
{
    float length = 0;
    // Calls don't lengthen a clip.
    for (const ClipPart& part : parts)
        length = std::max({length, lastTime(part.position), lastTime(part.angles), lastTime(part.scale),
                           lastTime(part.color), lastTime(part.sprite)});
    return length;
}

void ClipPart::describe(Class<ClipPart> c)
{
    c.fields<&ClipPart::path, &ClipPart::position, &ClipPart::angles, &ClipPart::scale, &ClipPart::color,
             &ClipPart::sprite>();
}

void AnimationClip::describe(Class<AnimationClip> c)
{
    c.fields<&AnimationClip::loop, &AnimationClip::parts, &AnimationClip::calls>();
}

void ClipSlot::describe(Class<ClipSlot> c)
{
    c.fields<&ClipSlot::name, &ClipSlot::clip, &ClipSlot::flag>();
}

void Controller::describe(Class<Controller> c)
{
    c.field<&Controller::slots>();
}

} // namespace engine
