/*
 * Keeps the tree of objects and turns changes of it into hook calls. A parent owns its children
 * and the world owns the objects without one; a move hands an object from one list to the other.
 * Activity is worked out from the top down by updateActive, after which refresh tells each
 * component what that means for it. World matrices are cached: a change only marks them stale, and
 * the next read makes them anew. Destroying runs the last hooks first and then leaves the memory
 * to the world.
 */
#include "engine/object.h"

#include <cmath>

#include <glm/gtc/matrix_transform.hpp>

#include "engine/classes.h"
#include "engine/object_path.h"
#include "engine/report.h"
#include "engine/world.h"

namespace engine
{

namespace
{

glm::mat4 rotation(vec3 degrees)
{
    glm::mat4 turn(1);
    if (degrees.y != 0)
        turn = glm::rotate(turn, glm::radians(degrees.y), vec3(0, 1, 0));
    if (degrees.x != 0)
        turn = glm::rotate(turn, glm::radians(degrees.x), vec3(1, 0, 0));
    if (degrees.z != 0)
        turn = glm::rotate(turn, glm::radians(degrees.z), vec3(0, 0, 1));
    return turn;
}

struct Pose
{
    vec3 position, angles, scale;
};

// Takes a matrix apart into a pose; a mirrored one gets a negative x scale.
Pose poseOf(const glm::mat4& matrix)
{
    vec3 axes[3] = {vec3(matrix[0]), vec3(matrix[1]), vec3(matrix[2])};
    vec3 scale(glm::length(axes[0]), glm::length(axes[1]), glm::length(axes[2]));
    // The matrix doesn't tell which axis was mirrored, so x stands for any: a scale of (1, -1, 1)
    // comes back as (-1, 1, 1) with 180 degrees about z, which is the same matrix.
    if (glm::determinant(glm::mat3(matrix)) < 0)
        scale.x = -scale.x;
    // A scale of zero leaves no direction to divide out, so the plain axis stands in.
    for (int i = 0; i < 3; ++i)
        axes[i] = scale[i] != 0 ? axes[i] / scale[i] : vec3(i == 0, i == 1, i == 2);
    // Undoes the order of rotation(), y * x * z: there the third axis is (sin y cos x, -sin x, cos
    // y cos x), and the first two have sin z cos x and cos z cos x as their y. The clamp keeps a
    // rounding error beyond 1 from making asin return NaN.
    const vec3 radians(std::asin(std::clamp(-axes[2].y, -1.f, 1.f)), std::atan2(axes[2].x, axes[2].z),
                       std::atan2(axes[0].y, axes[1].y));
    vec3 angles = glm::degrees(radians);
    for (int i = 0; i < 3; ++i)
        if (angles[i] < 0)
            angles[i] += 360;
    return {vec3(matrix[3]), angles, scale};
}

// Whether the method takes the argument, also when it then fails.
bool callMethod(Component& component, const Method& method, const Argument& argument)
{
    // Stays true when the method throws, since the assignment is then never reached.
    bool taken = true;
    guarded(component.type().name + "." + method.name, [&] { taken = callMethod(component, method.method, argument); });
    return taken;
}

} // namespace

std::string pathOf(const Object& object)
{
    const auto parent = object.parent();
    return parent ? pathOf(*parent) + "/" + object.name : object.name;
}

void callHook(Component& component, void (Component::*hook)(), const char* name)
try
{
    (component.*hook)();
}
catch (const std::exception& error)
{
    report(component.type().name, ".", name, " on ", pathOf(component.object()), ": ", error.what());
}

Component::~Component()
{
    stopSequences();
}

void Component::setEnabled(bool enabled)
{
    enabled_ = enabled;
    if (lives())
        object_->refresh(*this);
}

Running Component::start(Sequence sequence)
{
    return sequences().start(std::move(sequence), *this);
}

void Component::restart(Running& slot, Sequence sequence)
{
    slot.stop();
    slot = start(std::move(sequence));
}

Running Component::later(double delay, std::function<void()> call)
{
    // The delay and the call are parameters, not captures: parameters live on in the coroutine's
    // frame, while captures would go with the lambda when later() returns.
    const auto wait = [](double delay, std::function<void()> call) -> Sequence {
        co_await seconds(delay);
        call();
    };
    return start(wait(delay, std::move(call)));
}

void Component::stopSequences()
{
    // Counts on stop() to take the run out of sequences_; otherwise this would not end.
    while (!sequences_.empty())
        sequences().stop(sequences_.back());
}

Object& Object::root()
{
    return parent_ ? parent_->root() : *this;
}

Ref<Object> Object::child(size_t index) const
{
    return index < children_.size() ? children_[index].get() : nullptr;
}

Ref<Object> Object::child(std::string_view path) const
{
    const size_t slash = path.find('/');
    for (const auto& child : children_)
        if (child->name == path.substr(0, slash))
        {
            if (slash == path.npos)
                return *child;
            // Goes on to the next child of that name when the rest isn't found here: of two called
            // "Gold", the second may be the one with a "Sprite".
            if (const auto found = child->child(path.substr(slash + 1)))
                return found;
        }
    return {};
}

Ref<Object> Object::childStartingWith(std::string_view start) const
{
    for (const auto& child : children_)
        if (child->name.starts_with(start))
            return *child;
    return {};
}

std::vector<Ref<Object>> Object::children() const
{
    std::vector<Ref<Object>> all;
    all.reserve(children_.size());
    for (const auto& child : children_)
        all.push_back(*child);
    return all;
}

std::vector<std::unique_ptr<Object>>& Object::brothers() const
{
    return parent_ ? parent_->children_ : world().roots_;
}

// The number of brothers when this is no longer among them, as after destroy().
size_t Object::index() const
{
    const auto& all = brothers();
    const auto isThis = [this](const auto& one) { return one.get() == this; };
    return size_t(std::find_if(all.begin(), all.end(), isThis) - all.begin());
}

void Object::setIndex(size_t index)
{
    if (!lives())
        return;
    auto& all = brothers();
    auto self = detach();
    // The index counts without the object itself: moving A to 2 in A, B, C gives B, C, A. One too
    // large means the end.
    all.insert(all.begin() + ptrdiff_t(std::min(index, all.size())), std::move(self));
}

// Hands over the ownership and leaves parent_ as it is. The object must still be in its brothers'
// list.
std::unique_ptr<Object> Object::detach()
{
    auto& all = brothers();
    const auto at = all.begin() + ptrdiff_t(index());
    auto self = std::move(*at);
    all.erase(at);
    return self;
}

void Object::setParent(Ref<Object> parent, bool keepWorldPose)
{
    if (ending_ || parent == Ref<Object>(parent_))
        return;
    if (isEnding(parent))
        return destroy();
    // A circle would cut the branch off from the world and send root() and worldMatrix() round
    // without end.
    for (Object* above = parent.get(); above; above = above->parent_)
        if (above == this)
            return report(name, " can't move below itself, to ", above->name);

    // Read before parent_ changes, as it depends on it.
    const glm::mat4 world = worldMatrix();
    auto self = detach();
    parent_ = parent.get();
    brothers().push_back(std::move(self));
    if (keepWorldPose)
    {
        // World x 10 below an unturned, unscaled parent at x 4 gives 6; with an origin of 1, the
        // position becomes 5.
        const Pose pose = poseOf(parent_ ? glm::inverse(parent_->worldMatrix()) * world : world);
        position_ = pose.position - origin_;
        angles_ = pose.angles;
        scale_ = pose.scale;
    }
    poseChanged();
    refreshActive();
}

void Object::setLayers(int all)
{
    layer = all;
    for (const auto& child : children_)
        child->setLayers(all);
}

void Object::poseChanged()
{
    // Below a stale object all are stale already, so moving it repeatedly between two reads walks
    // the tree once.
    if (stale_)
        return;
    stale_ = true;
    for (const auto& child : children_)
        child->poseChanged();
}

void Object::setPosition(vec3 position)
{
    position_ = position;
    poseChanged();
}

void Object::setOrigin(vec3 origin)
{
    origin_ = origin;
    poseChanged();
}

void Object::setAngles(vec3 angles)
{
    angles_ = angles;
    poseChanged();
}

void Object::setScale(vec3 scale)
{
    scale_ = scale;
    poseChanged();
}

glm::mat4 Object::localMatrix() const
{
    glm::mat4 local = angles_ == vec3(0) ? glm::mat4(1) : rotation(angles_);
    // Scales the columns, so a point is scaled first, then turned, then moved: with x scale 2 and
    // 90 degrees about z, (1, 0, 0) goes to (0, 2, 0) from the object's place.
    for (int axis = 0; axis < 3; ++axis)
        local[axis] *= scale_[axis];
    local[3] = glm::vec4(origin_ + position_, 1);
    return local;
}

const glm::mat4& Object::worldMatrix() const
{
    if (stale_)
    {
        // Reading the parent's matrix freshens everything above first. So a fresh object never has
        // a stale one above it, which poseChanged relies on.
        worldMatrix_ = parent_ ? parent_->worldMatrix() * localMatrix() : localMatrix();
        stale_ = false;
    }
    return worldMatrix_;
}

vec3 Object::worldAngles() const
{
    return poseOf(worldMatrix()).angles;
}

void Object::setWorldPosition(vec3 position)
{
    setPosition((parent_ ? parent_->toLocal(position) : position) - origin_);
}

void Object::setWorldAngles(vec3 angles)
{
    // Takes the parent's turn off the wanted one: 90 degrees about y below a parent at 30 gives
    // 60.
    setAngles(parent_ ? poseOf(glm::inverse(rotation(parent_->worldAngles())) * rotation(angles)).angles : angles);
}

void Object::setActive(bool active)
{
    activeSelf_ = active;
    refreshActive();
}

// The whole tree is shown or hidden before the first hook hears of it, so that hooks find one another's objects. A hook
// may hide an object again, add components or change the tree: each step looks at the state of its moment.
void Object::refreshActive()
{
    // Handles, not pointers, as a hook may destroy objects further down the list. The loops go by
    // index because a hook may add components and so move the vector's storage.
    std::vector<Ref<Object>> changed;
    updateActive(changed);
    for (const auto& object : changed)
        for (size_t i = 0; object && !object->active_ && i < object->components_.size(); ++i)
            object->components_[i]->stopSequences();
    for (const auto& object : changed)
        for (size_t i = 0; object && i < object->components_.size(); ++i)
            object->refresh(*object->components_[i]);
}

void Object::updateActive(std::vector<Ref<Object>>& changed)
{
    const bool active = activeSelf_ && !ending_ && (parent_ ? parent_->active_ : !world().closing_);
    // An object that stays as it was ends the walk, since those below depend only on it and on
    // their own flags. Parents enter the list before their children, and hear of the change in
    // that order.
    if (active == active_)
        return;
    active_ = active;
    changed.push_back(*this);
    for (const auto& child : children_)
        child->updateActive(changed);
}

void Object::refresh(Component& component)
{
    if (active_ && !component.created_)
    {
        // Set before the call, so that a hook which leads back here doesn't run on_create again.
        component.created_ = true;
        callHook(component, &Component::on_create, "on_create");
    }
    // Worked out after on_create, which may have disabled the component or hidden or destroyed the
    // object.
    const bool counts = active_ && component.enabled_ && component.lives();
    if (counts == component.counts_)
        return;
    // Also set before its hook: an on_shown that hides its own object gets on_hidden at once,
    // within that call.
    component.counts_ = counts;
    if (counts)
        world().list(component);
    callHook(component, counts ? &Component::on_shown : &Component::on_hidden, counts ? "on_shown" : "on_hidden");
}

Component& Object::add(const ClassInfo& type)
{
    Component& component = *components_.emplace_back(type.make());
    // Set only after the constructor has run, so a constructor can't use object() or type(). On an
    // active object on_create runs before add() returns, too early for fields that the caller sets
    // afterwards.
    component.object_ = this;
    component.class_ = &type;
    if (!lives())
        component.expire();
    refresh(component);
    return component;
}

bool Object::call(std::string_view method, const Argument& argument)
{
    bool taken = false;
    // Stops once a called method has destroyed the object; until then, every component with the
    // method is called, even after one took it.
    for (size_t i = 0; i < components_.size() && lives(); ++i)
        for (const Method& candidate : components_[i]->type().methods)
            if (candidate.name == method)
                taken |= callMethod(*components_[i], candidate, argument);
    return taken;
}

void Object::destroy()
{
    if (ending_)
        return;
    // Before detach(), so that the hooks still find the object in its place in the tree.
    end();
    world().dead_.push_back(detach());
}

void Object::destroyChildren()
{
    for (const auto& child : children())
        child->destroy();
}

void Object::end()
{
    // Comes first: updateActive reads it to hide the tree, and it keeps hooks from moving this
    // object or destroying it a second time.
    ending_ = true;
    refreshActive();
    for (size_t i = 0; i < components_.size(); ++i)
    {
        Component& component = *components_[i];
        component.stopSequences(); // some may be left while the tree is being hidden
        refresh(component);        // as it may not have heard of that yet
        // Only a component that had its on_create gets on_destroy, and only once.
        if (std::exchange(component.created_, false))
            callHook(component, &Component::on_destroy, "on_destroy");
    }
    for (const auto& child : children())
        if (child && child->parent_ == this) // a hook may have saved it
            child->end();
    // Last, so that handles to this object and its components still work in the on_destroy of
    // everything below.
    for (const auto& component : components_)
        component->expire();
    expire();
}

void Object::destroyAfter(double seconds)
{
    // Only notes the moment, in game time.
    world().condemned_.emplace_back(Time::game + seconds, *this);
}

void Object::survive()
{
    survives_ = true;
}

} // namespace engine
