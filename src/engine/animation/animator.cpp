/*
 * Blends the clips of a controller onto the parts of a model. play and the flags choose a slot,
 * goOver notes where the parts stand, and move then advances time_ and faded_ frame by frame,
 * while pose writes the mix of old and new values to the objects. A channel remembers its rest
 * value from the moment a clip first takes hold of it until it is fully back there. Channels point
 * into the keys of clip_, so they must be turned to other keys before that clip is let go.
 */
#include "engine/animation/animator.h"

#include <cmath>

#include "engine/json.h"
#include "engine/ui/widget.h"
#include "engine/world.h"

namespace engine
{

namespace
{

const ClipPart resting;

float fadeTimeTo(const AnimationClip& clip, float speed)
{
    constexpr float usual = 0.3f, share = 0.25f;
    const bool ends = !clip.loop && clip.length() > 0;
    // At a speed of 1, a clip of 0.8 s that ends gets 0.2 s, and one of 2 s the usual 0.3 s. A
    // length of 0 gets the usual time as well, since move divides by the result.
    return ends ? std::min(usual, share * clip.length() / speed) : usual;
}

// One value of a part. `Keys` of no length lead it back to rest.
template <class T>
struct Channel
{
    const Keys<T>* keys = nullptr; // none: no clip moves it
    T rest{}, before{};            // where it was when the clip began

    void goOver(const Keys<T>& next, const T& present)
    {
        if (!keys && next.empty())
            return;
        // Between two clips the present value is not the one at rest, so it is taken over only
        // while nothing moves the channel.
        if (!keys)
            rest = present;
        keys = &next;
        before = present;
    }

    template <class Combine, class Set>
    void move(float time, float faded, const Combine& combine, const Set& set)
    {
        if (!keys)
            return;
        set(blend(before, keys->empty() ? rest : combine(rest, valueAt(*keys, time)), faded));
        // Back at rest the channel lets go; letRest can then drop the part once its other channels
        // have done the same.
        if (keys->empty() && faded == 1)
            keys = nullptr;
    }
};

} // namespace

struct Animator::Part
{
    Ref<Object> object;
    Channel<vec3> position, angles, scale;
    Channel<Color> color;
    Channel<std::string> sprite;

    void goOver(const ClipPart& next)
    {
        position.goOver(next.position, object->position());
        angles.goOver(next.angles, object->angles());
        scale.goOver(next.scale, object->scale());
        if (const auto widget = object->get<Widget>())
            color.goOver(next.color, widget->color);
        if (const std::string* name = pictureName())
            sprite.goOver(next.sprite, *name);
    }

    bool rests() const { return !position.keys && !angles.keys && !scale.keys && !color.keys && !sprite.keys; }

    void pose(float time, float faded)
    {
        position.move(time, faded, std::plus(), [this](vec3 value) { object->setPosition(value); });
        angles.move(time, faded, std::plus(), [this](vec3 value) { object->setAngles(value); });
        scale.move(time, faded, std::multiplies(), [this](vec3 value) { object->setScale(value); });
        color.move(time, faded, std::multiplies(), [this](Color value) { object->get<Widget>()->color = value; });
        const auto change = [](const std::string&, std::string name) { return name; };
        // Names can't be mixed: a fade of 1 swaps the picture at once, and the clip's name
        // replaces the one at rest.
        sprite.move(time, 1, change, [this](std::string name) { *pictureName() = std::move(name); });
    }

