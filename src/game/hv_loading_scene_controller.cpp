#include "game/hv_loading_scene_controller.h"

#include "buildings/town_skin_manager.h"
#include "core/field_load_manager.h"
#include "core/state_manager.h"
#include "core/video_player_manager.h"
#include "engine/preferences.h"
#include "engine/text.h"
#include "net/app_client_manager.h"
#include "net/db_send_manager.h"
#include "town/ground/season_mood.h"
#include "ui/open_screen.h"
#include "ui/popups/error_popup.h"
#include "ui/ui_panel_loading.h"

namespace quillhaven
{

namespace
{

// The film needs a newer system than 5.1.
bool CanPlayFilm(const std::string& system)
{
    const size_t dot = std::min(system.find('.'), system.size());
    const int major = parseNumber<int>(system.substr(0, dot)).value_or(0);
    const int minor = parseNumber<int>(system.substr(std::min(dot + 1, system.size()), 1)).value_or(0);
    return major > 5 || (major == 5 && minor > 1);
}

} // namespace

const LayoutClasses loadingSceneControllerClass{classOf<HVLoadingSceneController>};

void HVLoadingSceneController::on_start()
{
    const auto state = StateManager::Instance();
    const auto town = FieldLoadManager::Instance();
    state->Set_Game_scene_num(LOADING_SCENE);
    TownSkinManager::Instance()->StopCheckCastleSkinEndTime();
    town->gLoadingUI = OpenScreen<UIPanelLoading>();
    ShowLastSeason(town->gLoadingUI->object()); // this scene goes long before the town has its own
    town->gLoadingUI->StartUIPanelLoading(state->isMovingFriendAndHome ? LoadingImage::Visit : LoadingImage::OwnTown);
    town->gLoadingUI->IndicatorLabelUpdate(0);
    ShowFilm();
}

void HVLoadingSceneController::ShowFilm()
{
    constexpr const char* seen = "IntroMovePlay";
    const auto film = VideoPlayerManager::Instance();
    if (preferences().number(seen) == 0 && !CanPlayFilm(AppClientManager::Instance()->OS_Version()))
        preferences().set(seen, 1);
    if (preferences().number(seen) == 0 && film->videoFileCheck)
        film->PlayIntroVideo();
    else
        FieldLoadManager::Instance()->gLoadingUI->PrevChangeSceneReset(false);
}

void HVLoadingSceneController::on_late_update()
{
    const auto state = StateManager::Instance();
    const auto server = DBSendManager::Instance();
    if (hasDecided || state->activeGamePause || IsErrorPopupOpen())
        return;
    if (server->isNetworkError) // the popup went with the scene before: nobody else leads back
        server->MoveStartScene();
    switch (state->GetLevel_2_State())
    {
    case L2_EXIT_START_SCENE:
        state->SetLevel_2_State_Next(L2_NO_WORK);
        [[fallthrough]];
    case L2_EXIT_FIELD_GAME_MOVE_MAP:
        state->SetLevel_2_State(L2_LOAD_FIELD_GAME);
        state->SetLevel_1_State(L1_FIELD_GAME);
        UiManager::Instance()->ResetLoadingObject(false);
        return LoadScene(FIELD_GAME_SCENE);
    case L2_EXIT_FIELD_GAME_MOVE_TITLE:
        state->isBackToGame = true;
        state->SetLevel_2_State(L2_PLAY_TITLE_MENU);
        state->SetLevel_1_State(L1_TITLE_MENU);
        return LoadScene(START_SCENE);
    default:
        return;
    }
}

void HVLoadingSceneController::LoadScene(GAME_SCENE_NUMBER scene)
{
    hasDecided = true;
    world().loadScene(scene);
}

} // namespace quillhaven
