// The ways back from the town or a broken start.
#include "core/game_res_manager.h"
#include "core/state_manager.h"
#include "data/game_data_manager.h"
#include "dungeon/dungeon_manager.h"
#include "events/gifts/popup_notice.h"
#include "events/passes/level_pass.h"
#include "events/places/hv_event_objects_manager.h"
#include "events/season/season_event_manager.h"
#include "guild/chat/socket_io_manager.h"
#include "guild/hv_guild_manager.h"
#include "heroes/book/hero_collection.h"
#include "heroes/work/buff_lab.h"
#include "net/db_callback_manager.h"
#include "net/db_send_manager.h"
#include "production/product_manager.h"
#include "production/ui_product_drag.h"
#include "quests/levels/level_up_manager.h"
#include "quests/quest_manager.h"
#include "shops/package_offers.h"
#include "social/friends/friend_care_manager.h"
#include "social/market/block_trade.h"
#include "social/market/social_shop_manager.h"
#include "town/editing/field_build_grid.h"
#include "town/editing/field_input_manager.h"
#include "town/editing/field_unit_grid.h"
#include "town/fighters/field_event_manager.h"
#include "town/people/citizen_manager.h"
#include "town/scenes/touch_play_manager.h"
#include "town/units/field_unit_manager.h"
#include "tutorial/tutorial_manager.h"
#include "ui/in_game_notice.h"
#include "ui/ui_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

// They would ask the server for the account that is left.
void StopTownTimers()
{
    StopBuffLabTimer();
    StopADUnitCoolTimer();
    StopHeroCollectTimer();
    StopBlockTradeCoroutine();
    UserDataManager::Instance()->StopLevelCheck();
}

// What the server tells at the next start fills it all again.
void ForgetTheTown()
{
    StopTownTimers();
    TutorialManager::Instance()->TutorialInit();
    SocketIOManager::Instance()->totalTryConnectCount = 0;
    FieldEventManager::Instance()->ThreeDayMissionInit();
    ProductManager::Instance()->ProductInit();
    LevelUpManager::Instance()->LevelUpInit();
    QuestManager::Instance()->InitQuest();
    HVEventObjectsManager::Instance()->EventInit();
    SeasonEventManager::Instance()->Init();
    SocialShopManager::Instance()->SocialShopInit();

    FieldBuildGrid::Instance()->HideGrid();
    FieldUnitGrid::Instance()->RemoveUnitGrid();
    FieldInputManager::Instance()->fieldDgCashCompActive = false;
    UserDataManager::Instance()->Have_map_count() = 1;
    ClearLevelPassData();

    TimeSaleListClear();
    QuestManager::Instance()->TimeAttackListClear();
    QuestManager::Instance()->SeasonShopListClear();
    CitizenManager::Instance()->StopAllVipGroup();
    FriendCareManager::Instance()->ClearCorutine();
    TouchPlayManager::Instance()->ResetAllTouchPlay();
    StopPopupNoticeCoroutine();
    HVGuildManager::Instance()->AllRaidListClear();
}

// What waits for a quiet town or another try belongs to the game that ends.
void ForgetAnswers()
{
    const auto answers = DBCallBackManager::Instance();
    answers->Init_RPC_DATA();
    answers->stopSequences();
    DungeonManager::Instance()->ForgetWaiting();
    UserDataManager::Instance()->IsNewbieDailyBonusSeverCallState = false;
}

// Also into the scene where the game is: that begins anew.
void Leave(GAME_SCENE_NUMBER scene)
{
    const auto state = StateManager::Instance();
    const auto pools = GameResManager::Instance();
    ForgetAnswers();
    state->visitfriendData = {};
    state->StopGamePlay();
    state->init();
    state->curRunFieldState = RUN_MY_FIELD;
    state->isMovingFriendAndHome = false;
    state->activeLoading = true;
    state->activeGamePause = false;
    state->game_Load_Stage = LOAD_DATA_START; // no town is loaded any more
    state->SetLevel_2_State(L2_EXIT_FIELD_GAME_MOVE_TITLE);
    state->SetLevel_2_State_Next(L2_PLAY_TITLE_MENU);
    pools->ResetBushObject();
    pools->ResetFunitObject();
    pools->ResetEVunitObject();
    FieldUnitManager::Instance()->DeleteAllFieldUnit(); // else they stand behind the title
    HVEventObjectsManager::Instance()->ClearAllEventObjets();
    SceneChangeInGameNotice();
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
    GameDataManager::Instance()->FieldUnitUpgradeBalloonInit();
    TutorialManager::Instance()->FieldUnitFirstClickFingerDelete(0);
    ForgetTheTown();
    OpenRoad();
    Leave(LOADING_SCENE);
}

void DBSendManager::MoveInitScene(GAME_SCENE_NUMBER scene)
{
    const auto screens = UiManager::Instance();
    const auto units = FieldUnitManager::Instance();
    if (GameDataManager::Instance()->GameFirstLoading)
        screens->HideAllActiveUiObject();
    UserDataManager::Instance()->SellHeroResetState = false;
    DungeonManager::Instance()->UserDungeonDataClear(false);
    units->goblin_order_save_index = 0;
    units->_fieldSellproductList_DB.clear();
    ForgetTheTown();
    SocialShopManager::Instance()->npcShopState = {};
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
