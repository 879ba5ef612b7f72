/*
 * Keeps the tree of objects and drives a frame: beginFrame() moves the clocks, swaps in a
 * requested scene and destroys what is due, the hook steps follow, and endFrame() frees the dead.
 * Components wait in unstarted_ until startNew() calls on_start; those with frame hooks stand in
 * called_. Hooks may create or destroy objects while a list is walked, so the lists hold Refs that
 * are checked at their turn, and the loops go by index or over a list set aside.
 */
#include "engine/world.h"

#include "engine/classes.h"
#include "engine/layout.h"
#include "engine/report.h"

namespace engine
{

namespace
{

// After a long stall the missed time is dropped rather than caught up with in one frame.
constexpr double mostPhysicsTime = 0.2;

long worlds = 0;

} // namespace

World::World(std::vector<std::string> sceneNames) : number(++worlds), sceneNames_(std::move(sceneNames))
{
    // Time is static and outlives a world, so a new world has to set it back.
    Time::frame = Time::game = Time::clock = 0;
    Time::scale = 1;
    Time::frames = 0;
}

void World::clear()
{
    closing_ = true;
    // Asks for the last root afresh each time, as a destroy() may take others with it. The loop
    // relies on destroy() taking the root out of roots_.
    while (!roots_.empty())
        roots_.back()->destroy();
    dead_.clear();
}

Object& World::create(std::string name, Ref<Object> parent, bool active)
{
    Object& object = *new Object(std::move(name));
    object.parent_ = parent.get();
    object.activeSelf_ = active;
    object.brothers().emplace_back(&object);
    if (parent)
        object.layer = parent->layer;
    object.poseChanged();
    object.refreshActive();
    // What is made under an ending parent ends at once, yet the caller still gets its reference,
    // good until the dead are freed.
    if (Object::isEnding(parent))
        object.destroy();
    return object;
}

template <class F>
Ref<Object> World::search(const F& fits) const
{
    // Goes depth first, an object before its children; one that is not active hides its whole
    // branch. The lambda is handed to itself because it can't name itself.
    const auto look = [&fits](const auto& objects, const auto& again) -> Ref<Object> {
        for (const auto& object : objects)
        {
            if (!object->active())
                continue;
            if (fits(*object))
                return *object;
            if (const auto below = again(object->children_, again))
                return below;
        }
        return {};
    };
    return look(roots_, look);
}

Ref<Object> World::find(std::string_view name) const
{
    return search([name](const Object& object) { return object.name == name; });
}

Ref<Object> World::findTagged(std::string_view tag) const
{
    return search([tag](const Object& object) { return object.tag == tag; });
}

std::string_view World::activeSceneName() const
{
    return activeScene_ < 0 ? std::string_view() : sceneNames_[size_t(activeScene_)];
}

std::shared_ptr<const SceneLoad> World::loadScene(int index)
{
    if (index < 0 || size_t(index) >= sceneNames_.size())
    {
        report("there is no scene ", index);
        // Ready from the start, so that whoever waits for it is not held up; the present scene
        // stays.
        return std::make_shared<SceneLoad>(SceneLoad{index, true});
    }
    if (!loading_)
        loading_ = std::make_shared<SceneLoad>();
    loading_->scene = index; // the last call decides, and all who wait go on
    return loading_;
}

std::shared_ptr<const SceneLoad> World::loadScene(std::string_view name)
{
    const auto at = std::find(sceneNames_.begin(), sceneNames_.end(), name);
    if (at == sceneNames_.end())
        report("there is no scene named ", name);
    return loadScene(at == sceneNames_.end() ? -1 : int(at - sceneNames_.begin()));
}

void World::swapScene()
{
    // Emptied first, so that a loadScene() during the swap makes a new request for the next frame
    // instead of changing this one.
    const auto load = std::exchange(loading_, nullptr);
    // A survivor below a dying root becomes a root and takes along all that is under it, so the
    // walk goes no deeper there. If A dies, B below it survives and C hangs below B, then B keeps
    // C.
    const auto rescue = [](Object& object, const auto& again) -> void {
        for (const auto& child : object.children())
            if (child && child->survives_)
                child->setParent({});
            else if (child)
                again(*child, again);
    };
    // Listed beforehand, as rescuing and destroying change roots_.
    std::vector<Ref<Object>> old;
    for (const auto& root : roots_)
        if (!root->survives_)
            old.push_back(*root);
    for (const auto& root : old)
    {
        if (root)
            rescue(*root, rescue);
        if (root) // what was rescued may have destroyed it
            root->destroy();
    }
    activeScene_ = load->scene;
    buildScene(sceneNames_[size_t(load->scene)]);
    // Set last, so that whoever waits finds the scene built.
    load->ready = true;
}

void World::beginFrame(double seconds)
{
    ++Time::frames;
    // At a scale of 0.5, 0.02 seconds add 0.01 to the game time and 0.02 to the clock. At 0 the
    // waits in condemned_ stand still as well.
    Time::frame = seconds * Time::scale;
    Time::game += Time::frame;
    Time::clock += seconds;
    if (loading_)
        swapScene();
    // The list is taken out whole, so that a destroy() may add to condemned_ meanwhile. Entries
    // whose time is still to come are put back.
    for (const auto& [time, object] : std::exchange(condemned_, {}))
        if (time > Time::game)
            condemned_.emplace_back(time, object);
        else if (object)
            object->destroy();
}

void World::list(Component& component)
{
    // A component can get in here twice; startNew() passes over it once it has started. For
    // called_, listed_ prevents doubles.
    if (!component.started_)
        unstarted_.push_back(component);
    const Hooks& hooks = component.type().hooks;
    if (!component.listed_ && (hooks.physics || hooks.update || hooks.lateUpdate || hooks.gui))
    {
        component.listed_ = true;
        called_.push_back(component);
    }
}

void World::startNew()
{
    // The size is read anew each time: on_start may list further components, and they start in
    // this same pass. One that doesn't count now drops out and needs list() again.
    for (size_t i = 0; i < unstarted_.size(); ++i)
        if (Component* component = unstarted_[i].get(); component && component->counts_ && !component->started_)
        {
            // Set before the call, so that on_start isn't called a second time.
            component->started_ = true;
            callHook(*component, &Component::on_start, "on_start");
        }
    unstarted_.clear();
}

void World::callEach(bool Hooks::*has, void (Component::*hook)(), const char* name)
{
    // Gives on_start its place before any frame hook. A new component listed during the loop below
    // has not started, so it waits for the next call.
    startNew();
    for (size_t i = 0; i < called_.size(); ++i)
        if (Component* component = called_[i].get();
            component && component->counts_ && component->started_ && component->type().hooks.*has)
            callHook(*component, hook, name);
}

void World::stepPhysics()
{
    startNew(); // also when no step is due: touches come next
    // A frame of 0.05 gives two steps and leaves 0.01 for the next frame; a long stall gives ten
    // at most.
    physicsTime_ = std::min(physicsTime_ + Time::frame, mostPhysicsTime);
    for (; physicsTime_ >= Time::physicsStep; physicsTime_ -= Time::physicsStep)
        callEach(&Hooks::physics, &Component::on_physics, "on_physics");
}

void World::update()
{
    callEach(&Hooks::update, &Component::on_update, "on_update");
}

void World::lateUpdate()
{
    callEach(&Hooks::lateUpdate, &Component::on_late_update, "on_late_update");
}

void World::showGui()
{
    callEach(&Hooks::gui, &Component::on_gui, "on_gui");
}

void World::endFrame()
{
    std::erase_if(called_, [](const Ref<Component>& entry) {
        Component* component = entry.get();
        if (component && component->counts_)
            return false;
        // Lets list() enter it again once it counts.
        if (component)
            component->listed_ = false;
        return true;
    });
    // dead_ is already empty while the old ones are freed, so what they destroy gathers there for
    // the next endFrame().
    std::exchange(dead_, {}); // their ends may destroy others
}

template <class F>
void World::tellAll(const char* hook, const F& tell)
{
    // Gathered before the first call, as a hook may change the tree; a component that is gone by
    // its turn is skipped.
    std::vector<Ref<Component>> all;
    for (const auto& root : roots_)
        for (const auto& component : root->getBelow<Component>(true))
            all.push_back(component);
    for (const auto& component : all)
        if (component && component->created_)
            guarded(component->type().name + "." + hook, [&] { tell(*component); });
}

void World::tellFocus(bool focus)
{
    tellAll("on_focus", [focus](Component& component) { component.on_focus(focus); });
}

void World::tellPause(bool pause)
{
    tellAll("on_pause", [pause](Component& component) { component.on_pause(pause); });
}

void World::tellQuit()
{
    tellAll("on_quit", [](Component& component) { component.on_quit(); });
}

} // namespace engine
