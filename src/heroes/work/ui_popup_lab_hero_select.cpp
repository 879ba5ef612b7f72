#include "heroes/work/ui_popup_lab_hero_select.h"

#include "core/lessons.h"
#include "heroes/hero_tables.h"
#include "heroes/hero_widgets.h"
#include "heroes/work/ui_panel_lab_script.h"
#include "heroes/work/work_skills.h"
#include "quests/quest_manager.h"
#include "tutorial/tutorial_manager.h"
#include "ui/open_screen.h"
#include "ui/screen_list.h"

namespace quillhaven
{

const GameScreen<UIPopupLabHeroSelect> popupLabHeroSelectScreen{
    e_UiPanel_PopupLabHeroSelect, "UIPanelPopupLabHeroSelect", {.z = -1500}};

void UIPopupLabHeroSelect::describe(Class<UIPopupLabHeroSelect> c)
{
    using T = UIPopupLabHeroSelect;
    c.fields<&T::heroModelFrame, &T::NpcRank, &T::NpcName, &T::BuffGroup, &T::BuffNotSkill>();
    c.click("okBtn", &T::HeroSelectOk).click("closeBtn", &T::ExitBtnClick);
}

void UIPopupLabHeroSelect::LabHeroSelectStart(const FieldUnitPtr& _lab, const s_UserHeroData& hero)
{
    constexpr int apart = 48, skillHeight = 46, atWork = 2;
    lab = _lab;
    userHeroData = hero;
    NpcName->text = GetCharAllDataByCharIndex(hero.heroIndex).name;
    ShowStars(*NpcRank, hero.grade, apart);
    ShowWorkSkills(BuffGroup, hero, anyWorkshop, SkillWords::OfCandidate, skillHeight);
    BuffNotSkill->setActive(hero.own_skillList.empty());
    ShowHeroAtWork(heroModelFrame, hero.heroIndex, lab->unit_index, atWork);
}

void UIPopupLabHeroSelect::HeroSelectOk()
{
    if (!Take(e_UiPanel_PopupLabHeroScroll))
        return;
    if (const auto screen = FindOpenScreen<UIPanelLabScript>())
        screen->HeroIndexSet(userHeroData.index);
    TutorialManager::Instance()->TutorialNextStep("PopupOk"_lesson);
    QuestManager::Instance()->QuestStateChange(eMissionKind::LAB_RESEARCH_COUNT, lab->unit_index, 1);
}

} // namespace quillhaven
