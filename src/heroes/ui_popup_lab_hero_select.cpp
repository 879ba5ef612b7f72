/*
 * Presents one hero as a candidate for a lab and, when confirmed, hands the hero's index to the
 * open lab panel. LabHeroSelectStart must come first, since it stores the lab and the copy of the
 * hero that HeroSelectOk uses. Confirming and leaving both ask the tutorial before they act and
 * advance it afterwards.
 */
#include "heroes/ui_popup_lab_hero_select.h"

#include "heroes/hero_tables.h"
#include "heroes/hero_widgets.h"
#include "heroes/ui_panel_lab_script.h"
#include "quests/quest_manager.h"
#include "town/inhabitants/char_ani_controller.h"
#include "town/inhabitants/citizen_tables.h"
#include "town/input/character_script.h"
#include "tutorial/tutorial_manager.h"
#include "ui/open_screen.h"
#include "ui/popups/popup_motion.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

void UIPopupLabHeroSelect::describe(Class<UIPopupLabHeroSelect> c)
{
    using T = UIPopupLabHeroSelect;
    c.field("heroModelFrame", &T::heroModelFrame).field("NpcRank", &T::NpcRank).field("NpcName", &T::NpcName);
    c.field("BuffGroup", &T::BuffGroup).field("BuffNotSkill", &T::BuffNotSkill);
    c.click("okBtn", &T::HeroSelectOk).click("closeBtn", &T::ExitLabHeroSelect);
}

void UIPopupLabHeroSelect::LabHeroSelectStart(const FieldUnitPtr& _lab, const s_UserHeroData& hero)
{
    constexpr int apart = 48, atWork = 2;
    lab = _lab;
    userHeroData = hero;
    NpcName->text = GetCharAllDataByCharIndex(hero.heroIndex).name;
    ShowStars(*NpcRank, hero.grade, apart);
    ShowSkills(BuffGroup, hero.own_skillList, hero.grade);
    BuffNotSkill->setActive(hero.own_skillList.empty());
    const s_UiNpc& pose = UiNpcDataByInteractionKind(lab->unit_index, atWork, 0);
    // The pose needs both a figure and a table row with an index above 0; otherwise the figure
    // stays as ShowHeroFigure made it.
    if (const auto figure = ShowHeroFigure(heroModelFrame, hero.heroIndex); figure && pose.index > 0)
    {
        ControllerOf(*figure).CitizenFieldAniStart("None", pose.ani);
        figure->get<CharacterScript>()->ChangeWeapon(pose.weapon, pose.weapon_right);
    }
    object().get<PopupMotion>()->Open();
}

void UIPopupLabHeroSelect::HeroSelectOk()
{
    const auto tutorial = TutorialManager::Instance();
    if (!tutorial->TutorialPassByValue("PopupOk"))
        return;
    HVSoundManager::Instance()->StartSound(2);
    // Closes this popup and the list of heroes, looking each up because either may not be open.
    // userHeroData and lab are still read below, so closing must not destroy this object at once.
    for (const auto screen : {e_UiPanel_PopupLabHeroSelect, e_UiPanel_PopupLabHeroScroll})
        if (const auto popup = FindOpenPanel(screen))
            UiManager::Instance()->CloseUiPanelGameObj(*popup);
    // If the lab panel is not open the choice goes nowhere, but the tutorial and the quest still
    // move on.
    if (const auto screen = FindOpenScreen<UIPanelLabScript>(e_UiPanel_Lab))
        screen->HeroIndexSet(userHeroData.index);
    tutorial->TutorialNextStep("PopupOk");
    QuestManager::Instance()->QuestStateChange(eMissionKind::LAB_RESEARCH_COUNT, lab->unit_index, 1, false, false);
}

void UIPopupLabHeroSelect::ExitLabHeroSelect()
{
    const auto tutorial = TutorialManager::Instance();
    // The back button and the system's close call end up here too, so the tutorial can keep the
    // popup open against them as well.
    if (!tutorial->TutorialPassByValue("ExitButton"))
        return;
    HVSoundManager::Instance()->StartSound(2);
    object().get<PopupMotion>()->Close();
    tutorial->TutorialNextStep("ExitButton");
}

} // namespace quillhaven
