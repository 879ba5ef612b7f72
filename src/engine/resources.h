// What came with the game, found by its path without extension. Loading makes nothing in the world. A missing one is
// none, and looked up again the next time.
//
//     findLayout("Prefabs/Q_UI_Prefabs/Window")   a template; layout.h also makes objects of it
//     findResource<Controller>("unit")            a record in a file of its own: a controller, a clip, a material
//     findTexture("images/loading_bg")            the picture "loading_bg" of the atlas "images"
//     findSound("Sound/click")
//
// Fonts and atlases go by name: see pictures.h.
#pragma once

#include "engine/canvas.h"
#include "engine/classes.h"
#include "engine/json.h"

namespace engine
{

struct Clip;

TexturePtr findTexture(const std::string& path);
std::shared_ptr<const Clip> findSound(const std::string& path);

// Makes the sounds of which there is no file. It is given the path and may know none for it.
inline std::shared_ptr<const Clip> (*soundMaker)(const std::string& path) = nullptr;

// Templates and pictures are kept for the next time, until this frees what nobody uses. All else goes with its last
// user.
void freeUnusedResources();

// A record that tells the folder of its files.
template <class T>
concept Resource = Described<T> && requires
{
    T::folder;
};

std::optional<Layout> readResource(const std::string& file);

template <Resource T>
std::shared_ptr<const T> makeResource(const Layout& layout, const Place& place)
{
    const auto made = std::make_shared<T>();
    readRecord(layout, made.get(), classOf<T>(), place);
    return made;
}

template <Resource T>
std::shared_ptr<const T> findResource(const std::string& path)
{
    static std::map<std::string, std::weak_ptr<const T>> known;
    const std::string file = T::folder + ('/' + path) + ".json";
    auto found = known[file].lock();
    if (!found)
        if (const auto layout = readResource(file))
            known[file] = found = makeResource<T>(*layout, {.key = file});
    return found;
}

// A layout holds a resource's path, or the record in its place.
template <Resource T>
void read(const Layout& value, std::shared_ptr<const T>& resource, const Place& place)
{
    resource = value.is_string() ? findResource<T>(value.get<std::string>()) : makeResource<T>(value, place);
    if (!resource)
        reportMisfit(place, classOf<T>().name, value);
}
void read(const Layout&, TexturePtr&, const Place&);
void read(const Layout&, std::shared_ptr<const Clip>&, const Place&);

} // namespace engine
