/*
 * Lists the heroes of one job as cards, ranks them, and passes a touch on a card to the screen
 * around it. StartPopupV3HeroScroll has to run first: it fills and sorts userHeroDataList, and
 * FillCell and V3AutoScroll both count places in that order. A card keeps its own copy of its
 * hero, so later changes to the player's heroes reach it only through another itemSet.
 */
#include "production/queues/popup_v3_hero_scroll.h"

#include <algorithm>

#include "core/lessons.h"
#include "events/season/season_event_manager.h"
#include "heroes/hero_tables.h"
#include "heroes/rarity_colors.h"
#include "heroes/work/work_skills.h"
#include "production/queues/ui_popup_v3_hero_scroll.h"
#include "tutorial/hv_finger_manager.h"
#include "ui/localization_manager.h"

namespace quillhaven
{

const LayoutClasses popupV3HeroScrollClasses{classOf<PopupV3HeroScroll>, classOf<V3HeroItem>};

void V3HeroItem::describe(Class<V3HeroItem> c)
{
    using T = V3HeroItem;
    c.fields<&T::portrait, &T::npcNameLabel, &T::npcJopLabel, &T::heroGradeSprBG, &T::heroGradeSprBox, &T::buffGroup,
             &T::buffNotlabel, &T::useMark, &T::useLabel, &T::TagNewHero, &T::TagEventHero>();
}

void V3HeroItem::itemSet(const s_UserHeroData& hero, int unitIndex)
{
    constexpr int atWork = 509, inLab = 844, travelling = 845, skillHeight = 36;
    const s_HeroData& kind = GetCharAllDataByCharIndex(hero.heroIndex);
    userHeroData = hero;
    portrait->SetHeroIcon(hero.index);
    npcNameLabel->text = kind.name;
    npcJopLabel->text = GetHeroJobNameByJobIndex(hero.job);
    ShowRarity(kind.rare);
    buffNotlabel->setActive(ShowWorkSkills(buffGroup, hero, unitIndex, SkillWords::OnCard, skillHeight) == 0);
    useMark->setActive(hero.useHero != HERO_IDLE);
    // Whoever is neither at work nor in the lab gets the last text, an idle hero too; for that one
    // useMark is off.
    useLabel->text = Text(hero.useHero == HERO_AT_WORK ? atWork : hero.useHero == HERO_IN_LAB ? inLab : travelling);
    TagNewHero->setActive(hero.get_new);
    TagEventHero->setActive(SeasonEventManager::Instance()->IsCurrentSeasonEventBuffChar(hero.heroIndex));
}

void V3HeroItem::ShowRarity(int rare)
{
    const auto [card, edge] = ColorsOfRarity(rare);
    heroGradeSprBG->color = card;
    heroGradeSprBox->color = edge;
}

void V3HeroItem::on_click()
{
    object().getAbove<UIPopupV3HeroScroll>()->OpenHeroPop(*this);
}

void PopupV3HeroScroll::describe(Class<PopupV3HeroScroll> c)
{
    c.base<CellScroll>();
    c.field<&PopupV3HeroScroll::heroEmptyLabel>();
    c.method<&PopupV3HeroScroll::V3AutoScroll>();
}

bool PopupV3HeroScroll::CompareByHero(const s_UserHeroData& one, const s_UserHeroData& other)
{
    // Skills count first, then rarity, then grade: three skills at rarity 1 come before two at
    // rarity 5. Equal heroes must compare false, or the sort would break.
    const auto rank = [](const s_UserHeroData& hero) {
        return std::tuple(hero.own_skillList.size(), hero.rare, hero.grade);
    };
    return rank(one) > rank(other);
}

void PopupV3HeroScroll::StartPopupV3HeroScroll(int job, int exceptIndex, int freePassJob, int unitIndex)
{
    cur_unit_index = unitIndex;
    userHeroDataList = GetUserHeroAllDataByJob(job, exceptIndex, freePassJob);
    // Stable, so equals stay in the order in which they were fetched.
    std::ranges::stable_sort(userHeroDataList, CompareByHero);
    heroEmptyLabel->setActive(userHeroDataList.empty());
    ShowCells(int(userHeroDataList.size()));
    if (IsLed())
        mScroll->setEnabled(false);
}

void PopupV3HeroScroll::V3AutoScroll(int heroKind)
{
    // A busy one will not do, since OpenHeroPop turns them away. Without a match the list stays
    // where it is.
    const auto found = std::ranges::find_if(userHeroDataList, [heroKind](const s_UserHeroData& hero) {
        return hero.heroIndex == heroKind && hero.useHero == HERO_IDLE;
    });
    if (found != userHeroDataList.end())
        ShowCell(int(found - userHeroDataList.begin()), PointAt);
}

void PopupV3HeroScroll::FillCell(Object& cell, int place)
{
    cell.get<V3HeroItem>()->itemSet(userHeroDataList[size_t(place)], cur_unit_index);
}

} // namespace quillhaven
