#include "engine/resources.h"

#include "engine/files.h"
#include "engine/json.h"
#include "engine/layout.h"
#include "engine/pictures.h"
#include "engine/sound.h"

namespace engine
{

namespace
{

template <class T>
void readNamed(const Layout& value, T& field, T (*find)(const std::string&), std::string_view expected,
               const Place& place)
{
    field = value.is_string() ? find(value.get<std::string>()) : nullptr;
    if (!field)
        reportMisfit(place, expected, value);
}

} // namespace

TexturePtr findTexture(const std::string& path)
{
    const size_t name = path.rfind('/') + 1;
    const Picture* picture = pictures().find(path.substr(0, std::max(name, size_t(1)) - 1), path.substr(name));
    return picture ? picture->texture : nullptr;
}

std::shared_ptr<const Clip> findSound(const std::string& path)
{
    static std::map<std::string, std::weak_ptr<const Clip>> known;
    auto found = known[path].lock();
    for (const char* extension : {".ogg", ".wav"})
        if (const std::string file = "sounds/" + path + extension; !found && packageFiles().exists(file))
            known[path] = found = Clip::fromFile(*packageFiles().path(file));
    if (!found && soundMaker)
        known[path] = found = soundMaker(path);
    return found;
}

void freeUnusedResources()
{
    freeUnusedLayouts();
    pictures().freeUnused();
}

std::shared_ptr<const void> findResource(const ResourceKind& kind, const std::string& path)
{
    static std::map<std::string, std::weak_ptr<const void>> known;
    const std::string file = kind.folder + ('/' + path) + ".json";
    auto found = known[file].lock();
    if (!found)
        if (const auto text = packageFiles().read(file))
            if (const auto layout = parseOrderedJson(*text, file))
                known[file] = found = makeResource(kind, *layout, {.key = file});
    return found;
}

std::shared_ptr<const void> makeResource(const ResourceKind& kind, const Layout& layout, const Place& place)
{
    const auto made = kind.make();
    readRecord(layout, made.get(), kind.type, place);
    return made;
}

std::shared_ptr<const void> readResource(const ResourceKind& kind, const Layout& value, const Place& place)
{
    const auto resource =
        value.is_string() ? findResource(kind, value.get<std::string>()) : makeResource(kind, value, place);
    if (!resource)
        reportMisfit(place, kind.type.name, value);
    return resource;
}

void read(const Layout& value, TexturePtr& texture, const Place& place)
{
    readNamed(value, texture, findTexture, "the path of a picture", place);
}

void read(const Layout& value, std::shared_ptr<const Clip>& sound, const Place& place)
{
    readNamed(value, sound, findSound, "the path of a sound", place);
}

} // namespace engine
