// What the clock does when the player looks away and comes back: after a long absence, the game starts anew.
#include "core/game_time_manager.h"

#include <algorithm>

#include "account/auth_manager.h"
#include "core/game_res_manager.h"
#include "core/state_manager.h"
#include "core/video_player_manager.h"
#include "data/game_data_manager.h"
#include "dungeon/dungeon_manager.h"
#include "dungeon/dungeon_requests.h"
#include "events/places/hv_event_objects_manager.h"
#include "events/season/season_event_manager.h"
#include "heroes/inn/hv_gacha_manager.h"
#include "net/db_send_manager.h"
#include "services/ad_manager.h"
#include "social/market/market_requests.h"
#include "town/editing/field_input_manager.h"
#include "town/units/field_unit_manager.h"
#include "ui/ui_main.h"
#include "ui/ui_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{
constexpr auto longAbsence = 5min;
}

void GameTimeManager::on_focus(bool here)
{
    if (here)
        return ComeBack();
    backInTime = utcNow();
    appTimeState = false;
    SeasonEventManager::Instance()->FocusCheckEventSchedule(false);
}

void GameTimeManager::ComeBack()
{
    AdvanceClock();
    const auto state = StateManager::Instance();
    if (state->GetLevel_1_State() == L1_FIELD_GAME && AdManager::Instance()->IsWaitAdState() &&
        utcNow() - backInTime >= longAbsence)
        return StartAnew();
    if (appTimeState)
        return;
    appTimeState = true;
    const auto phase = state->GetLevel_1_State();
    if ((phase != L1_NO_WORK && phase != L1_LOGO) || firstTimeLoad)
        GetServerTime();
    if (state->GetLevel_2_State() == L2_PLAY_FIELD_GAME)
        AskWhatHappenedMeanwhile();
}

void GameTimeManager::StartAnew()
{
    const auto state = StateManager::Instance();
    const auto video = VideoPlayerManager::Instance();
    if (GameDataManager::Instance()->GameFirstLoading)
        state->activeGamePause = true;
    else if (video->isPlayIntro)
    {
        video->onStopVideo();
        state->activeGamePause = true;
    }
    DBSendManager::Instance()->PreStopCoroutine();
    DBSendManager::Instance()->ClearSendMsgList();
    start(WaitMoveStop());
}

Sequence GameTimeManager::WaitMoveStop()
{
    co_await nextFrame();
    GameResManager::Instance()->ClearTexture2DCache();
    DungeonManager::Instance()->ClearDungeonUI();
    UiManager::Instance()->ClearTrainUI();
    FieldUnitManager::Instance()->HideAllFieldUnitGroup(false);
    FieldInputManager::Instance()->ResetEventEndReward();
    if (const auto hud = UserDataManager::Instance()->FindMainUILabel())
        hud->HappyHide();
    DBSendManager::Instance()->MoveInitStartScene();
}

// Expeditions, the market, events: all went on without the player.
void GameTimeManager::AskWhatHappenedMeanwhile() const
{
    constexpr int inn = 49, open = 2;

    DBSend_GetUserDungeonPlayData();
    DBSend_GetUserMarketMap();
    const auto& objects = HVEventObjectsManager::Instance()->eventObjMapData;
    const auto isOpenInn = [](const s_MapEventObj& object) {
        return object.object_id == inn && object.event_play == open;
    };
    if (std::any_of(objects.begin(), objects.end(), isOpenInn))
        HVGachaManager::Instance()->StartResetInnHeroTimer();
    SeasonEventManager::Instance()->FocusCheckEventSchedule(true);
    AuthManager::Instance()->GetOfferwallCurrencyBalance();
    if (UpdateUIOptionState)
        AuthManager::Instance()->UpdateUIPanelOptionButtonState(2);
    SeasonEventManager::Instance()->CheckMiniGameTicketIconBallon();
}

} // namespace quillhaven
