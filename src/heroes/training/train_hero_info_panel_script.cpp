#include "heroes/training/train_hero_info_panel_script.h"

#include "core/game_res_manager.h"
#include "engine/text.h"
#include "heroes/hero_requests.h"
#include "heroes/hero_tables.h"
#include "heroes/user_heroes.h"
#include "heroes/work/work_skills.h"
#include "quests/quest_manager.h"
#include "tutorial/tutorial_manager.h"

namespace quillhaven
{

namespace
{

bool CanBeTrained(const s_HeroData& kind)
{
    constexpr int guest = 99;
    return kind.job != jobOfAnyWorkshop && kind.job != guest;
}

} // namespace

int FullPointOf(const s_UserHeroData& hero)
{
    const auto& points = GetCharAllDataByCharIndex(hero.heroIndex).gradePointList;
    return points.empty() ? 0 : points[std::clamp<size_t>(size_t(hero.grade), 1, points.size()) - 1];
}

HeroPower PowerAfter(s_UserHeroData hero, int pointsLearnt)
{
    const s_HeroData& kind = GetCharAllDataByCharIndex(hero.heroIndex);
    const int points = hero.point + pointsLearnt;
    while (hero.grade < kind.gradeMax && FullPointOf(hero) <= points)
        ++hero.grade;
    return {hero.grade == kind.gradeMax ? kind.StartPoint(hero.grade) : points, hero.grade};
}

void HeroWorkplace::describe(Class<HeroWorkplace> c)
{
    c.fields<&HeroWorkplace::picture, &HeroWorkplace::name>();
}

const LayoutClasses trainHeroInfoPanelClass{classOf<TrainHeroInfoPanelScript>};

void TrainHeroInfoPanelScript::describe(Class<TrainHeroInfoPanelScript> c)
{
    using T = TrainHeroInfoPanelScript;
    c.fields<&T::heroModelFrame, &T::dragObj, &T::heroPortrait, &T::heroNameLabel, &T::heroJobLabel, &T::heroDetails,
             &T::gradeMarkGroup>();
    c.field<&T::heroRareGroup>(3);
    c.fields<&T::heroAtkGroup, &T::heroAtkGauge, &T::heroAtkLabel, &T::heroAtkLabelNew, &T::heroInfoSkillToggle,
             &T::heroInfoProduceToggle, &T::heroSkillContent, &T::heroProduceContent>();
    c.field<&T::heroSkillGroup>(3).field<&T::heroWorkplaces>(6);
    c.field<&T::heroPowerUpButton>();
    c.field<&T::heroPowerUpHint>("heroPowerUpButton");
    c.fields<&T::heroGradeUpButton, &T::heroMixUpButton, &T::HeroSellButton, &T::heroWeaponButton, &T::heroLockButton,
             &T::heroUnLockButton, &T::heroNoButtonWork, &T::levelNeeded>();
}

void TrainHeroInfoPanelScript::on_create()
{
    TouchListener& touches = listenTo(*dragObj);
    touches.onDrag = {[this](Object&, vec2 way) { CharDrag(way); }};
    touches.onClick = {[this](Object&) { CharClick(); }};
    heroInfoSkillToggle->onChange = {callOf(this, &TrainHeroInfoPanelScript::ShowHeroSkillContent)};
    heroInfoProduceToggle->onChange = {callOf(this, &TrainHeroInfoPanelScript::ShowHeroProduceContent)};
}

void TrainHeroInfoPanelScript::CharDrag(vec2 way)
{
    if (heroModel)
        heroModel->setAngles(heroModel->angles() - vec3(0, way.x, 0));
}

void TrainHeroInfoPanelScript::CharClick() // it moves as if it had just come
{
    heroModelFrame->setActive(false);
    heroModelFrame->setActive(true);
}

s_UserHeroData TrainHeroInfoPanelScript::Hero() const
{
    return GetUserHeroDataByUserIndex(heroCharIndex);
}

int TrainHeroInfoPanelScript::GetHeroAtkPoint() const
{
    return heroCharIndex > 0 ? Hero().point : -1;
}

int TrainHeroInfoPanelScript::GetHeroGrade() const
{
    return heroCharIndex > 0 ? Hero().grade : -1;
}

int TrainHeroInfoPanelScript::GetHeroJob() const
{
    return heroCharIndex > 0 ? Hero().job : -1;
}

bool TrainHeroInfoPanelScript::IsGradeUPSelHero() const
{
    return Hero().point >= FullPointOf(Hero());
}

// --- What it shows

void TrainHeroInfoPanelScript::SetHeroInfo(int hero)
{
    heroCharIndex = hero;
    const int kind = Hero().heroIndex;
    heroModel = ShowArmedHero(heroModelFrame, kind);
    heroPortrait->texture = heroModel ? nullptr : HeroPortrait(kind);
    heroInfoSkillToggle->setValue(true);
    UpdateHeroInfo();
}

void TrainHeroInfoPanelScript::UpdateHeroInfo()
{
    const s_UserHeroData hero = Hero();
    const s_HeroData& kind = GetCharAllDataByCharIndex(hero.heroIndex);
    const int start = kind.StartPoint(hero.grade), earned = hero.point - start, span = FullPointOf(hero) - start;

    heroNameLabel->text = kind.name;
    heroJobLabel->text = GetHeroJobNameByJobIndex(hero.job);
    heroAtkGauge->fillAmount = span > 0 ? float(earned) / float(span) : 1;
    heroAtkLabel->text = formatText("{0}/{1}", earned, span);
    heroAtkLabelNew->text = toText(hero.point);
    ShowStars(*gradeMarkGroup, hero.grade, 48);
    for (size_t rarity = 0; rarity < heroRareGroup.size(); ++rarity)
        heroRareGroup[rarity]->setActive(int(rarity) + 1 == kind.rare);
    ShowSkills(heroSkillGroup, hero.own_skillList, hero.grade);
    heroInfoProduceToggle->object().setActive(kind.jobGroup != fighters);
    heroWeaponButton->setActive(kind.jobGroup == fighters);
}

void TrainHeroInfoPanelScript::ShowDetails(bool shown)
{
    heroDetails->setActive(shown);
}

void TrainHeroInfoPanelScript::ShowHeroSkillContent()
{
    heroSkillContent->setActive(heroInfoSkillToggle->value());
}

void TrainHeroInfoPanelScript::ShowHeroProduceContent()
{
    heroProduceContent->setActive(heroInfoProduceToggle->value());
    const auto& places = heroJobAllData.find(GetHeroJob()).jobUnitList;
    for (size_t i = 0; i < heroWorkplaces.size(); ++i)
    {
        const bool isUsed = i < places.size();
        heroWorkplaces[i].picture->object().setActive(isUsed);
        heroWorkplaces[i].name->text = isUsed ? places[i].unitName : "";
        if (isUsed)
            heroWorkplaces[i].picture->texture =
                GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::ICON_BUILD, places[i].unitImage);
    }
}

