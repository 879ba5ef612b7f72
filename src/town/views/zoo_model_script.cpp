#include "town/views/zoo_model_script.h"

#include "engine/animation/animator.h"
#include "engine/random.h"

namespace quillhaven
{

void zoo_model_script::on_shown()
{
    restart(co_AI, Do_AI(Idle));
}

void zoo_model_script::SetPlayUI(bool state)
{
    isPlayUI = state;
    restart(co_AI, Do_AI(Idle));
}

void zoo_model_script::Begin(AnimalAIState state)
{
    if (animalAIState != state)
        restart(co_AI, Do_AI(state));
}

Sequence zoo_model_script::Do_AI(AnimalAIState first)
{
    constexpr double IDLE_WAIT_TIME = 5;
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
    c.fields<&zoo_model_script::idle_Ani, &zoo_model_script::event_Ani, &zoo_model_script::eat_Ani>();
}

} // namespace quillhaven
