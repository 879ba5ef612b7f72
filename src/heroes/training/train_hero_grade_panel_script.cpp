#include "heroes/training/train_hero_grade_panel_script.h"

#include "heroes/hero_widgets.h"
#include "heroes/training/ui_panel_training_main_script.h"
#include "heroes/user_heroes.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

const LayoutClasses trainHeroGradePanelClass{classOf<TrainHeroGradePanelScript>};

void TrainHeroGradePanelScript::describe(Class<TrainHeroGradePanelScript> c)
{
    using T = TrainHeroGradePanelScript;
    c.fields<&T::heroIcon, &T::heroNextIcon, &T::heroNowStarGroup, &T::heroNextStarGroup, &T::heroAddOnSlot,
             &T::select_Cancel>();
    c.click("useBtn", &T::ClickGradeHeroUse).click("select_Cancel", &T::ClearSelHeroSlot);
}

void TrainHeroGradePanelScript::on_create()
{
    heroAddOnSlot->object().get<Button>()->onClick = {
        callOf(TrainingHallOf(*this), &UIPanelTrainingMainScript::GradeBoxSelectToggle)};
}

void TrainHeroGradePanelScript::SetHeroGradeInfo(int heroIndex)
{
    constexpr int starSize = 48;
    const s_UserHeroData hero = GetUserHeroDataByUserIndex(heroIndex);
    selHeroIndex = heroIndex;
    heroIcon->texture = heroNextIcon->texture = HeroPortrait(hero.heroIndex);
    ShowStars(*heroNowStarGroup, hero.grade, starSize);
    ShowStars(*heroNextStarGroup, hero.grade + 1, starSize);
    ClearAllTargetHero();
    CancelSelHero(0);
}

std::vector<int> TrainHeroGradePanelScript::selHeroList() const
{
    return HeroesIn(std::vector{heroAddOnSlot});
}

bool TrainHeroGradePanelScript::UpdateFocusSlotGradeItem(int material)
{
    if (!selHeroList().empty())
        return false;
    heroAddOnSlot->SetHeroIcon(material);
    select_Cancel->setEnabled(true);
    return true;
}

void TrainHeroGradePanelScript::CancelSelHero(int)
{
    heroAddOnSlot->ShowEmpty(GetUserHeroDataByUserIndex(selHeroIndex).grade, selHeroIndex);
    select_Cancel->setEnabled(false);
}

void TrainHeroGradePanelScript::ClearSelHeroSlot()
{
    PlayClick();
    if (selHeroList().empty())
        return;
    SetHeroGradeInfo(selHeroIndex);
    TrainingHallOf(*this)->ResetGradeListPanel();
}

void TrainHeroGradePanelScript::DeleteSelGradeHero()
{
    heroAddOnSlot->heroUserIndex = 0;
}

void TrainHeroGradePanelScript::ClickGradeHeroUse()
{
    PlayClick();
    if (selHeroList().empty())
        TrainingHallOf(*this)->ShowPopup(CHOOSE_FIRST);
    else
        TrainingHallOf(*this)->GradeUpSelect();
}

} // namespace quillhaven