// --- What can be done

void TrainHeroInfoPanelScript::UpdateHeroButtonInfo()
{
    const s_UserHeroData hero = Hero();
    const s_HeroData& kind = GetCharAllDataByCharIndex(hero.heroIndex);
    const bool isTrained = CanBeTrained(kind), isLocked = hero.lock_hero == 1;
    const bool isOldEnough = TutorialManager::Is_TrainingLevelOK(), canRise = isOldEnough && hero.grade < kind.gradeMax;

    for (const auto& button : {heroPowerUpButton, heroGradeUpButton, heroMixUpButton})
        button->object().setActive(isTrained);
    heroAtkGroup->setActive(isTrained);
    heroNoButtonWork->setActive(!isTrained);
    levelNeeded->setActive(isTrained && !isOldEnough);

    heroPowerUpButton->setEnabled(canRise);
    heroGradeUpButton->setEnabled(canRise);
    heroMixUpButton->setEnabled(isOldEnough && !isLocked);
    HeroSellButton->setEnabled(!isLocked);
    heroLockButton->setActive(isLocked);
    heroUnLockButton->setActive(!isLocked);

    heroPowerUpHint->setEnabled(false);
    heroPowerUpButton->object().setScale(vec3(1));
    if (canRise && IsFreeHeroByJob(jobOfAnyWorkshop))
        heroPowerUpHint->replay();
}

} // namespace quillhaven
