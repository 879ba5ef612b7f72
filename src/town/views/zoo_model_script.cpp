#include "town/views/zoo_model_script.h"

#include "adventures/board/animal_dungeon_touch.h"
#include "engine/animation/animator.h"
#include "engine/random.h"

namespace quillhaven
{

void zoo_model_script::on_shown()
{
    restart(co_AI, Do_AI(std::exchange(ani_reactive, true) && !isPlayUI ? Event : Idle));
}

void zoo_model_script::SetPlayUI(bool state)
{
    isPlayUI = state;
    restart(co_AI, Do_AI(Idle));
}

void zoo_model_script::SetPlayAnimalDungeon(bool state, const std::function<void(vec3)>& touchCallback)
{
    for (const auto& part : dgColliders)
    {
        part->setEnabled(state);
        auto touch = part->object().get<AnimalDungeonTouch>();
        if (state && !touch)
            touch = part->object().add<AnimalDungeonTouch>();
        if (touch)
            touch->touchCallback = touchCallback;
    }
    if (state)
        restart(co_AI, Do_AI(Idle));
}

void zoo_model_script::SetAllEffectScale(float scale, float flip)
{
    for (const auto& effect : modelEffect)
    {
        const vec3 size = effect->scale() * scale;
        effect->setScale({scale * flip, size.y, size.z});
    }
}

void zoo_model_script::Begin(AnimalAIState state)
{
    if (animalAIState != state)
        restart(co_AI, Do_AI(state));
}

Sequence zoo_model_script::Do_AI(AnimalAIState first)
{
    const auto animator = object().get<Animator>();
    const auto hasEnded = [animator] { return !animator->playing(); };
    for (AnimalAIState next = first;; next = isPlayUI ? Idle : Event)
    {
        if (next != Idle)
        {
            Play(next);
            co_await until(hasEnded);
        }
        Play(Idle);
        const bool isPlayedWith = !dgColliders.empty() && dgColliders.front()->enabled();
        const double IDLE_WAIT_TIME = isPlayedWith ? 0.2 : 5;
        co_await seconds(IDLE_WAIT_TIME);
    }
}

// Never the same way twice, where there are more.
void zoo_model_script::Play(AnimalAIState state)
{
    animalAIState = state;
    const auto& clips = state == Idle ? idle_Ani : state == Event ? event_Ani : eat_Ani;
    if (clips.empty())
        return;
    if (clips.size() > 1)
        cur_ani_index += size_t(randomInt(1, int(clips.size())));
    const auto animator = object().get<Animator>();
    animator->forget();
    animator->play(clips[cur_ani_index % clips.size()]);
}

const LayoutClasses zooModelScriptClass{classOf<zoo_model_script>};

void zoo_model_script::describe(Class<zoo_model_script> c)
{
    using T = zoo_model_script;
    c.fields<&T::idle_Ani, &T::event_Ani, &T::eat_Ani, &T::modelEffect, &T::dgColliders>();
}

} // namespace quillhaven
