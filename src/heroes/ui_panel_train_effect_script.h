// The feast for a hero who has risen, or who is new after a mix.
// The feature itself is still to come.
#pragma once

#include "heroes/hero_tables.h"
#include "heroes/ui_panel_training_main_script.h"
#include "heroes/user_heroes.h"

namespace quillhaven
{

enum class TrainEffect
{
    GradeUp = 1,
    Mix,
};

class UIPanelTrainEffectScript : public Component
{
public:
    void ShowGradeUpEffect(int hero, TrainEffect)
    {
        const int kind = GetUserHeroDataByUserIndex(hero).heroIndex;
        object().setActive(false);
        TrainingHallOf(*this)->StartTrainingHeroManage(GetCharAllDataByCharIndex(kind).jobGroup);
    }
};

} // namespace quillhaven
