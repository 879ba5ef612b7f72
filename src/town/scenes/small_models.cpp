/*
 * Plays clips on a small model and brings it back to rest after a touch. PlayTouch notes the clip
 * that was running, and GoBack, started by Call_CheckAniState, returns to it once the animator has
 * stopped.
 */
#include "town/scenes/small_models.h"

#include "town/effects.h"

namespace quillhaven
{

void event_model_script::Play(const std::string& clip, float speed)
{
    if (const auto animator = Ani())
        animator->play(clip, speed);
}

void event_model_script::PlayTouch()
{
    const auto animator = Ani();
    if (!animator)
        return;
    // A second touch may come while unit_touch still runs. Noting that clip would make the model
    // return to the touch instead of, say, idle01.
    if (const std::string& now = animator->current(); !now.empty() && now != "unit_touch")
        BackAniName = now;
    animator->forget();
    Play("unit_touch");
}

void event_model_script::Call_CheckAniState()
{
    restart(back, GoBack());
}

Sequence event_model_script::GoBack()
{
    // A missing animator counts as ended, so the wait can't hang on it; Play then does nothing.
    const auto hasEnded = [this] { return !Ani() || !Ani()->playing(); };
    co_await until(hasEnded);
    Play(BackAniName, 1);
}

void touch_model_script::CreateEffect(const std::string& name)
{
    PlayEffect(name, (EffectPos ? EffectPos : object())->worldPosition());
}

const LayoutClasses smallModelClasses{classOf<event_model_script>, classOf<eventDG_model_script>,
                                      classOf<touch_model_script>};

void touch_model_script::describe(Class<touch_model_script> c)
{
    c.field<&touch_model_script::EffectPos>();
}

} // namespace quillhaven
