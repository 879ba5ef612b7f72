// The game's world is a tree of objects. An object has a name, a place and components; what it does is what its
// components do.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include <glm/glm.hpp>

#include "engine/ref.h"
#include "engine/sequence.h"
#include "engine/vectors.h"

namespace engine
{

class Object;
class World;
struct ClassInfo;
template <class T>
const ClassInfo& classOf();

// What a method called by name can take.
using Argument = std::variant<std::monostate, int, bool, std::string, Ref<Object>>;

// The hooks are called by the engine only, in this order of life:
//   on_create   once, when the object is first active: inside `add` or the making of a template
//   on_shown    whenever the component begins to count: its object active, itself enabled
//   on_start    once, before the first frame in which it counts
//   on_physics, on_update, on_late_update, on_gui   each step or frame in which it counts
//   on_hidden   whenever it ceases to count
//   on_destroy  once, if it was created
class Component : public Living
{
public:
    ~Component() override;

    virtual void on_create() {}
    virtual void on_start() {}
    virtual void on_shown() {}
    virtual void on_hidden() {}
    virtual void on_destroy() {}

    virtual void on_physics() {}     // every 0.02 s of game time
    virtual void on_update() {}      // every frame
    virtual void on_late_update() {} // after the sequences: what follows something else
    virtual void on_gui() {}         // every frame: what is drawn at once, see gui.h

    virtual void on_focus(bool) {} // false while the game is minimised or hidden
    virtual void on_pause(bool) {} // the other way round
    virtual void on_quit() {}

    Object& object() const { return *object_; }
    const ClassInfo& type() const { return *class_; }
    bool enabled() const { return enabled_; }
    virtual void setEnabled(bool);
    bool counts() const { return counts_; } // active in the hierarchy, and enabled

    Running start(Sequence);
    void restart(Running& slot, Sequence); // stops the slot's former run first
    Running later(double seconds, std::function<void()>);
    void stopSequences();

private:
    friend Object;
    friend Sequences;
    friend World;

    Object* object_ = nullptr;
    const ClassInfo* class_ = nullptr;
    std::vector<Running> sequences_;
    bool enabled_ = true, created_ = false, started_ = false, counts_ = false;
    bool listed_ = false; // the world calls its frame hooks
};

// Calls a hook; what escapes it is reported with its class, name and place and ends only this call.
void callHook(Component&, void (Component::*hook)(), const char* name);

class Object final : public Living
{
public:
    std::string name;
    std::string tag;
    int layer = 0; // see layers.h

    // The tree. Children are in drawing order where nothing else decides.
    Ref<Object> parent() const { return parent_; }
    Object& root();
    size_t childCount() const { return children_.size(); }
    Ref<Object> child(size_t index) const;
    Ref<Object> child(std::string_view path) const; // "Gold/Sprite"; hidden ones, too
    Ref<Object> childStartingWith(std::string_view start) const;
    std::vector<Ref<Object>> children() const; // a copy: the tree may change while you walk
    const std::vector<std::unique_ptr<Object>>& ownedChildren() const { return children_; } // it may not
    size_t index() const;                                                                   // among its brothers
    void setIndex(size_t);
    void setParent(Ref<Object> parent, bool keepWorldPose = true);
    void setLayers(int); // with all below

    // The pose, relative to the parent. Angles in degrees, turning about z, then x, then y. A negative x scale mirrors.
    // The position counts from the parent's own, unless `setOrigin` moved its start: to an edge of the screen, say.
    vec3 position() const { return position_; }
    vec3 angles() const { return angles_; }
    vec3 scale() const { return scale_; }
    void setPosition(vec3);
    void setOrigin(vec3);
    void setAngles(vec3);
    void setScale(vec3);
    vec3 worldPosition() const { return vec3(worldMatrix()[3]); }
    vec3 worldAngles() const;
    void setWorldPosition(vec3);
    void setWorldAngles(vec3);
    glm::mat4 localMatrix() const; // to the parent's units
    const glm::mat4& worldMatrix() const;
    vec3 toWorld(vec3 local) const { return vec3(worldMatrix() * glm::vec4(local, 1)); }
    vec3 toLocal(vec3 world) const { return vec3(glm::inverse(worldMatrix()) * glm::vec4(world, 1)); }

    bool activeSelf() const { return activeSelf_; }
    bool active() const { return active_; } // and everything above it
    void setActive(bool);

    template <class T>
    T& add()
    {
        static_assert(std::is_default_constructible_v<T>);
        return static_cast<T&>(add(classOf<T>()));
    }
    Component& add(const ClassInfo&);
    template <class T>
    Ref<T> get() const; // also classes derived from T
    template <class T>
    Ref<T> getAbove() const; // here or the nearest above
    template <class T>
    std::vector<Ref<T>> getBelow(bool hiddenToo = false) const; // here first, then parents before children
    const std::vector<std::unique_ptr<Component>>& components() const { return components_; }

    // Calls the named method of every component here that has it. False when none took it.
    bool call(std::string_view method, const Argument& = {});

    // From the call on, handles, searches and walks no longer see it; the memory goes at the end of the frame. What is
    // then still put below it is destroyed, too.
    void destroy();
    void destroyAfter(double seconds);
    void destroyChildren();
    void survive(); // scene changes

private:
    friend Component;
    friend World;

    explicit Object(std::string name) : name(std::move(name)) {}

    std::vector<std::unique_ptr<Object>>& brothers() const;
    std::unique_ptr<Object> detach();
    // Being destroyed, or already gone.
    static bool isEnding(const Ref<Object>& object) { return object.gone() || (object && object->ending_); }
    void refreshActive();
    void updateActive(std::vector<Ref<Object>>& changed);
    void refresh(Component&);
    void poseChanged();
    void end();

    Object* parent_ = nullptr;
    std::vector<std::unique_ptr<Object>> children_;
    std::vector<std::unique_ptr<Component>> components_;
    vec3 position_{0}, origin_{0}, angles_{0}, scale_{1};
    mutable glm::mat4 worldMatrix_{1};
    mutable bool stale_ = false; // then all below are stale, too
    bool activeSelf_ = true, active_ = false, survives_ = false, ending_ = false;
};

template <class T>
Ref<T> Object::get() const
{
    for (const auto& component : components_)
        if (auto* found = dynamic_cast<T*>(component.get()); found && found->lives())
            return found;
    return {};
}

template <class T>
Ref<T> Object::getAbove() const
{
    for (const Object* at = this; at; at = at->parent_)
        if (auto found = at->get<T>())
            return found;
    return {};
}

template <class T>
std::vector<Ref<T>> Object::getBelow(bool hiddenToo) const
{
    std::vector<Ref<T>> all;
    const auto collect = [&](const Object& at, const auto& again) -> void {
        if (!hiddenToo && !at.active_)
            return;
        for (const auto& component : at.components_)
            if (auto* found = dynamic_cast<T*>(component.get()); found && found->lives())
                all.push_back(found);
        for (const auto& child : at.children_)
            again(*child, again);
    };
    collect(*this, collect);
    return all;
}

} // namespace engine
