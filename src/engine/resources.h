// What came with the game, found by its path without extension. Loading makes nothing in the world. A missing one is
// none.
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

// What is the same for all kinds of them. Whatever comes is of the type.
struct ResourceKind
{
    const char* folder;
    const ClassInfo& type;
    std::shared_ptr<void> (*make)();
};
std::shared_ptr<const void> findResource(const ResourceKind&, const std::string& path);
std::shared_ptr<const void> makeResource(const ResourceKind&, const Layout&, const Place&);
std::shared_ptr<const void> readResource(const ResourceKind&, const Layout&, const Place&);

template <Resource T>
ResourceKind resourceKind()
{
    return {T::folder, classOf<T>(), []() -> std::shared_ptr<void> { return std::make_shared<T>(); }};
}

template <Resource T>
std::shared_ptr<const T> makeResource(const Layout& layout, const Place& place)
{
    return std::static_pointer_cast<const T>(makeResource(resourceKind<T>(), layout, place));
}

template <Resource T>
std::shared_ptr<const T> findResource(const std::string& path)
{
    return std::static_pointer_cast<const T>(findResource(resourceKind<T>(), path));
}

// A layout holds a resource's path, or the record in its place.
template <Resource T>
void read(const Layout& value, std::shared_ptr<const T>& resource, const Place& place)
{
    resource = std::static_pointer_cast<const T>(readResource(resourceKind<T>(), value, place));
}
void read(const Layout&, TexturePtr&, const Place&);
void read(const Layout&, std::shared_ptr<const Clip>&, const Place&);

} // namespace engine