    std::string* pictureName() const
    {
        const auto drawable = object->get<Drawable>();
        return drawable ? drawable->pictureName() : nullptr;
    }
};

// Defined here, where Part is complete, because the vector of parts needs that.
Animator::Animator() = default;
Animator::~Animator() = default;

const std::vector<ClipSlot>& Animator::slots() const
{
    static const std::vector<ClipSlot> none;
    return controller_ ? controller_->slots : none;
}

void Animator::setController(ControllerPtr controller)
{
    controller_ = std::move(controller);
    current_.clear();
    followFlags();
}

bool Animator::play(std::string_view name, float newSpeed)
{
    const auto isNamed = [name](const ClipSlot& slot) { return slot.name == name && slot.clip; };
    const auto slot = std::find_if(slots().begin(), slots().end(), isNamed);
    if (slot == slots().end())
    {
        freeze();
        return false;
    }
    // For the slot that is already current, a new speed is ignored, too.
    if (current_ != name)
    {
        current_ = name;
        speed = newSpeed;
        goOver(slot->clip);
    }
    return true;
}

void Animator::setFlag(const std::string& flag, bool set)
{
    if (set)
        flags_.insert(flag);
    else
        flags_.erase(flag);
    followFlags();
}

void Animator::followFlags()
{
    const auto isFlagged = [this](const ClipSlot& slot) { return flags_.contains(slot.flag); };
    const auto isFree = [](const ClipSlot& slot) { return slot.flag.empty(); };
    // When several flags are set, the order of the slots decides, not the order of setting.
    auto slot = std::find_if(slots().begin(), slots().end(), isFlagged);
    if (slot == slots().end())
        slot = std::find_if(slots().begin(), slots().end(), isFree);
    if (slot != slots().end())
        play(slot->name, speed);
}

Animator::Part& Animator::partOf(Object& object)
{
    const auto isIts = [&object](const Part& part) { return part.object.get() == &object; };
    const auto known = std::find_if(parts_.begin(), parts_.end(), isIts);
    // The reference holds until the next part is added.
    return known == parts_.end() ? parts_.emplace_back(Part{object}) : *known;
}

void Animator::letRest()
{
    std::erase_if(parts_, [](const Part& part) { return !part.object || part.rests(); });
    for (Part& part : parts_)
        part.goOver(resting);
}

void Animator::goOver(AnimationClipPtr next)
{
    letRest();
    // letRest has dropped the parts at rest, so an empty list means that there is nothing to fade
    // from.
    faded_ = parts_.empty() ? 1 : 0;
    fadeTime_ = fadeTimeTo(*next, speed);
    time_ = 0;
    seen_ = Time::game;
    for (const ClipPart& keys : next->parts)
        if (const auto target = Place{.object = &object()}.find(keys.path))
            partOf(*target).goOver(keys);
    clip_ = std::move(next);
    pose();
    if (counts())
        restart(moving_, move());
}

void Animator::freeze()
{
    if (current_.empty())
        return;
    current_.clear();
    time_ = 0;
    faded_ = 1;
    pose();
    // Turns the channels from the clip's keys to the empty ones of resting before clip_ goes. They
    // keep their rest values, and the next clip fades in from the frozen pose.
    letRest();
    clip_ = nullptr;
    moving_.stop();
}

bool Animator::playing() const
{
    return clip_ && !clip_->loop && time_ < clip_->length();
}

void Animator::pose()
{
    for (Part& part : parts_)
        if (part.object)
            part.pose(time_, faded_);
}

void Animator::callMethods(float from, float to)
{
    if (clip_->calls.empty())
        return;
    // The test with the length added catches calls beyond the seam of a loop: from 0.9 to 1.1 in a
    // clip of 1 s, a call at 0.05 counts as 1.05.
    const auto isDue = [&](float time) { return from < time && time <= to; };
    const float length = clip_->length();
    for (const auto& [time, method] : clip_->calls)
        if (isDue(time) || isDue(time + length))
            object().call(method);
}

void Animator::on_create()
{
    if (current_.empty())
        followFlags();
}

void Animator::on_shown()
{
    // Time spent hidden is not made up for.
    seen_ = Time::game;
    restart(moving_, move());
}

Sequence Animator::move()
{
    while (clip_ && (clip_->loop || playing() || faded_ < 1))
    {
        co_await nextFrame();
        const float passed = float(Time::game - std::exchange(seen_, Time::game));
        const float before = time_;
        time_ += passed * speed;
        // Comes before time_ wraps round, so that the span still runs forward.
        callMethods(before, time_);
        if (clip_->loop)
            time_ = std::fmod(time_, clip_->length());
        // The speed is left out here, as fadeTimeTo has already reckoned with it.
        faded_ = std::min(1.f, faded_ + passed / fadeTime_);
        pose();
    }
}

const LayoutClasses animatorClass{classOf<Animator>};

void Animator::describe(Class<Animator> c)
{
    c.field("controller", &Animator::controller_);
    c.field<&Animator::speed>();
}

} // namespace engine
