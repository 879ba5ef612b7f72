// The ways back from the town or a broken start.
#include "core/session.h"
#include "core/state_manager.h"
#include "data/game_data_manager.h"
#include "net/db_send_manager.h"
#include "production/ui_product_drag.h"
#include "social/friends/leaving.h"
#include "town/people/citizen_manager.h"
#include "tutorial/tutorial_manager.h"
#include "ui/in_game_notice.h"
#include "ui/open_screen.h"
#include "ui/screen_list.h"
#include "ui/ui_manager.h"
#include "ui/ui_panel_loading.h"

namespace quillhaven
{

namespace
{

// Nobody finds on them what was asked or chosen before. Whose button has led here is still at work.
void ForgetScreens()
{
    for (const ScreenRow& row : Listed<ScreenRow>::all())
        if (const auto screen = UiManager::Instance()->GetUiPanelArr(row.number);
            screen && row.number != e_UiPanel_Loading)
            screen->destroyAfter(0);
}

// Until the start scene stands, which puts it away.
void CoverChange()
{
    OpenScreen<UIPanelLoading>()->PrevChangeSceneReset(true);
    UiManager::Instance()->ResetLoadingObject(false);
}

// Also into the scene where the game is: that begins anew.
void Leave(GAME_SCENE_NUMBER scene)
{
    const auto state = StateManager::Instance();
    state->visitfriendData.InitFriendData();
    state->StopGamePlay();
    state->init();
    state->curRunFieldState = RUN_MY_FIELD;
    state->isMovingFriendAndHome = state->activeChangeScene = false;
    state->activeLoading = true;
    state->activeGamePause = false;
    state->game_Load_Stage = LOAD_DATA_START; // no town is loaded any more
    state->SetLevel_2_State(L2_EXIT_FIELD_GAME_MOVE_TITLE);
    state->SetLevel_2_State_Next(L2_PLAY_TITLE_MENU);
    LeaveTown();                                     // else it stands behind the title
    CitizenManager::Instance()->DeleteAllVipGroup(); // a session's first town expects it as it was at first
    ForgetScreens();
    SceneChangeInGameNotice();
    if (scene == START_SCENE)
        CoverChange();
    world().loadScene(scene);
}

} // namespace

void DBSendManager::OpenRoad()
{
    ClearSendMsgList();
    ClearCallCount();
    StateManager::Instance()->HideNetLoading();
    isNetworkError = StateManager::Instance()->activeGameClose = false;
}

void DBSendManager::MoveStartScene()
{
    if (UiManager::Instance()->GetUIProductDragState())
        UiManager::Instance()->GetUIProductDrag()->get<UIProductDrag>()->ProductDragDelete();
    UiManager::Instance()->HideAllActiveUiObject();
    UiManager::Instance()->stopSequences();
    TutorialManager::Instance()->FieldUnitFirstClickFingerDelete(0);
    EndSession();
    OpenRoad();
    Leave(LOADING_SCENE);
}

void DBSendManager::MoveInitScene(GAME_SCENE_NUMBER scene)
{
    if (GameDataManager::Instance()->GameFirstLoading)
        UiManager::Instance()->HideAllActiveUiObject();
    EndSession();
    OpenRoad();
    Leave(scene);
}

void DBSendManager::MoveInitStartScene()
{
    GameDataManager::Instance()->loadingImgType = 0; // the next loading has another picture
    MoveInitScene(START_SCENE);
}

void DBSendManager::MoveInitIntroScene()
{
    StateManager::Instance()->SetLevel_1_State(L1_NO_WORK);
    MoveInitScene(INTRO_SCENE);
}

} // namespace quillhaven
