/*
 * Shows a cooking workshop and who runs it, and lets the player put another hero in charge.
 * StartUIPanelThirdProduction has to come first, as it sets the unit that the other methods work
 * on. HeroIndexSet changes the unit and the heroes here at once and sends the change to the
 * server, whose answer comes back through SetProdManagerCallBack.
 */
#include "production/third/ui_panel_third_production.h"

#include <algorithm>

#include "heroes/hero_tables.h"
#include "heroes/hero_widgets.h"
#include "heroes/user_heroes.h"
#include "heroes/work_skills.h"
#include "production/product_requests.h"
#include "production/ui_popup_v3_hero_scroll.h"
#include "quests/quest_manager.h"
#include "town/input/unit_model_script.h"
#include "town/input/unit_parts.h"
#include "town/map/field_unit_manager.h"
#include "tutorial/tutorial_click_finger_script.h"
#include "tutorial/tutorial_manager.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

void UIPanelThirdProductionScript::describe(Class<UIPanelThirdProductionScript> c)
{
    using T = UIPanelThirdProductionScript;
    c.field("tileLabel", &T::tileLabel).field("npcName", &T::npcName).field("npcImg", &T::npcImg);
    c.field("TagNewHero", &T::TagNewHero).field("_finger", &T::_finger);
    c.click("heroBtn", &T::OpenHeroListSelect).click("exitBtn", &T::ExitBtnClick);
    c.method("FieldUnitUpgradeComplete", &T::FieldUnitUpgradeComplete);
    // HeroIndexSet hands this name to the server request as text, so both strings must stay the
    // same.
    c.method("SetProdManagerCallBack", &T::SetProdManagerCallBack);
}

void UIPanelThirdProductionScript::StartUIPanelThirdProduction(const FieldUnitPtr& kitchen, bool)
{
    fieldUnit = kitchen;
    tileLabel->text = kitchen->_unit_DB().name;
    HeroSet();
}

void UIPanelThirdProductionScript::HeroSet()
{
    constexpr int nobody = 22314;
    // The unit holds the index of the player's own hero, while name and portrait go by heroIndex,
    // the kind. A kind of 0 shows the text for nobody and no picture.
    const int kind = GetUserHeroDataByUserIndex(fieldUnit->cur_hero_user_index).heroIndex;
    npcName->text = kind > 0 ? GetCharAllDataByCharIndex(kind).name : Text(nobody);
    npcImg->texture = kind > 0 ? HeroPortrait(kind) : nullptr;
    HeroMainNewTagChk();
}

void UIPanelThirdProductionScript::HeroMainNewTagChk()
{
    constexpr int fromAbove = 4;
    const int manager = fieldUnit->cur_hero_user_index;
    const auto candidates = GetUserHeroAllDataByJob(fieldUnit->_unit_DB().job, manager, jobOfAnyWorkshop);
    TagNewHero->setActive(std::ranges::any_of(candidates, &s_UserHeroData::get_new));
    // The finger shows only while the workshop has no hero, which is index 0, and no tutorial is
    // running.
    const bool beckons = manager == 0 && !TutorialManager::Instance()->TutorialState();
    _finger->object().setActive(beckons);
    if (beckons)
        _finger->StartTutorialClickFinger(fromAbove, false);
}

void UIPanelThirdProductionScript::OpenHeroListSelect()
{
    const auto tutorial = TutorialManager::Instance();
    HVSoundManager::Instance()->StartSound(2);
    // If the tutorial refuses the touch, nothing opens and the finger stays; the sound has been
    // played by then.
    if (!tutorial->TutorialPassByValue("OpenHeroList"))
        return;
    _finger->object().setActive(false);
    OpenScreen<UIPopupV3HeroScroll>(e_UiPanel_PopupV3HeroScroll)->V3HeroScrollStart(fieldUnit);
    tutorial->TutorialNextStep("OpenHeroList");
}

void UIPanelThirdProductionScript::HeroIndexSet(int hero)
{
    // Stores the new hero and keeps the former one, who is needed below: going from 3 to 8 sets 3
    // idle and 8 to work, and sends both to the server. The former is set idle first, so that
    // choosing the same hero again still ends with him at work.
    const int former = std::exchange(fieldUnit->cur_hero_user_index, hero);
    UseDungeonHeroListByUserIndex(former, HERO_IDLE);
    UseDungeonHeroListByUserIndex(hero, HERO_AT_WORK);
    FieldUnitManager::Instance()->FieldHeroGuidSet(fieldUnit->guid, hero);
    DBSend_Get_SetProdManager(e_ServerPHPType::Funit, fieldUnit->guid, hero, former, object(),
                              "SetProdManagerCallBack");
    if (const auto model = PartOf<unit_model_script>(fieldUnit))
        model->ChangeUnitNpcV3();
    RenewHeroListAll();
    HeroSet();
}

void UIPanelThirdProductionScript::SetProdManagerCallBack()
{
    // The quest and the tutorial step move on here, not in HeroIndexSet, so they wait for the
    // callback of the request.
    QuestManager::Instance()->QuestStateChange(eMissionKind::THIRD_PRODUCTION_MANAGER_CHANGE, fieldUnit->unit_index, 1,
                                               false, false);
    TutorialManager::Instance()->TutorialNextStep("PopupOk");
}

void UIPanelThirdProductionScript::FieldUnitUpgradeComplete()
{
    // Can be called by its name, so it checks for a workshop and opens nothing without one.
    if (fieldUnit)
        OpenScreen<UIBuildLevelUpPopup>(e_UiPanel_BuildLevelUp)->UIBuildLevelUpPopupStart(fieldUnit, productLeftItem);
}

void UIPanelThirdProductionScript::ExitBtnClick()
{
    HVSoundManager::Instance()->StartSound(2);
    UiManager::Instance()->CloseUiPanelGameObj(object());
}

} // namespace quillhaven
