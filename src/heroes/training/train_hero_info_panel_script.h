// The hero who is shown in the training hall: figure, power and skills, and the buttons for what can be done with one.
#pragma once

#include "core/game.h"
#include "engine/classes.h"
#include "engine/ui/button.h"
#include "engine/ui/toggle.h"
#include "engine/ui/tween.h"
#include "heroes/hero_widgets.h"
#include "user/records/user_hero.h"

namespace quillhaven
{

struct s_HeroData;
struct s_SendReinforceData;

// A building in which the hero can work.
struct HeroWorkplace
{
    Ref<TextureView> picture;
    Ref<Label> name;

    static void describe(Class<HeroWorkplace>);
};

class TrainHeroInfoPanelScript : public Component
{
public:
    int heroCharIndex = 0; // the player's hero; 0: none

    void SetHeroInfo(int hero);
    void UpdateHeroInfo(); // power, grade or skills have changed
    void UpdateHeroButtonInfo();
    void ShowDetails(bool); // without them there is only the name: a menu works with the hero

    int GetHeroAtkPoint() const; // -1 when there is no hero, as the next two
    int GetHeroGrade() const;
    int GetHeroJob() const;
    bool IsGradeUPSelHero() const; // it has all the points of its grade

    void ShowHeroSkillContent();
    void ShowHeroProduceContent();

    void on_create() override;

    static void describe(Class<TrainHeroInfoPanelScript>);

private:
    s_UserHeroData Hero() const;
    void CharDrag(vec2 way);
    void CharClick();

    Ref<Object> heroModelFrame, heroModel, dragObj;
    Ref<TextureView> heroPortrait; // where there is no model
    Ref<Label> heroNameLabel, heroJobLabel;

    Ref<Object> heroDetails, gradeMarkGroup;
    std::vector<Ref<Object>> heroRareGroup; // one for each rarity
    Ref<Object> heroAtkGroup;
    Ref<Sprite> heroAtkGauge;
    Ref<Label> heroAtkLabel, heroAtkLabelNew; // in its grade, and in all

    Ref<Toggle> heroInfoSkillToggle, heroInfoProduceToggle;
    Ref<Object> heroSkillContent, heroProduceContent;
    std::vector<Ref<HeroSkillItem>> heroSkillGroup;
    std::vector<HeroWorkplace> heroWorkplaces;

    Ref<Button> heroPowerUpButton, heroGradeUpButton, heroMixUpButton, HeroSellButton;
    Ref<Object> heroWeaponButton;    // fighters have it where others have their workplaces
    Ref<ScaleTween> heroPowerUpHint; // there is somebody who is good for nothing else
    Ref<Object> heroLockButton, heroUnLockButton;
    Ref<Object> heroNoButtonWork, levelNeeded;
};

// The points with which the hero has reached the end of its grade.
int FullPointOf(const s_UserHeroData&);

// What the hero has once it has learnt so much more. Points that its grade doesn't hold carry on in the next one; those
// beyond the last star are lost.
struct HeroPower
{
    int points, grade;
};
HeroPower PowerAfter(s_UserHeroData, int pointsLearnt);

} // namespace quillhaven
