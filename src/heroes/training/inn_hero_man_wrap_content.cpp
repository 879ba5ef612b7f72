#include "heroes/training/inn_hero_man_wrap_content.h"

#include <algorithm>

#include "core/lessons.h"
#include "engine/text.h"
#include "engine/ui/button.h"
#include "heroes/hero_tables.h"
#include "heroes/hero_widgets.h"
#include "heroes/rarity_colors.h"
#include "heroes/training/ui_panel_training_main_script.h"
#include "tutorial/hv_finger_manager.h"
#include "ui/localization_manager.h"
#include "ui/sound_manager.h"
#include "ui/widgets/long_press_tool_tip.h"

namespace quillhaven
{

namespace
{

// What keeps the hero from anything else, as a text; 0: nothing.
int Occupation(const s_UserHeroData& hero)
{
    constexpr int onRaid = 1524, occupations[] = {0, 845, 844, 509};
    return hero.raidStageIdx > 0 ? onRaid : occupations[std::clamp(hero.useHero, 0, 3)];
}

} // namespace

bool CanBeUsedUp(const s_UserHeroData& hero)
{
    return Occupation(hero) == 0 && hero.lock_hero == 0;
}

const LayoutClasses innHeroManWrapContentClasses{classOf<InnHeroManPrefabScript>, classOf<InnHeroManWrapContent>};

void InnHeroManPrefabScript::describe(Class<InnHeroManPrefabScript> c)
{
    using T = InnHeroManPrefabScript;
    c.fields<&T::heroTexture, &T::heroNameLabel, &T::heroGrade, &T::atkLabel, &T::TagDungeon, &T::TagDungeonLabel,
             &T::TagPlusBuff, &T::LabelPlusBuff, &T::TagNewHero, &T::lockSprite, &T::SelectSlotBase, &T::SelectSlotObj,
             &T::heroGradeSprBG, &T::heroGradeSprBox>();
}

void InnHeroManPrefabScript::on_create()
{
    object().get<Button>()->onClick = {callOf(this, &InnHeroManPrefabScript::Click)};
    object().get<LongPressToolTip>()->ActiveTooltipCallback =
        callOf(TrainingHallOf(*this), &UIPanelTrainingMainScript::LongPressToolTip);
}

void InnHeroManPrefabScript::SetHeroIcon(HeroCells cells, const s_UserHeroData& hero, int workGrade)
{
    const s_HeroData& kind = GetCharAllDataByCharIndex(hero.heroIndex);
    const bool isForWork = cells == HeroCells::Work, isMaterial = cells == HeroCells::Materials;
    const int occupation = Occupation(hero), bonus = isForWork ? hero.grade - workGrade : 0;
    const bool isChosen = isMaterial ? hero.target_slot : hero.focus_slot;
    const auto [card, edge] = ColorsOfRarity(kind.rare);

    heroUserIndex = hero.index;
    object().get<LongPressToolTip>()->SetHeroUserIndex(hero.index);
    heroTexture->texture = HeroPortrait(hero.heroIndex);
    heroGradeSprBG->color = card;
    heroGradeSprBox->color = edge;
    heroNameLabel->text = isForWork ? kind.name : GetHeroJobNameByJobIndex(hero.job);
    for (size_t star = 0; star < heroGrade->childCount(); ++star)
        heroGrade->child(star)->setActive(int(star) < hero.grade);
    atkLabel->object().setActive(hero.job_group == fighters);
    atkLabel->text = "+" + toText(hero.point + PowerOfAccessories(hero));
    TagDungeon->setActive(occupation != 0);
    TagDungeonLabel->text = occupation != 0 ? Text(occupation) : "";
    TagPlusBuff->setActive(bonus > 0);
    LabelPlusBuff->text = formatText("+{0}%", bonus);
    TagNewHero->setActive(hero.get_new);
    lockSprite->setActive(hero.lock_hero == 1);
    SelectSlotBase->setActive(occupation != 0 || (hero.lock_hero == 1 ? isMaterial : isChosen));
    SelectSlotObj->setActive(isChosen);
}

void InnHeroManPrefabScript::Click()
{
    doGuided(toText(GetUserHeroDataByUserIndex(heroUserIndex).heroIndex), [this] {
        PlayClick();
        if (onChosen)
            onChosen(heroUserIndex);
    });
}

void InnHeroManWrapContent::describe(Class<InnHeroManWrapContent> c)
{
    c.base<CellScroll>();
}

void InnHeroManWrapContent::SetHeroGroup(HeroCells kind, const UserHeroes& listed, int forWork)
{
    cells = kind;
    workGrade = forWork;
    heroes.clear();
    std::ranges::transform(listed, std::back_inserter(heroes), &s_UserHeroData::index);
    ShowCells(int(heroes.size()));
}

void InnHeroManWrapContent::FillCell(Object& cell, int place)
{
    const auto hero = cell.get<InnHeroManPrefabScript>();
    hero->SetHeroIcon(cells, GetUserHeroDataByUserIndex(heroes[size_t(place)]), workGrade);
    hero->onChosen = onChosen;
}

void InnHeroManWrapContent::HeroAutoScroll(int hero)
{
    const auto found = std::ranges::find(heroes, hero);
    if (found != heroes.end())
        ShowCell(int(found - heroes.begin()), [](Object&) {});
}

void InnHeroManWrapContent::HeroTutorialAutoScroll(int heroKind)
{
    const auto found = std::ranges::find_if(heroes, [heroKind](int index) {
        const s_UserHeroData hero = GetUserHeroDataByUserIndex(index);
        return hero.heroIndex == heroKind && Occupation(hero) == 0;
    });
    if (found != heroes.end())
        ShowCell(int(found - heroes.begin()), PointAt);
}

} // namespace quillhaven
