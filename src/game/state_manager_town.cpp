// What the state manager forgets when the game leaves a town.
#include "core/game_res_manager.h"
#include "core/state_manager.h"
#include "data/game_data_manager.h"
#include "dungeon/dungeon_manager.h"
#include "events/hv_event_objects_manager.h"
#include "guild/socket_io_manager.h"
#include "heroes/buff_lab.h"
#include "net/db_callback_manager.h"
#include "net/db_send_manager.h"
#include "net/guid_manager.h"
#include "production/product_manager.h"
#include "production/ware_info.h"
#include "quests/quest_manager.h"
#include "social/market/social_shop_manager.h"
#include "town/inhabitants/citizen_manager.h"
#include "town/input/field_input_manager.h"
#include "town/map/field_unit_manager.h"
#include "ui/ui_main.h"
#include "ui/ui_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

void StateManager::init()
{
    activePopupState = activeFullDragUI = activeFieldEditState = activeEventEditState = activeOutBreakState = false;
    activeLevelUpUI = activeInputHoldState = activeBuildUpgradeState = activeFullUI = ctntFullUI = false;
    ActiveTouchClose_EditUI_OK = activeScreenShotState = false;
    activeTouchScroll = true;
}

void StateManager::InitFieldGameData()
{
    const auto user = UserDataManager::Instance();
    const auto units = FieldUnitManager::Instance();
    const auto events = HVEventObjectsManager::Instance();
    const auto screens = UiManager::Instance();

    const auto hud = screens->GetUiMainScript();
    hud->UiPanelAlpha(0, false);
    hud->goldLateUpdate = hud->cashLateUpdate = hud->spLateUpdate = false;
    hud->HappyHide();

    user->ClearPopulationSet();
    user->ResetHappyPoint();
    StopBuffLabTimer();
    ClearBuffLabWork();
    DBCallBackManager::Instance()->gRouletteReset = nullptr;
    GameDataManager::Instance()->FieldUnitUpgradeBalloonInit();

    ProductManager::Instance()->ClearSendData();
    DungeonManager::Instance()->ClearFieldBalloonList();
    GameResManager::Instance()->ClearShareObjectDic();
    CitizenManager::Instance()->DeleteAllVipGroup();

    units->ClearBuildShopCountSet();
    events->load_EventMapData = false;
    events->eventObjMapData.clear();
    units->DeleteAllFieldUnit();
    events->DeleteAllEventObjets();

    SocialShopManager::Instance()->ReloadData();
    GuidManager::Instance()->Init();
    QuestManager::Instance()->Init();
    screens->GetWareInfo()->SetWareInfo();
    SocketIOManager::Instance()->ChatGuildMoveBtnActive(false);
    user->UpdateMidMaxExp();
    FieldInputManager::Instance()->ResetEventEndReward();
    DBSendManager::Instance()->_mtrl_buff.clear();
    init();
}

} // namespace quillhaven
