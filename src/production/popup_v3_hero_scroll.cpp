/*
 * Lists the heroes for a job and passes the touched one on to the screen above.
 * StartPopupV3HeroScroll has to fill and sort userHeroDataList before it shows cells, because
 * FillCell reads that list by place. V3AutoScroll searches the same list, so a place found there
 * is also the number of the cell.
 */
#include "production/popup_v3_hero_scroll.h"

#include <algorithm>

#include "heroes/hero_tables.h"
#include "production/ui_popup_v3_hero_scroll.h"
#include "tutorial/hv_finger_manager.h"
#include "tutorial/tutorial_manager.h"
#include "ui/localization_manager.h"

namespace quillhaven
{

void V3HeroItem::describe(Class<V3HeroItem> c)
{
    c.field("portrait", &V3HeroItem::portrait).field("heroName", &V3HeroItem::heroName);
    c.field("useMark", &V3HeroItem::useMark).field("useLabel", &V3HeroItem::useLabel);
}

void V3HeroItem::itemSet(const s_UserHeroData& hero, int /*place*/, int /*unitIndex*/)
{
    constexpr int atWork = 509, inLab = 844, travelling = 845;
    // The cell keeps its own copy, and on_click judges by this one, not by the list.
    userHeroData = hero;
    portrait->SetHeroIcon(hero.index);
    heroName->text = GetCharAllDataByCharIndex(hero.heroIndex).name;
    useMark->setActive(hero.useHero != HERO_IDLE);
    // Travelling is what remains: it stands for any state that is neither at work nor in the lab.
    useLabel->text = Text(hero.useHero == HERO_AT_WORK ? atWork : hero.useHero == HERO_IN_LAB ? inLab : travelling);
}

void V3HeroItem::on_click()
{
    if (userHeroData.useHero == HERO_IDLE)
        object().getAbove<UIPopupV3HeroScroll>()->OpenHeroPop(userHeroData);
}

void PopupV3HeroScroll::describe(Class<PopupV3HeroScroll> c)
{
    c.base<CellScroll>();
    c.field("heroEmptyLabel", &PopupV3HeroScroll::heroEmptyLabel);
    c.method("V3AutoScroll", &PopupV3HeroScroll::V3AutoScroll);
}

bool PopupV3HeroScroll::CompareByHero(const s_UserHeroData& one, const s_UserHeroData& other)
{
    // The number of skills decides first, then rare, then grade: three skills with rare 1 come
    // before two skills with rare 5.
    const auto rank = [](const s_UserHeroData& hero) {
        return std::tuple(hero.own_skillList.size(), hero.rare, hero.grade);
    };
    // Strictly greater, as sorting demands: equal heroes are not before each other, and the stable
    // sort leaves them in the order they came in.
    return rank(one) > rank(other);
}

void PopupV3HeroScroll::StartPopupV3HeroScroll(int job, int exceptIndex, int freePassJob, int unitIndex)
{
    cur_unit_index = unitIndex;
    userHeroDataList = GetUserHeroAllDataByJob(job, exceptIndex, freePassJob);
    std::ranges::stable_sort(userHeroDataList, CompareByHero);
    heroEmptyLabel->setActive(userHeroDataList.empty());
    ShowCells(int(userHeroDataList.size()));
    if (TutorialManager::Instance()->TutorialState())
        mScroll->setEnabled(false);
}

void PopupV3HeroScroll::V3AutoScroll(int heroKind)
{
    const auto found = std::ranges::find_if(userHeroDataList, [heroKind](const s_UserHeroData& hero) {
        return hero.heroIndex == heroKind && hero.useHero == HERO_IDLE;
    });
    // Heroes of the kind who are busy are passed over, since a touch on them does nothing. If none
    // is idle, the list stays where it is.
    if (found != userHeroDataList.end())
        ShowCell(int(found - userHeroDataList.begin()), PointAt);
}

void PopupV3HeroScroll::FillCell(Object& cell, int place)
{
    cell.get<V3HeroItem>()->itemSet(userHeroDataList[size_t(place)], place, cur_unit_index);
}

} // namespace quillhaven
