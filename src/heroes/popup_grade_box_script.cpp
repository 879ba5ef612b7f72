#include "heroes/popup_grade_box_script.h"

#include "data/game_data_manager.h"
#include "engine/text.h"
#include "heroes/hero_tables.h"
#include "heroes/hero_widgets.h"
#include "heroes/training/lesson_price.h"
#include "heroes/training/ui_panel_training_main_script.h"
#include "heroes/user_heroes.h"
#include "ui/localization_manager.h"
#include "ui/widgets/long_press_tool_tip.h"

namespace quillhaven
{

namespace
{

int PointsTaught(const s_UserHeroData& hero)
{
    const auto& byGrade = GetCharAllDataByCharIndex(hero.heroIndex).ReinforcePointList;
    const size_t grade = size_t(hero.grade - 1);
    return PowerOfAccessories(hero) + (grade < byGrade.size() ? byGrade[grade] : 0);
}

int PriceOfTeaching(const s_UserHeroData& hero, int points)
{
    const auto data = GameDataManager::Instance();
    const size_t grade = size_t(hero.grade - 1);
    if (grade >= data->hero_reinforce_point.size())
        return 0;
    return LessonPrice{hero.grade, data->hero_reinforce_point[grade], data->hero_reinforce_value[grade]}.For(points);
}

} // namespace

std::string PowerText(const s_UserHeroData& hero)
{
    return formatText("{0}[006c78](+{1})[-]", hero.point, PowerOfAccessories(hero));
}

const LayoutClasses popupGradeBoxClasses{classOf<GradeBoxPrefabScript>, classOf<GradeBoxTownHeroScript>,
                                         classOf<PopupGradeBoxScript>, classOf<ReinforceBoxPrefabScript>};

void GradeBoxPrefabScript::describe(Class<GradeBoxPrefabScript> c)
{
    using T = GradeBoxPrefabScript;
    c.fields<&T::heroTexture, &T::gradeMarkGroup, &T::heroGradeLabel>();
}

void GradeBoxPrefabScript::on_create()
{
    if (const auto tooltip = object().get<LongPressToolTip>())
        tooltip->ActiveTooltipCallback = callOf(TrainingHallOf(*this), &UIPanelTrainingMainScript::LongPressToolTip);
}

void GradeBoxPrefabScript::Hold(int hero)
{
    heroUserIndex = hero;
    if (const auto tooltip = object().get<LongPressToolTip>())
        tooltip->SetHeroUserIndex(hero);
}

void GradeBoxPrefabScript::ShowPortrait(int hero, float alpha)
{
    heroTexture->object().setActive(hero > 0);
    heroTexture->texture = hero > 0 ? HeroPortrait(GetUserHeroDataByUserIndex(hero).heroIndex) : nullptr;
    heroTexture->color.a = alpha;
}

void GradeBoxPrefabScript::SetHeroIcon(int hero)
{
    Hold(hero);
    ShowPortrait(hero, 1);
    ShowGrade(GetUserHeroDataByUserIndex(hero).grade, false);
}

void GradeBoxPrefabScript::ShowEmpty(int grade, int like)
{
    constexpr int ofGrade = 255;
    constexpr float pale = 0.3f;
    Hold(0);
    ShowPortrait(like, pale);
    ShowGrade(grade, true);
    if (like == 0 && grade > 0)
        heroGradeLabel->text = Text(ofGrade, grade);
}

void GradeBoxPrefabScript::ShowGrade(int grade, bool isEmpty)
{
    constexpr int distance = 30;
    ShowStars(*gradeMarkGroup, grade, distance, isEmpty);
    if (heroGradeLabel)
        heroGradeLabel->text = "";
}

void ReinforceBoxPrefabScript::describe(Class<ReinforceBoxPrefabScript> c)
{
    c.base<GradeBoxPrefabScript>();
    c.fields<&ReinforceBoxPrefabScript::selectBox, &ReinforceBoxPrefabScript::heroPointLabel>();
}

void ReinforceBoxPrefabScript::SetHeroIcon(int heroIndex)
{
    GradeBoxPrefabScript::SetHeroIcon(heroIndex);
    const s_UserHeroData hero = GetUserHeroDataByUserIndex(heroIndex);
    const bool isFilled = hero.index != 0;
    totalAtkpoint = isFilled ? PointsTaught(hero) : 0;
    reinforceGold = isFilled ? PriceOfTeaching(hero, totalAtkpoint) : 0;
    heroPointLabel->text = isFilled ? toText(totalAtkpoint) : "";
}

void ReinforceBoxPrefabScript::SetSelectBox(bool isNext)
{
    selectBox->setActive(isNext);
}

void GradeBoxTownHeroScript::describe(Class<GradeBoxTownHeroScript> c)
{
    c.base<GradeBoxPrefabScript>();
    c.fields<&GradeBoxTownHeroScript::heroName, &GradeBoxTownHeroScript::heroAtkLabel>();
}

void GradeBoxTownHeroScript::SetHeroIcon(int heroIndex)
{
    GradeBoxPrefabScript::SetHeroIcon(heroIndex);
    const s_UserHeroData hero = GetUserHeroDataByUserIndex(heroIndex);
    heroName->text = GetCharAllDataByCharIndex(hero.heroIndex).name;
    heroAtkLabel->text = PowerText(hero);
}

void PopupGradeBoxScript::SetHeroIconChild(int box, int heroUserIndex)
{
    if (heroUserIndex > 0)
        object().child(size_t(box))->get<GradeBoxPrefabScript>()->SetHeroIcon(heroUserIndex);
}

} // namespace quillhaven
