/*
 * Opens a list of heroes who fit the job of a workshop or a lab, under a title made from that job.
 * Both start methods fill title and list before PopupMotion opens the popup, and the exit closes
 * it the same way. The lab's version also remembers its lab, to pass it on with the hero who is
 * touched.
 */
#include "production/ui_popup_v3_hero_scroll.h"

#include "engine/text.h"
#include "heroes/hero_tables.h"
#include "heroes/ui_popup_lab_hero_select.h"
#include "production/popup_v3_hero_scroll.h"
#include "tutorial/tutorial_manager.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/popups/popup_motion.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

void UIPopupV3HeroScroll::describe(Class<UIPopupV3HeroScroll> c)
{
    using T = UIPopupV3HeroScroll;
    c.field("heroScrollTitle", &T::heroScrollTitle).field("heroList", &T::heroList);
    c.click("exitBtn", &T::ExitV3HeroScroll);
}

void UIPopupLabHeroScroll::describe(Class<UIPopupLabHeroScroll> c)
{
    c.base<UIPopupV3HeroScroll>();
}

void UIPopupV3HeroScroll::V3HeroScrollStart(const FieldUnitPtr& workshop)
{
    constexpr int choose = 182, canDoAnything = 12;
    const FieldUnitData_DB& kind = workshop->_unit_DB();
    heroScrollTitle->text = Text(choose) + GetHeroJobNameByJobIndex(kind.job);
    heroList->StartPopupV3HeroScroll(kind.job, workshop->cur_hero_user_index, canDoAnything, workshop->unit_index);
    object().get<PopupMotion>()->Open();
}

void UIPopupLabHeroScroll::LabHeroScrollStart(const FieldUnitPtr& _lab)
{
    constexpr int needs = 144, nobody = -1;
    // Kept because OpenHeroPop runs later, on a touch, and must still know the lab.
    lab = _lab;
    const FieldUnitData_DB& kind = lab->_unit_DB();
    heroScrollTitle->text = kind.name + Text(needs) + GetHeroJobNameByJobIndex(kind.job);
    heroList->StartPopupV3HeroScroll(kind.job, lab->cur_hero_user_index, nobody, 0);
    object().get<PopupMotion>()->Open();
}

void UIPopupLabHeroScroll::OpenHeroPop(const s_UserHeroData& hero)
{
    const auto tutorial = TutorialManager::Instance();
    // The tutorial is asked with the hero's kind as text, so it can insist on a certain hero; the
    // same text reports the step as done below.
    if (!tutorial->TutorialPassByValue(toText(hero.heroIndex)))
        return;
    HVSoundManager::Instance()->StartSound(2);
    // Goes by index, the player's own hero, and not by heroIndex as the tutorial does.
    TagGetNewHero(hero.index, false);
    OpenScreen<UIPopupLabHeroSelect>(e_UiPanel_PopupLabHeroSelect)->LabHeroSelectStart(lab, hero);
    tutorial->TutorialNextStep(toText(hero.heroIndex));
}

void UIPopupV3HeroScroll::ExitV3HeroScroll()
{
    constexpr int click = 2;
    HVSoundManager::Instance()->StartSound(click);
    object().get<PopupMotion>()->Close();
}

} // namespace quillhaven
