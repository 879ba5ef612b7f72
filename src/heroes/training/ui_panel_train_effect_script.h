// The feast for a hero who has risen, or who is new after a mix. It lies over the training hall.
#pragma once

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

class HeroShowcase;
class HVItemInfoScript;

enum class TrainEffect
{
    GradeUp = 1,
    Mix,
};

class UIPanelTrainEffectScript : public Component
{
public:
    void ShowGradeUpEffect(int hero, TrainEffect); // a hero of the player's, by its index
    void Close();                                  // not before it has been seen

    void on_create() override;
    void on_hidden() override { object().setActive(false); } // the hall may close around it

    static void describe(Class<UIPanelTrainEffectScript>);

private:
    void PlayGradeUpEffect();
    Sequence PlayEffectMan();

    Ref<HeroShowcase> showcase;
    Ref<HVItemInfoScript> tooltipObj; // held, the hero tells what it can do
    Ref<Object> labelClick;           // from then on, a tap closes
    Ref<Object> effectFrame, cur_PlayEffect;
    int jobGroup = 0;
    Running show;
};

} // namespace quillhaven
