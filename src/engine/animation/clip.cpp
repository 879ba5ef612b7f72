#include "engine/animation/clip.h"

#include "engine/files.h"
#include "engine/json.h"

namespace engine
{

namespace
{

std::map<std::string, std::weak_ptr<const AnimationClip>> found;

template <class T>
float lastTime(const Keys<T>& keys)
{
    return keys.empty() ? 0 : keys.back().time;
}

std::optional<Layout> readContent(const std::string& file)
{
    const auto text = packageFiles().read(file);
    return text ? parseOrderedJson(*text, file) : std::nullopt;
}

AnimationClipPtr makeClip(const Layout& layout, const Place& place)
{
    const auto clip = std::make_shared<AnimationClip>();
    readRecord(layout, clip.get(), classOf<AnimationClip>(), place);
    for (const ClipPart& part : clip->parts)
        clip->length = std::max({clip->length, lastTime(part.position), lastTime(part.angles), lastTime(part.scale),
                                 lastTime(part.color), lastTime(part.sprite)});
    return clip;
}

} // namespace

AnimationClipPtr findAnimationClip(const std::string& path)
{
    if (const auto known = found[path].lock())
        return known;
    const std::string file = "clips/" + path + ".json";
    const auto layout = readContent(file);
    const AnimationClipPtr clip = layout ? makeClip(*layout, {.key = file}) : nullptr;
    found[path] = clip;
    return clip;
}

std::optional<Controller> findController(const std::string& path)
{
    const std::string file = "controllers/" + path + ".json";
    const auto layout = readContent(file);
    if (!layout)
        return {};
    Controller controller;
    readRecord(*layout, &controller, classOf<Controller>(), {.key = file});
    return controller;
}

void read(const Layout& value, AnimationClipPtr& clip, const Place& place)
{
    clip = value.is_string() ? findAnimationClip(value.get<std::string>()) : makeClip(value, place);
    if (!clip)
        reportMisfit(place, "the name of a clip", value);
}

void read(const Layout& value, Controller& controller, const Place& place)
{
    if (!value.is_string())
        return readRecord(value, &controller, classOf<Controller>(), place);
    if (auto found = findController(value.get<std::string>()))
        controller = std::move(*found);
    else
        reportMisfit(place, "the name of a controller", value);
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
