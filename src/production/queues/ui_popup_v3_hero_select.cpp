/*
 * Sets the present manager of a workshop beside a candidate, and on the OK button hands the
 * candidate on to the workshop's screen. V3HeroSelectStart must run first, because it keeps the
 * hero whose index V3HeroSelectOk passes on later. WorkshopHero::Show fills both halves; they
 * differ in the hero and in the wording of the skills.
 */
#include "production/queues/ui_popup_v3_hero_select.h"

#include "events/season/season_event_manager.h"
#include "heroes/hero_tables.h"
#include "heroes/hero_widgets.h"
#include "heroes/user_heroes.h"
#include "production/queues/ui_panel_third_production.h"
#include "ui/open_screen.h"
#include "ui/screen_list.h"

namespace quillhaven
{

const GameScreen<UIPopupV3HeroSelect> popupV3HeroSelectScreen{
    e_UiPanel_PopupV3HeroSelect, "UIPanelPopupV3HeroSelect", {.z = -1500}};
const LayoutClasses workshopHeroClass{classOf<WorkshopHero>};

void WorkshopHero::describe(Class<WorkshopHero> c)
{
    using T = WorkshopHero;
    c.fields<&T::NpcFrame, &T::NpcRank, &T::NpcName, &T::BuffSkillGroup, &T::BuffNotLabel, &T::TagEventHero>();
}

void WorkshopHero::Show(const s_UserHeroData& hero, int workshop, SkillWords words)
{
    constexpr int starWidth = 45, skillHeight = 46;
    constexpr int atWork = 2, anyWork = 25;
    const bool canDoAnything = hero.job == jobOfAnyWorkshop;
    NpcName->text = GetCharAllDataByCharIndex(hero.heroIndex).name;
    ShowStars(*NpcRank, hero.grade, starWidth);
    ShowHeroAtWork(NpcFrame, hero.heroIndex, workshop, canDoAnything ? anyWork : atWork);
    const bool helps = ShowWorkSkills(BuffSkillGroup, hero, workshop, words, skillHeight) > 0;
    // The label is for a hero who has skills, or can do any work, and still adds nothing here. One
    // with another job and an empty own_skillList gets neither skills nor label.
    BuffNotLabel->setActive(!helps && (canDoAnything || !hero.own_skillList.empty()));
    TagEventHero->setActive(SeasonEventManager::Instance()->IsCurrentSeasonEventBuffChar(hero.heroIndex));
}

void UIPopupV3HeroSelect::describe(Class<UIPopupV3HeroSelect> c)
{
    using T = UIPopupV3HeroSelect;
    c.fields<&T::beforeNpc, &T::afterNpc, &T::arrow>();
    c.click("okBtn", &T::V3HeroSelectOk).click("closeBtn", &T::ExitBtnClick);
}

void UIPopupV3HeroSelect::V3HeroSelectStart(const FieldUnit& workshop, const s_UserHeroData& hero)
{
    constexpr float besideManager = 230;
    const s_UserHeroData manager = GetUserHeroDataByUserIndex(workshop.cur_hero_user_index);
    // An index of 0 or below means that nobody runs the workshop. The first half and the arrow are
    // then hidden, and the candidate stands at x 0 instead of 230.
    const bool hasManager = manager.index > 0;
    userHeroData = hero;
    beforeNpc->object().setActive(hasManager);
    arrow->setActive(hasManager);
    if (hasManager)
        beforeNpc->Show(manager, workshop.unit_index, SkillWords::OfFormer);
    afterNpc->Show(hero, workshop.unit_index, SkillWords::OfCandidate);
    afterNpc->object().setPosition({hasManager ? besideManager : 0, 0, 0});
}

void UIPopupV3HeroSelect::V3HeroSelectOk()
{
    const auto workshop = FindOpenScreen<UIPanelThirdProductionScript>();
    // Take is evaluated first, so it runs even when no workshop screen was found.
    if (Take(e_UiPanel_PopupV3HeroScroll) && workshop)
        workshop->HeroIndexSet(userHeroData.index);
}

} // namespace quillhaven
