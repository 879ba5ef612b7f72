// The models of small things in the town: what the player has found there, what turns up to be touched, and what stands
// on the stages of expeditions.
#pragma once

#include "core/game.h"
#include "engine/animation/animator.h"
#include "engine/classes.h"

namespace quillhaven
{

class event_model_script : public Component
{
public:
    void PlayTouch(); // at each touch anew
    void PlayUp() { Play("unit_up"); }
    void PlayDown() { Play("unit_down"); }
    void Call_CheckAniState(); // back to what it did before the touch, once that has ended
    void Play(const std::string& clip, float speed = briskly);

private:
    static constexpr float briskly = 2.5f;

    Ref<Animator> Ani() const { return object().get<Animator>(); }
    Sequence GoBack();

    std::string BackAniName = "idle01";
    Running back;
};

class touch_model_script : public event_model_script
{
public:
    void CreateEffect(const std::string& name);

    static void describe(Class<touch_model_script>);

private:
    Ref<Object> EffectPos;
};

class eventDG_model_script : public event_model_script
{
public:
    void PlayAnimation(const std::string& aniName) { Play(aniName, 1); }
    void StopAnimation() { Play(""); }
};

} // namespace quillhaven
