/*
 * Lets the player choose a hero for a building, with one screen for workshops and one for labs on
 * top of the same list. Each start method stores the building, which ShowHero hands on to the next
 * popup. A touched card comes back through OpenHeroPop, which turns busy heroes away and leaves it
 * to the screen's own ShowHero which popup follows.
 */
#include "production/queues/ui_popup_v3_hero_scroll.h"

#include "core/lessons.h"
#include "engine/text.h"
#include "heroes/hero_tables.h"
#include "heroes/inn/inn_requests.h"
#include "heroes/inn/ui_panel_hero_hotel_script.h"
#include "heroes/work/ui_popup_lab_hero_select.h"
#include "heroes/work/work_skills.h"
#include "production/queues/popup_v3_hero_scroll.h"
#include "production/queues/ui_panel_third_production.h"
#include "production/queues/ui_popup_v3_hero_select.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

const GameScreen<UIPopupLabHeroScroll> popupLabHeroScrollScreen{e_UiPanel_PopupLabHeroScroll,
                                                                "UIPanelPopupLabHeroScroll"};
const GameScreen<UIPopupV3HeroScroll> popupV3HeroScrollScreen{e_UiPanel_PopupV3HeroScroll, "UIPanelPopupV3HeroScroll"};

void UIPopupV3HeroScroll::describe(Class<UIPopupV3HeroScroll> c)
{
    using T = UIPopupV3HeroScroll;
    c.fields<&T::heroScrollTitle, &T::heroList>();
    c.click("exitBtn", &T::ExitBtnClick).click("innBtn", &T::InnBtnClick).lesson();
}

void UIPopupLabHeroScroll::describe(Class<UIPopupLabHeroScroll> c)
{
    c.base<UIPopupV3HeroScroll>();
}

void UIPopupV3HeroScroll::V3HeroScrollStart(const FieldUnitPtr& workshop)
{
    constexpr int choose = 182;
    building = workshop;
    const FieldUnitData_DB& kind = workshop->_unit_DB();
    heroScrollTitle->text = Text(choose) + GetHeroJobNameByJobIndex(kind.job);
    heroList->StartPopupV3HeroScroll(kind.job, workshop->cur_hero_user_index, jobOfAnyWorkshop, workshop->unit_index);
}

void UIPopupLabHeroScroll::LabHeroScrollStart(const FieldUnitPtr& lab)
{
    constexpr int needs = 144, nobody = -1;
    building = lab;
    const FieldUnitData_DB& kind = lab->_unit_DB();
    heroScrollTitle->text = kind.name + Text(needs) + GetHeroJobNameByJobIndex(kind.job);
    // Unlike a workshop, a lab takes no heroes who can do anything, hence -1. The cards get 0
    // where a workshop gives its kind.
    heroList->StartPopupV3HeroScroll(kind.job, lab->cur_hero_user_index, nobody, 0);
}

void UIPopupV3HeroScroll::OpenHeroPop(V3HeroItem& item)
{
    const s_UserHeroData& hero = item.userHeroData;
    const bool isIdle = hero.useHero == HERO_IDLE;
    // A busy hero never opens anything; ClicksWhenBusy decides only whether the touch is heard.
    if (isIdle || ClicksWhenBusy())
        PlayClick();
    if (!isIdle)
        return;
    doGuided(toText(hero.heroIndex), [&] {
        // The mark goes in two places: in the player's data, and on the card, which holds a copy
        // and would not notice.
        TagGetNewHero(hero.index, false);
        item.SetSelectBox();
        ShowHero(hero);
    });
}

void UIPopupV3HeroScroll::ShowHero(const s_UserHeroData& hero)
{
    OpenScreen<UIPopupV3HeroSelect>()->V3HeroSelectStart(*building, hero);
}

void UIPopupLabHeroScroll::ShowHero(const s_UserHeroData& hero)
{
    OpenScreen<UIPopupLabHeroSelect>()->LabHeroSelectStart(building, hero);
}

void UIPopupV3HeroScroll::InnBtnClick()
{
    PlayClick();
    // This screen closes with the others, so the inn does not open on top of the workshop.
    UiManager::Instance()->CloseUIExceptMain();
    DBSend_ResetInnHeroBuyList(INN_RESET_TIME); // it looks for who is missing now
    OpenScreen<UIPanelHeroHotelScript>()->StartHeroHotel(UIPanelHeroHotelScript::toHire);
}

void UIPopupV3HeroScroll::Close()
{
    GuidedScreen::Close();
    // The choice may have been for a lab, with no such panel open. Otherwise its tag is counted
    // anew, since touched heroes are no longer new, and its finger returns if nobody was chosen.
    if (const auto workshop = FindOpenScreen<UIPanelThirdProductionScript>())
        workshop->HeroMainNewTagChk();
}

} // namespace quillhaven
