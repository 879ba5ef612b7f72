#include "heroes/tooltip_skill.h"

#include <array>
#include <cmath>

#include "buildings/town_buff_manager.h"
#include "engine/layout.h"
#include "engine/text.h"
#include "engine/ui/panel.h"
#include "guild/hv_guild_manager.h"
#include "heroes/hero_tables.h"
#include "heroes/hero_widgets.h"
#include "heroes/user_heroes.h"
#include "ui/ui_manager.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

namespace
{

constexpr int fights = 1; // a job group

// How high it is, and where in it the parts stand.
struct Form
{
    int height;
    float skills, attack, hero;
};
constexpr Form brief{328, -10, 0, 0}, briefOfFighter{400, -43, 123, 0};
constexpr Form full{500, -90, 0, 128}, fullOfFighter{550, -127, 39, 156};

const Form& FormOf(const s_HeroData& hero, bool showHeroInfo)
{
    if (hero.jobGroup == fights)
        return showHeroInfo ? fullOfFighter : briefOfFighter;
    return showHeroInfo ? full : brief;
}

int PowerWithBonus(const s_UserHeroData& hero, int percent)
{
    return hero.point_tot == 0 ? hero.point : hero.point_tot + int(std::ceil(hero.point_tot * 0.01 * percent));
}

} // namespace

Ref<TooltipSkill> GetTooltipSkill()
{
    return addChild(UiManager::Instance()->GetUiRoot2D(), "Prefabs/UI_Panel_Prefabs/ToolTipSkill")->get<TooltipSkill>();
}

const LayoutClasses tooltipSkillClass{classOf<TooltipSkill>};

void TooltipSkill::describe(Class<TooltipSkill> c)
{
    using T = TooltipSkill;
    c.fields<&T::body, &T::leftArrow, &T::rightArrow, &T::bottomArrow, &T::topArrow, &T::bgSprite, &T::skillContent,
             &T::skillGroup, &T::attackObj, &T::attackLabel, &T::heroInfoObj, &T::starGroup, &T::rareSprite,
             &T::nameLabel, &T::jobLabel>();
}

void TooltipSkill::SetToolTipSkill(int heroUserIndex, const SkillToolTipPlace& place, bool showHeroInfo, int boardIndex)
{
    const s_UserHeroData hero = GetUserHeroDataByUserIndex(heroUserIndex);
    SetToolTipSkill(GetCharAllDataByCharIndex(hero.heroIndex), hero, place, showHeroInfo, 1, boardIndex);
}

void TooltipSkill::SetRaidToolTipSkill(int heroUserIndex, const SkillToolTipPlace& place, bool showHeroInfo)
{
    const s_UserHeroData hero = GetUserHeroDataByUserIndex(heroUserIndex);
    ShowRaidSkillToolTip(GetCharAllDataByCharIndex(hero.heroIndex), hero, place, showHeroInfo, 1);
}

void TooltipSkill::SetToolTipSkill(const s_HeroData& hero, const s_UserHeroData& userHero,
                                   const SkillToolTipPlace& place, bool showHeroInfo, int heroGrade, int boardIndex)
{
    const auto buffs = TownBuffManager::Instance();
    Show(hero, userHero, place, showHeroInfo, heroGrade,
         boardIndex < 0 ? userHero.point
                        : PowerWithBonus(userHero, buffs->Is_Active_Success_Pro_Dungeon(userHero.index, boardIndex)));
}

void TooltipSkill::ShowRaidSkillToolTip(const s_HeroData& hero, const s_UserHeroData& userHero,
                                        const SkillToolTipPlace& place, bool showHeroInfo, int heroGrade)
{
    Show(hero, userHero, place, showHeroInfo, heroGrade,
         PowerWithBonus(userHero, HVGuildManager::Instance()->HeroSkillAttackPercent(userHero)));
}

void TooltipSkill::Show(const s_HeroData& hero, const s_UserHeroData& userHero, const SkillToolTipPlace& place,
                        bool showHeroInfo, int heroGrade, int userPower)
{
    const bool isOwned = userHero.heroIndex != 0;
    const int grade = isOwned ? userHero.grade : heroGrade;
    const Form& form = FormOf(hero, showHeroInfo);
    bgSprite->height = form.height;
    skillContent->setPosition({0, form.skills, 0});
    attackObj->setPosition({0, form.attack, 0});
    heroInfoObj->setPosition({0, form.hero, 0});

    attackObj->setActive(hero.jobGroup == fights);
    attackLabel->text = formatText("[3e1306]{0}[-]", isOwned ? userPower : hero.StartPoint(hero.grade));
    heroInfoObj->setActive(showHeroInfo);
    if (showHeroInfo)
        SetHeroInfo(hero, grade);
    object().setActive(true);
    StandBeside(place);
    SetSkillInfo(isOwned ? userHero.own_skillList : hero.skillList, grade);
}

// The rows share the middle of their place.
void TooltipSkill::SetSkillInfo(const std::vector<int>& skills, int grade)
{
    constexpr float rowHeight = 84;
    ShowSkills(skillGroup->getBelow<HeroSkillItem>(true), skills, grade);
    const auto shown = skillGroup->getBelow<HeroSkillItem>();
    float y = rowHeight * float(shown.size() - 1) / 2;
    for (const auto& row : shown)
    {
        row->object().setPosition({0, y, 0});
        y -= rowHeight;
    }
}

void TooltipSkill::SetHeroInfo(const s_HeroData& hero, int grade)
{
    constexpr std::array rarities = {"", "character_normal_1", "character_rare_2", "character_legend_3"};
    constexpr int starSize = 50;
    if (hero.rare > 0 && hero.rare < int(rarities.size()))
        rareSprite->spriteName = rarities[size_t(hero.rare)];
    nameLabel->text = hero.name;
    jobLabel->text = GetHeroJobNameByJobIndex(hero.job);
    GradeMarkReposition(*starGroup, grade, starSize, 0);
}

// Beside the target, and before all panels of its screen. Its arrow points there also when the edge of the screen keeps
// the rest from standing in the middle.
void TooltipSkill::StandBeside(const SkillToolTipPlace& place)
{
    constexpr float before = -3000;
    constexpr int overScreen = 99;
    const std::array sides{vec2(0, 1), vec2(0, -1), vec2(-1, 0), vec2(1, 0)};
    const std::array arrows{bottomArrow, topArrow, rightArrow, leftArrow};
    const vec2 half = bgSprite->size() / 2.f * body->scale().x;

    vec2 offset{0};
    for (size_t i = 0; i < sides.size(); ++i)
    {
        const bool isHere = place.type == int(i);
        arrows[i]->setActive(isHere);
        arrows[i]->setPosition({-sides[i] * half, 0});
        if (isHere)
            offset = sides[i] * float(place.margin);
    }
    object().setParent(place.target, false);
    object().setPosition({offset, before});
    object().setParent(place.parent);
    object().setScale(vec3(1));
    if (const auto panel = place.target->getAbove<Panel>())
        object().get<Panel>()->depth = panel->depth + overScreen;

    const auto root = object().getAbove<UIRoot>();
    const vec2 room = glm::max(root->visibleSize() / 2.f - half, vec2(0));
    const vec2 at(root->object().toLocal(object().worldPosition()));
    body->setPosition({glm::clamp(at, -room, room) - at, 0});
}

} // namespace quillhaven
