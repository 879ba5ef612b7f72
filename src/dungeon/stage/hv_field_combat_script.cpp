/*
 * Puts a dungeon stage into the town and fits the common rules of StageObject to it. StageObject
 * decides what state the fight is in and calls the Show and Click methods here, which pass the
 * state to a floating HUD, add or remove the chest and answer touches. Touches on the place and on
 * the HUD both arrive at OnClickFieldCombatZone. StartHV_DGStagePrefab has to come first, because
 * the HUD it makes is used by nearly all the rest.
 */
#include "dungeon/stage/hv_field_combat_script.h"

#include "dungeon/dungeon_manager.h"
#include "dungeon/dungeon_requests.h"
#include "dungeon/party_choice.h"
#include "dungeon/stage/field_combat_hud.h"
#include "dungeon/stage/field_combat_reward_box.h"
#include "engine/ui/slider.h"
#include "events/season/season_event_manager.h"
#include "town/editing/field_input_manager.h"
#include "tutorial/tutorial_manager.h"
#include "tutorial/ui_user_guide_popup.h"
#include "ui/field_hud.h"
#include "ui/open_screen.h"

namespace quillhaven
{

namespace
{

constexpr int zoneLesson = 83; // the kind of tutorial that waits for the end of a fight

} // namespace

const LayoutClasses fieldCombatClasses{classOf<FieldCombatRewardBox>, classOf<HVFieldCombatScript>};

void HVFieldCombatScript::describe(Class<HVFieldCombatScript> c)
{
    using T = HVFieldCombatScript;
    c.base<StageObject>().fields<&T::uiHudPosition, &T::rewardBoxPosition>();
}

void HVFieldCombatScript::StartHV_DGStagePrefab(int board)
{
    boardIndex = board;
    // A second start for another board keeps the HUD and only connects it again.
    if (!hudPrefabObj)
        hudPrefabObj = AddFieldHud(e_FieldBalloonGroup::DungeonHUD, FieldCombatHud::prefab)->get<FieldCombatHud>();
    hudPrefabObj->SetHVFieldCombatScript(this, uiHudPosition);
    // This must come last: StageUpdate reaches ShowPlay, which uses the HUD without a test.
    StageUpdate();
}

bool HVFieldCombatScript::IsOfASeason() const
{
    return dungeonBoardAllDataTable.find(boardIndex).isOfSeason();
}

// A season brings its own scene.
int HVFieldCombatScript::StageTypeIndex() const
{
    const auto* season = SeasonEventManager::Instance()->GetCurrentSeasonEventUnitInfo();
    // When no season is running, even a fight of a season falls back to the scene of its own
    // stage.
    return IsOfASeason() && season ? season->stageTypeIndex : StageObject::StageTypeIndex();
}

// How it stands

void HVFieldCombatScript::on_update()
{
    if (!hudPrefabObj) // it goes a little before the town does
        return;
    StageObject::on_update();
    // The exchange stores the new value and compares it with the old, so the block runs once for
    // each change and not in every frame. The HUD then gets its other ready text.
    if (const bool isOver = IsTrailOver(boardIndex); std::exchange(isTrailOver, isOver) != isOver)
    {
        ShowPlay();
        DungeonManager::Instance()->ShortcutCheck();
    }
}

void HVFieldCombatScript::HideInfo()
{
    hudPrefabObj->StageInfo(e_StagePlay::None);
}

void HVFieldCombatScript::ShowPlay()
{
    hudPrefabObj->StageInfo(stageNowPlayType);
    // Won or lost, the fight has ended, and a tutorial that waits for this may go on.
    if (stageNowPlayType == e_StagePlay::Succeeded || stageNowPlayType == e_StagePlay::Failed)
        TutorialManager::Instance()->TutorialNextStepTimeJumpto(zoneLesson);
}

void HVFieldCombatScript::ShowTime(int secondsLeft)
{
    // The two waits have different full lengths, so each share is taken of its own. With 30 of 120
    // seconds left the share is a quarter. An accident and the help after it count as play time.
    if (stageNowPlayType == e_StagePlay::Delay)
        hudPrefabObj->UpdateDelayTime(shareOf(secondsLeft, StageData().stageDelayTime), secondsLeft);
    else
        hudPrefabObj->UpdateTimeProgerss(shareOf(secondsLeft, StageData().stageTime), secondsLeft);
}

void HVFieldCombatScript::ShowChest(const s_UserDungeonStageData& won)
{
    // The state can be shown again while the chest is still waiting. Without this test a second
    // chest would drop beside the first.
    if (rewardBoxPrefab)
        return;
    rewardBoxPrefab = addChild(rewardBoxPosition, "Prefabs/Q_UI_Prefabs/UI_NewDungeon/FieldCombatRewardBox")
                          ->get<FieldCombatRewardBox>();
    rewardBoxPrefab->StartRewardBoxAni(boardIndex, won);
}

void HVFieldCombatScript::HideChest()
{
    if (rewardBoxPrefab)
        rewardBoxPrefab->object().destroy();
}

// Touches

void HVFieldCombatScript::OnClickFieldCombatZone()
{
    // The flag is cleared before the touch is handled, because SucceededClick may set it again on
    // the way.
    DungeonManager::Instance()->IsStart_FieldReward = false;
    StageClick();
}

void HVFieldCombatScript::PlayingClick()
{
    hudPrefabObj->CashCompleteObjActive(true);
}

void HVFieldCombatScript::HelpParty()
{
    const auto town = FieldInputManager::Instance();
    // The common part sends the request and starts the scene of the help. Only the camera and the
    // selection belong to the town.
    StageObject::HelpParty();
    town->camMode = e_CameraMode::MOVE_TO_TARGET;
    town->Clean_SelectObject();
}

void HVFieldCombatScript::SucceededClick()
{
    const auto dungeons = DungeonManager::Instance();
    if (dungeons->rewarding.lasts()) // the server is about to end the stage
        return;
    // The stage has succeeded but no chest stands there, so nothing can be opened and the server
    // is asked directly to end it.
    if (!rewardBoxPrefab)
        return DBSend_GetRewardStageData(boardIndex, slotIndex, true, false, true);
    rewardBoxPrefab->BoxClick();
    // BoxClick may refuse, for instance when the storehouse is full. So the flag follows what
    // really happened and is not simply set to true.
    dungeons->IsStart_FieldReward = dungeons->rewardBoxOpen;
}

void HVFieldCombatScript::FailedClick()
{
    constexpr int strongerHeroes = 12;
    // While a reward request is under way the stage is about to change, and a second ending must
    // not start.
    if (DungeonManager::Instance()->rewarding.lasts())
        return;
    DungeonManager::Instance()->DungeonEndUIStart(boardIndex, slotIndex);
    OpenScreen<UIUserGuidePopup>()->UIUserGuidePopupStart(strongerHeroes, 0, 0);
}

} // namespace quillhaven
