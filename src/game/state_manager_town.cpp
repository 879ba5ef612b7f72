// What the state manager knows of the town: whether the player does anything there, and what is forgotten when the game
// leaves it.
#include "core/game_res_manager.h"
#include "core/session.h"
#include "core/state_manager.h"
#include "events/places/hv_event_objects_manager.h"
#include "net/db_send_manager.h"
#include "production/storehouse/ware_info.h"
#include "quests/main_quest.h"
#include "social/friends/friend_requests.h"
#include "town/editing/field_input_manager.h"
#include "town/ground/field_fog_manager.h"
#include "town/people/citizen_manager.h"
#include "town/units/field_unit_manager.h"
#include "tutorial/ui_conv.h"
#include "ui/open_screen.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

void StateManager::init()
{
    activeFieldEditState = activeCastleEditState = activeScreenShotState = activeOutBreakState = false;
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

    user->ResetHappyPoint();
    GameResManager::Instance()->ClearShareObjectDic();
    CitizenManager::Instance()->DeleteAllVipGroup();

    units->ClearBuildShopCountSet();
    events->load_EventMapData = false;
    events->eventObjMapData.clear();
    units->DeleteAllFieldUnit();
    events->DeleteAllEventObjets();

    EndTown();
    screens->GetWareInfo()->SetWareInfo();
    user->UpdateMidMaxExp();
    FieldInputManager::Instance()->ResetEventEndReward();
    DBSendManager::Instance()->_mtrl_buff.clear();
    init();
}

bool StateManager::activeFullUI() const
{
    return cover.use_count() > 1 || UiManager::Instance()->CoversTown();
}

bool StateManager::activeFullDragUI() const
{
    return activeCastleEditState || UiManager::Instance()->LeavesDrags();
}

bool StateManager::activeInputHoldState() const
{
    return FieldInputManager::Instance()->MovesCamera();
}

bool StateManager::activeLevelUpUI() const
{
    return IsOpen(e_UiPanel_LevelUp) || IsOpen(e_UiPanel_LevelMid);
}

bool StateManager::IsNotActiveUIWork() const
{
    const auto touchRing = FieldInputManager::Instance()->touchRingUI_SC;
    if (IsTownCovered() || UiManager::Instance()->GetUIProductDragState() || !touchRing || touchRing->workState ||
        FieldFogManager::Instance()->IsLandShown())
        return false;
    const auto quests = world().first<MainQuest>();
    return !quests || !quests->IsBalloonShown();
}

bool StateManager::IsTownQuiet() const
{
    return curRunFieldState == RUN_MY_FIELD && UiManager::Instance()->ActivePanelCount() == 0 && IsNotActiveUIWork() &&
           !FieldInputManager::Instance()->obj_move_flag;
}

void StateManager::StartGamePlay()
{
    restart(Co_GamePlayCheck, Greet());
}

Sequence StateManager::Greet()
{
    constexpr int greeting = 1;
    const Hold covered = CoverTown();
    co_await seconds(1);
    OpenTalk(greeting);
}

void StateManager::UserInfoUpdateCheck()
{
    constexpr int ownProfile = 10;
    if (std::exchange(isReloadUserInfo, false))
        DBSend_GetFriendInfo(UserDataManager::Instance()->UserGuid(), 0, ownProfile);
}

} // namespace quillhaven
