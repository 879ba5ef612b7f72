#include "heroes/training/train_hero_reinforce_panel_script.h"

#include <algorithm>

#include "engine/text.h"
#include "engine/ui/tween.h"
#include "heroes/hero_tables.h"
#include "heroes/hero_widgets.h"
#include "heroes/training/train_hero_info_panel_script.h"
#include "heroes/training/ui_panel_training_main_script.h"
#include "heroes/user_heroes.h"
#include "rewards/text_hud.h"
#include "tutorial/tutorial_manager.h"
#include "ui/localization_manager.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

namespace
{

constexpr int starSize = 48;

} // namespace

const LayoutClasses trainHeroReinforcePanelClass{classOf<TrainHeroReinforcePanelScript>};

void TrainHeroReinforcePanelScript::describe(Class<TrainHeroReinforcePanelScript> c)
{
    using T = TrainHeroReinforcePanelScript;
    c.fields<&T::heroIcon, &T::heroNowStarGroup>();
    c.field<&T::boxes>(5).field<&T::heroSkillGroup>(3);
    c.fields<&T::heroAtkGroup, &T::heroAtkGauge, &T::heroAtkGauge_now, &T::heroAtkLabel, &T::heroAtkLabelNew,
             &T::totalGoldLabel, &T::select_Cancel>();
    c.click("useBtn", &T::ClickReinforceHeroUse).lesson("ClickStartPowerUpButton");
    c.click("select_Cancel", &T::ClearSelReinforceItemSlot).lesson("ClearSelReinforceItemSlot");
}

void TrainHeroReinforcePanelScript::on_create()
{
    for (size_t i = 0; i < boxes.size(); ++i)
        boxes[i]->object().get<Button>()->onClick = {callOf(this, &TrainHeroReinforcePanelScript::BoxClick, i)};
}

// --- What it shows

void TrainHeroReinforcePanelScript::SetHeroReinforceInfo(int heroIndex, bool isCleared)
{
    const s_UserHeroData hero = GetUserHeroDataByUserIndex(heroIndex);
    const int start = GetCharAllDataByCharIndex(hero.heroIndex).StartPoint(hero.grade);
    selHeroIndex = heroIndex;
    selHeroNowAtkPoint = hero.point;
    selHeroMaxAtkPoint = std::max(FullPointOf(hero) - start, 1);
    selHeroAtkPointAdded = std::clamp(hero.point - start, 0, selHeroMaxAtkPoint);
    if (isCleared)
        ClearSelReinforceHero();

    heroIcon->get<TextureView>()->texture = HeroPortrait(hero.heroIndex);
    ShowStars(*heroNowStarGroup, hero.grade, starSize);
    for (const auto& star : heroNowStarGroup->children())
    {
        star->get<Sprite>()->color.a = 1;
        star->setScale(vec3(1));
    }
    heroAtkGroup->setActive(hero.job_group == fighters);
    ShowSkills(heroSkillGroup, hero.own_skillList, hero.grade);
    ShowGain();
    FocusOnEmptyBoxSlot();
}

int TrainHeroReinforcePanelScript::Sum(int ReinforceBoxPrefabScript::*value) const
{
    int sum = 0;
    for (const auto& box : boxes)
        sum += (*box).*value;
    return sum;
}

int TrainHeroReinforcePanelScript::Reached() const
{
    return std::min(selHeroAtkPointAdded + Sum(&ReinforceBoxPrefabScript::totalAtkpoint), selHeroMaxAtkPoint);
}

void TrainHeroReinforcePanelScript::ShowGain()
{
    const int reached = Reached();
    heroAtkGauge->fillAmount = float(reached) / float(selHeroMaxAtkPoint);
    heroAtkLabel->text = formatText("[ff0000]{0}[-]/{1}", reached, selHeroMaxAtkPoint);
    heroAtkLabelNew->text =
        formatText("[3e1306]{0}[-][ff0000]+{1}[-]", selHeroNowAtkPoint, reached - selHeroAtkPointAdded);
    totalGoldLabel->text = toText(Sum(&ReinforceBoxPrefabScript::reinforceGold));
    select_Cancel->setEnabled(!HeroesIn(boxes).empty());
    UpdateHeroPointGauge(0);
}

// --- Who is chosen

void TrainHeroReinforcePanelScript::FocusBox(int box)
{
    focusReinforceBoxIndex = box;
    for (size_t i = 0; i < boxes.size(); ++i)
        boxes[i]->SetSelectBox(int(i) == box);
}

void TrainHeroReinforcePanelScript::FocusOnEmptyBoxSlot()
{
    const size_t empty = BoxWith(0, boxes);
    FocusBox(empty < boxes.size() ? int(empty) : 0);
}

