#include "social/friends/visit.h"

#include "adventures/animal_manager.h"
#include "adventures/night_action/night_action_manager.h"
#include "core/game_res_manager.h"
#include "core/log_manager.h"
#include "core/state_manager.h"
#include "engine/resources.h"
#include "events/places/hv_event_objects_manager.h"
#include "guild/chat/socket_io_manager.h"
#include "heroes/book/hero_collection.h"
#include "shops/orders/order_boards.h"
#include "social/friends/friend_care_manager.h"
#include "social/friends/leaving.h"
#include "social/market/social_market_manager.h"
#include "town/editing/field_input_manager.h"
#include "town/ground/field_fog_manager.h"
#include "town/people/citizen_manager.h"
#include "town/scenes/touch_play_manager.h"
#include "town/units/field_unit_manager.h"
#include "ui/open_screen.h"
#include "ui/ui_main.h"
#include "ui/ui_panel_loading.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

void LeaveTown()
{
    const auto events = HVEventObjectsManager::Instance();
    const auto units = FieldUnitManager::Instance();
    const auto pools = GameResManager::Instance();
    events->EventInit();
    UserDataManager::Instance()->Have_map_count() = 1;
    FieldFogManager::Instance()->ClearFogBox();
    CitizenManager::Instance()->StopAllVipGroup();
    FriendCareManager::Instance()->ClearCorutine();
    NightActionManager::Instance()->ResetNightActionData();
    if (const auto hud = UserDataManager::Instance()->FindMainUILabel(); hud && hud->notiSocialMarket->active())
        SocialMarketManager::Instance()->MainAlramCheck(true);
    pools->ResetBushObject();
    pools->ResetFunitObject();
    pools->ResetEVunitObject();
    units->DeleteAllFieldUnit();
    units->StopUpdateJoindeco();
    units->ClearAsideReplaceSelectObject();
    events->ClearAllEventObjets();
    AnimalManager::Instance()->stopSequences();
    units->ClearAnimalCorutine();
    StopADUnitCoolTimer();
}

namespace
{

void Travel(RUN_FIELD_STATE whose, const s_FriendData& host)
{
    const auto state = StateManager::Instance();
    SocketIOManager::Instance()->ChatGuildMoveBtnActive(false);
    OpenScreen<UIPanelLoading>()->PrevChangeSceneReset(false);
    state->curRunFieldState = whose;
    state->isMovingFriendAndHome = true;
    state->visitfriendData = host;
    state->activeLoading = true;
    state->SetLevel_2_State(L2_EXIT_FIELD_GAME_MOVE_MAP);
    state->SetLevel_2_State_Next(L2_LOAD_FIELD_GAME_MOVE_MAP);
    My<OrderBoards>().areKnown = false;
    LeaveTown();

    state->activeChangeScene = true;
    state->ChangeScene(LOADING_SCENE);
    FieldInputManager::Instance()->CleanTouchState();
    TouchPlayManager::Instance()->ResetAllTouchPlay();
    freeUnusedResources();
}

} // namespace

void VisitTown(const s_FriendData& host)
{
    TimeLogManager::Instance()->TimeLog("FriendHomeStart!");
    Travel(RUN_FRIEND_FIELD, s_FriendData(host)); // it may stand in what is left behind
}

void ReturnToOwnTown()
{
    Travel(RUN_MY_FIELD, {});
}

} // namespace quillhaven
