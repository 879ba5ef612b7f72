/*
 * Runs the town's scene from its start. on_start enters the town and shows the loading panel, then
 * on_update calls LoadTown each frame while the second-level state is that of loading, and listens
 * to the back key once it is that of playing. The Change, Close and Open methods are targets for
 * buttons: each plays the click and hands the work to FieldInputManager, so no editing state is
 * held here.
 */
#include "town/field_game.h"

#include "core/field_load_manager.h"
#include "core/state_manager.h"
#include "core/video_player_manager.h"
#include "engine/runtime.h"
#include "events/gifts/ui_survey_popup.h"
#include "quests/main_quest.h"
#include "quests/quest_balloon.h"
#include "town/editing/field_input_manager.h"
#include "town/editing/ui_touch_state.h"
#include "ui/back_key.h"
#include "ui/open_screen.h"
#include "ui/popups/ui_popup_game_play_end.h"
#include "ui/sound_manager.h"
#include "ui/ui_main.h"
#include "ui/ui_panel_loading.h"

namespace quillhaven
{

namespace
{

void AskWhetherToLeave()
{
    // A survey with an index above 0 takes the place of the usual question about leaving.
    if (surveyInfo.survey_index > 0)
        OpenScreen<UISurveyPopup>()->UISurveyPopupStart();
    else
        OpenScreen<UIPopupGamePlayEndScript>()->ZazevPlayEndPopup();
}

} // namespace

const LayoutClasses fieldGameClass{classOf<CFieldGame>};

void CFieldGame::on_create()
{
    runtime().frameRate = 60;
}

void CFieldGame::on_start()
{
    constexpr int townMusic = 1;

    const auto state = StateManager::Instance();
    const auto town = FieldLoadManager::Instance();
    state->Set_Game_scene_num(FIELD_GAME_SCENE);
    // The change of scene counts as over from here on, before the loading begins.
    state->activeChangeScene = false;
    UiManager::Instance()->ResetLoadingObject(true);
    town->EnterTown();
    // One flag covers moves between friends' towns and home; it picks the picture for a visit,
    // otherwise the one for the player's own town.
    const LoadingImage image = state->isMovingFriendAndHome ? LoadingImage::Visit : LoadingImage::OwnTown;
    town->gLoadingUI->StartUIPanelLoading(image);
    if (!VideoPlayerManager::Instance()->isPlayIntro) // the film has music of its own
        HVSoundManager::Instance()->StartSound(townMusic);
}

void CFieldGame::on_update()
{
    const auto state = StateManager::Instance();
    if (state->GetLevel_2_State() == L2_PLAY_FIELD_GAME && IsBackPressed())
        PressBack();
    // The state is read afresh, since the back key above may have changed it. A paused game does
    // not go on loading.
    if (!state->activeGamePause && state->GetLevel_2_State() == L2_LOAD_FIELD_GAME)
        LoadTown();
}

void CFieldGame::LoadTown()
{
    const auto town = FieldLoadManager::Instance();
    // One call per frame, with the label updated after it, so the player sees how far it is.
    // Nothing here ends the loading: the calls stop when the second-level state changes.
    town->LoadingData();
    town->gLoadingUI->IndicatorLabelUpdate(FieldLoadManager::Progress());
}

// One press does one thing: what is nearest to the player ends.
void CFieldGame::PressBack()
{
    // The order of the branches is the rule: open panels, then an edit of the town or castle, then
    // the quest balloon, then bubbles and small windows. The last two are tried in turn, and
    // PutAwayWindows is not called if PutAwayBubble has closed something. Only if both answer
    // false is the player asked about leaving.
    const auto state = StateManager::Instance();
    const auto screens = UiManager::Instance();
    // May be null, as the world need not hold a quest object; the branch below tests it.
    const auto quests = world().first<MainQuest>();
    if (screens->ActivePanelCount() > 0)
        screens->AndroidBackBtnClickCall();
    else if (state->activeFieldEditState || state->activeCastleEditState)
        FieldInputManager::Instance()->Close_EditUI_CANCEL(0, false);
    else if (quests && quests->IsBalloonShown())
        quests->questBalloon->get<QuestBalloon>()->QuestBalloonExit({});
    else if (!screens->GetUiMainScript()->PutAwayBubble() && !PutAwayWindows())
        AskWhetherToLeave();
}

// Each is heard before it does its work.
template <class Press>
static void Click(Press press)
{
    PlayClick();
    // Dereferenced without a test, so the buttons need a FieldInputManager in the scene.
    press(*FieldInputManager::Instance());
}

void CFieldGame::CancelEdit(bool keepEdit)
{
    // keepEdit is passed on as it is; it is all that sets the two cancel buttons apart.
    Click([=](FieldInputManager& input) { input.Close_EditUI_CANCEL(0, keepEdit); });
}

void CFieldGame::Close_EditUI_OK()
{
    Click([](FieldInputManager& input) { input.Close_EditUI_OK(); });
}

void CFieldGame::Close_EditUI_INVEN()
{
    Click([](FieldInputManager& input) { input.Close_EditUI_INVEN(); });
}

void CFieldGame::Change_EditUI_ROTATE()
{
    Click([](FieldInputManager& input) { input.Roatate_SelectObject(true); });
}

void CFieldGame::Change_EditUI_ADD()
{
    Click([](FieldInputManager& input) { input.Add_Replace_SelectObject(); });
}

void CFieldGame::Change_EditUI_UNIT()
{
    Click([](FieldInputManager& input) { input.Change_Unit_Mode(); });
}

void CFieldGame::Change_EditUI_ROAD()
{
    Click([](FieldInputManager& input) { input.Change_Road_Mode(); });
}

void CFieldGame::Change_EditUI_DELETE()
{
    Click([](FieldInputManager& input) { input.Delete_SelectObject(); });
}

void CFieldGame::Open_BuildStore_UI()
{
    Click([](FieldInputManager& input) { input.Open_BuildStore_Mode(); });
}

} // namespace quillhaven
