#include "town/field_game.h"

#include "core/field_load_manager.h"
#include "core/state_manager.h"
#include "core/ui_panel_loading.h"
#include "services/video_player_manager.h"
#include "ui/sound_manager.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

void CFieldGame::on_start()
{
    constexpr int townMusic = 1;

    const auto state = StateManager::Instance();
    const auto town = FieldLoadManager::Instance();
    state->Set_Game_scene_num(FIELD_GAME_SCENE);
    state->activeChangeScene = false;
    UiManager::Instance()->ResetLoadingObject(true);
    town->EnterTown();
    const LoadingImage image = state->isMovingFriendAndHome ? LoadingImage::Visit : LoadingImage::OwnTown;
    town->gLoadingUI->StartUIPanelLoading(image);
    if (!VideoPlayerManager::Instance()->isPlayIntro) // the film has music of its own
        HVSoundManager::Instance()->StartSound(townMusic);
}

void CFieldGame::on_update()
{
    const auto state = StateManager::Instance();
    const auto town = FieldLoadManager::Instance();
    if (state->activeGamePause || state->GetLevel_2_State() != L2_LOAD_FIELD_GAME)
        return;
    town->LoadingData();
    town->gLoadingUI->IndicatorLabelUpdate(FieldLoadManager::Progress());
}

} // namespace quillhaven
