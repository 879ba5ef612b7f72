#include "engine/animation/clip.h"

#include "engine/files.h"
#include "engine/json.h"

namespace engine
{

namespace
{

template <class T>
std::shared_ptr<const T> make(const Layout& layout, const Place& place)
{
    const auto made = std::make_shared<T>();
    readRecord(layout, made.get(), classOf<T>(), place);
    return made;
}

template <class T>
std::shared_ptr<const T> find(const std::string& file)
{
    static std::map<std::string, std::weak_ptr<const T>> known;
    auto found = known[file].lock();
    if (found)
        return found;
    if (const auto text = packageFiles().read(file))
        if (const auto layout = parseOrderedJson(*text, file))
            found = make<T>(*layout, {.key = file});
    known[file] = found;
    return found;
}

template <class T>
float lastTime(const Keys<T>& keys)
{
    return keys.empty() ? 0 : keys.back().time;
}

} // namespace

AnimationClipPtr findAnimationClip(const std::string& path)
{
    return find<AnimationClip>("clips/" + path + ".json");
}

ControllerPtr findController(const std::string& path)
{
    return find<Controller>("controllers/" + path + ".json");
}

void read(const Layout& value, AnimationClipPtr& clip, const Place& place)
{
    clip = value.is_string() ? findAnimationClip(value.get<std::string>()) : make<AnimationClip>(value, place);
    if (!clip)
        reportMisfit(place, "the name of a clip", value);
}

void read(const Layout& value, ControllerPtr& controller, const Place& place)
{
    controller = value.is_string() ? findController(value.get<std::string>()) : make<Controller>(value, place);
    if (!controller)
        reportMisfit(place, "the name of a controller", value);
}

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