void TrainHeroReinforcePanelScript::BoxClick(size_t box)
{
    if (!TutorialManager::Instance()->TutorialState())
        TrainingHallOf(*this)->ReinforceBoxSelectToggle(int(box), boxes[box]->heroUserIndex);
}

bool TrainHeroReinforcePanelScript::UpdateFocusSlotReinforceItem(int material)
{
    constexpr int enough = 298;
    constexpr Color red{1, 0, 0};
    const auto& box = boxes[size_t(focusReinforceBoxIndex)];
    if (box->heroUserIndex > 0)
        TrainingHallOf(*this)->UnlockHeroReinforceList(box->heroUserIndex);
    else if (Reached() == selHeroMaxAtkPoint)
    {
        UiTextHudMulti(heroIcon, Text(enough), {.color = red, .depth = 2000});
        return false;
    }
    box->SetHeroIcon(material);
    ShowGain();
    FocusOnEmptyBoxSlot();
    return true;
}

void TrainHeroReinforcePanelScript::CancelSelHero(int material)
{
    const size_t box = BoxWith(material, boxes);
    if (material < 1 || box == boxes.size())
        return;
    HideSelHero(int(box));
    FocusBox(int(box));
    ShowGain();
}

void TrainHeroReinforcePanelScript::ClearSelReinforceHero()
{
    ClearAllTargetHero();
    for (size_t i = 0; i < boxes.size(); ++i)
        HideSelHero(int(i));
}

void TrainHeroReinforcePanelScript::ClearSelReinforceItemSlot()
{
    PlayClick();
    SetHeroReinforceInfo(selHeroIndex, true);
    TrainingHallOf(*this)->ResetReinforceListPanel();
}

// --- The training

void TrainHeroReinforcePanelScript::ClickReinforceHeroUse()
{
    PlayClick();
    const auto [points, grade] =
        PowerAfter(GetUserHeroDataByUserIndex(selHeroIndex), Sum(&ReinforceBoxPrefabScript::totalAtkpoint));
    s_SendReinforceData training{.rf_total_point = points,
                                 .rf_total_gold = Sum(&ReinforceBoxPrefabScript::reinforceGold),
                                 .rt_hero_index = selHeroIndex,
                                 .rt_grade = grade};
    for (size_t i = 0; i < boxes.size(); ++i)
        if (boxes[i]->heroUserIndex > 0)
        {
            training.rf_hero_list.push_back(boxes[i]->heroUserIndex);
            training.rf_hero_slot.push_back(int(i));
            training.rf_hero_atk.push_back(boxes[i]->totalAtkpoint);
        }
    TrainingHallOf(*this)->ReinforceSelect(training);
}

void TrainHeroReinforcePanelScript::DeleteSelReinforceHero()
{
    for (const auto& box : boxes)
        box->heroUserIndex = 0;
}

bool TrainHeroReinforcePanelScript::IsHeroGradeMax() const
{
    const s_UserHeroData hero = GetUserHeroDataByUserIndex(selHeroIndex);
    return hero.grade == GetCharAllDataByCharIndex(hero.heroIndex).gradeMax;
}

// --- What the hall shows of it

Ref<Object> TrainHeroReinforcePanelScript::BoxObject(int box) const
{
    return boxes.at(size_t(box))->object();
}

void TrainHeroReinforcePanelScript::HideSelHero(int box)
{
    boxes.at(size_t(box))->SetHeroIcon(0);
}

void TrainHeroReinforcePanelScript::UpdateHeroPointGauge(int pointsSoFar)
{
    const int points = std::min(selHeroAtkPointAdded + pointsSoFar, selHeroMaxAtkPoint);
    heroAtkGauge_now->fillAmount = float(points) / float(selHeroMaxAtkPoint);
}

void TrainHeroReinforcePanelScript::GradeMarkSetHide(int grade)
{
    constexpr double fading = 0.5;
    for (int star = 0; star < grade; ++star)
        AlphaTween::begin(*heroNowStarGroup->child(size_t(star)), fading, 0);
}

void TrainHeroReinforcePanelScript::PlayGradeMark(int grade, int size, int star)
{
    constexpr double coming = 0.2;
    constexpr float large = 2;
    if (star == 0)
        ShowStars(*heroNowStarGroup, grade, size);
    const auto mark = heroNowStarGroup->child(size_t(star));
    mark->setScale(vec3(large));
    ScaleTween::begin(*mark, coming, vec3(1));
    AlphaTween::begin(*mark, coming, 1);
}

} // namespace quillhaven
