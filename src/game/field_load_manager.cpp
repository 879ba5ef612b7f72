#include "core/field_load_manager.h"

#include <algorithm>

#include "core/state_manager.h"
#include "data/game_data_manager.h"
#include "game/town_stages.h"
#include "guild/hv_guild_manager.h"
#include "social/friends/friend_care_manager.h"
#include "town/units/field_unit_manager.h"

namespace quillhaven
{

void FieldLoadManager::EnterTown()
{
    const auto state = StateManager::Instance();
    state->activeLoading = true;
    const bool isFirst = !GameDataManager::Instance()->GameFirstLoading;
    if (!isFirst || FieldUnitManager::Instance()->HaveUnitCountAll() > 0) // what a broken-off loading has built
        state->InitFieldGameData();
    if (isFirst)
    {
        if (state->GetLevel_2_State() == L2_NO_WORK)
            state->SetLevel_2_State(L2_LOAD_FIELD_GAME);
        state->game_Load_Stage = LOAD_DATA_START;
        return;
    }
    if (state->isReloadLocalizationFiles)
    {
        state->game_Load_Stage = LOAD_DATA_START;
        state->UserInfoUpdateCheck();
        return;
    }
    state->game_Load_Stage = state->curRunFieldState == RUN_FRIEND_FIELD ? LOAD_USER_DATA_5 : LOAD_USER_DATA_10;
    FriendCareManager::Instance()->UserInfoUpdateCheck();
}

void FieldLoadManager::LoadingData()
{
    const auto state = StateManager::Instance();
    const auto stage = std::ranges::find(townStages, state->game_Load_Stage, &TownStage::stage);
    if (stage == townStages.end() || (stage->ready && !stage->ready()))
        return;
    state->game_Load_Stage = stage->next ? stage->next : std::next(stage)->stage;
    if (stage->work)
        stage->work(); // which may choose another next stage
}

// The table reload has a scale of its own; above stage 96 there is nothing left to show.
int FieldLoadManager::Progress()
{
    const auto state = StateManager::Instance();
    const int stage = state->game_Load_Stage;
    return state->isReloadLocalizationFiles && stage > LOAD_DATA_START ? (stage - RELOAD_JSON_DATA_100) * 100 / 45
                                                                       : std::min(stage, 96) * 100 / 96;
}

// Who has helped the player meanwhile greets them.
Sequence FieldLoadManager::CoFirstLoadingWork()
{
    co_await nextFrame();
    co_await nextFrame();
    const auto guild = HVGuildManager::Instance();
    if (IsOwnTown() && !guild->is_LoadMyTradeData)
        guild->UpdateMyData(1);
}

} // namespace quillhaven
