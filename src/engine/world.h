// The objects that exist, the scenes that they come from, and the order in which a frame calls them.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object.h"

namespace engine
{

// Seconds. Set by the frame loop; the game reads it.
struct Time
{
    static constexpr double physicsStep = 0.02;

    inline static double frame = 0; // length of this frame in game time: 0 while the game stands still
    inline static double game = 0;  // game time since the start
    inline static double clock = 0; // real time since the start
    inline static double scale = 1;
    inline static long frames = 0;
};

struct SceneLoad
{
    int scene = -1;
    bool ready = false;

    bool done() const { return ready; }
};

struct Hooks;

class World
{
public:
    explicit World(std::vector<std::string> sceneNames);
    World(const World&) = delete;

    const long number; // of the game's runs in this process, from 1

    Object& create(std::string name, Ref<Object> parent = {}, bool active = true);
    void clear(); // destroys everything

    // The first live component of a class, hidden ones, too.
    template <class T>
    Ref<T> first() const
    {
        return firstOf<T>(roots_);
    }
    Ref<Object> find(std::string_view name) const; // active ones only, as by tag
    Ref<Object> findTagged(std::string_view tag) const;
    const std::vector<std::unique_ptr<Object>>& roots() const { return roots_; }

    // Scenes. The new one is swapped in at the start of a frame; what is not marked to survive dies then.
    int activeScene() const { return activeScene_; }
    std::string_view activeSceneName() const;
    std::shared_ptr<const SceneLoad> loadScene(int index);
    std::shared_ptr<const SceneLoad> loadScene(std::string_view name);

    // One frame in steps; the runtime calls them in order.
    void beginFrame(double seconds);
    void stepPhysics();
    void update();
    void lateUpdate();
    void showGui();
    void endFrame(); // frees what was destroyed

    void tellFocus(bool);
    void tellPause(bool);
    void tellQuit();

private:
    friend Object;
    friend Component;

    template <class T>
    static Ref<T> firstOf(const std::vector<std::unique_ptr<Object>>&);
    void swapScene();
    void list(Component&);
    void startNew();
    void callEach(bool Hooks::*has, void (Component::*hook)(), const char* name);
    template <class F>
    void tellAll(const char* hook, const F& tell);
    template <class F>
    Ref<Object> search(const F& fits) const;

    std::vector<std::string> sceneNames_;
    int activeScene_ = -1;
    std::shared_ptr<SceneLoad> loading_;

    std::vector<std::unique_ptr<Object>> roots_;
    std::vector<std::unique_ptr<Object>> dead_;
    std::vector<std::pair<double, Ref<Object>>> condemned_;
    std::vector<Ref<Component>> unstarted_;
    std::vector<Ref<Component>> called_; // those with a frame hook
    double physicsTime_ = 0;
    bool closing_ = false; // what is made now never wakes
};

World& world();

template <class T>
Ref<T> World::firstOf(const std::vector<std::unique_ptr<Object>>& objects)
{
    for (const auto& object : objects)
    {
        const auto own = object->get<T>();
        if (const auto found = own ? own : firstOf<T>(object->children_))
            return found;
    }
    return {};
}

} // namespace engine
