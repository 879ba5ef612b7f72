#include "engine/animation/clip.h"
#include "engine/json.h"

namespace engine
{

namespace
{

template <class T>
float lastTime(const Keys<T>& keys)
{
    return keys.empty() ? 0 : keys.back().time;
}

} // namespace

float AnimationClip::length() const
{
    float length = 0;
    for (const ClipPart& part : parts)
        length = std::max({length, lastTime(part.position), lastTime(part.angles), lastTime(part.scale),
                           lastTime(part.color), lastTime(part.sprite)});
    return length;
}

void ClipPart::describe(Class<ClipPart> c)
{
    c.field("path", &ClipPart::path).field("position", &ClipPart::position).field("angles", &ClipPart::angles);
    c.field("scale", &ClipPart::scale).field("color", &ClipPart::color).field("sprite", &ClipPart::sprite);
}

void AnimationClip::describe(Class<AnimationClip> c)
{
    c.field("loop", &AnimationClip::loop).field("parts", &AnimationClip::parts);
    c.field("calls", &AnimationClip::calls);
}

void ClipSlot::describe(Class<ClipSlot> c)
{
    c.field("name", &ClipSlot::name).field("clip", &ClipSlot::clip).field("flag", &ClipSlot::flag);
}

void Controller::describe(Class<Controller> c)
{
    c.field("slots", &Controller::slots);
}

} // namespace engine
