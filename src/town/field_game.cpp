#include "town/field_game.h"

#include "core/field_load_manager.h"
#include "core/state_manager.h"
#include "core/ui_panel_loading.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

void CFieldGame::on_start()
{
    const auto state = StateManager::Instance();
    const auto town = FieldLoadManager::Instance();
    state->Set_Game_scene_num(FIELD_GAME_SCENE);
    state->activeChangeScene = false;
    UiManager::Instance()->ResetLoadingObject(true);
    town->EnterTown();
    const LoadingImage image = state->isMovingFriendAndHome ? LoadingImage::Visit : LoadingImage::OwnTown;
    town->gLoadingUI->StartUIPanelLoading(image);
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
