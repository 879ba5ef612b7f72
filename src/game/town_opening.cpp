// The last step of the loading: the town is the player's.
#include "account/auth_manager.h"
#include "adventures/animal_manager.h"
#include "adventures/animal_requests.h"
#include "buildings/town_buff_manager.h"
#include "core/analytics.h"
#include "core/field_load_manager.h"
#include "core/lessons.h"
#include "core/log_manager.h"
#include "core/state_manager.h"
#include "core/town_news.h"
#include "data/game_data_manager.h"
#include "engine/json.h"
#include "engine/random.h"
#include "engine/ui/tween.h"
#include "events/gifts/popup_notice.h"
#include "events/places/hv_event_objects_manager.h"
#include "events/season/season_event_manager.h"
#include "events/season/season_events.h"
#include "guild/chat/socket_io_manager.h"
#include "heroes/book/hero_collection.h"
#include "heroes/work/buff_lab.h"
#include "net/server_clock_requests.h"
#include "production/product_manager.h"
#include "quests/quest_manager.h"
#include "social/friends/friend_care_manager.h"
#include "social/friends/friend_help_manager.h"
#include "social/friends/invitation.h"
#include "social/friends/social_manager.h"
#include "social/market/social_market_manager.h"
#include "social/town_shop/social_shop_manager.h"
#include "town/editing/field_input_manager.h"
#include "town/ground/game_light_manager.h"
#include "town/scenes/touch_play_manager.h"
#include "town/scenes/town_camera.h"
#include "town/units/field_unit_manager.h"
#include "town/views/field_unit_object.h"
#include "town/views/work_guide_bubble.h"
#include "tutorial/tutorial_manager.h"
#include "ui/in_game_notice.h"
#include "ui/money_labels.h"
#include "ui/open_screen.h"
#include "ui/ui_main.h"
#include "ui/ui_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

// False when no event has a building of its own.
bool ShowEventPlace()
{
    // Only the first unit of the event is looked up. No event, an empty list, an unknown unit or
    // one without a prefab all give false, and the camera stays where it is.
    const s_SeasonEvent_UnitInfo* event = SeasonEventManager::Instance()->GetCurrentSeasonEventUnitInfo();
    const auto unit = event && !event->fieldUnitInfoList.empty()
                          ? FieldUnitManager::Instance()->FieldUnitByIndex(event->fieldUnitInfoList.front().unit_index)
                          : nullptr;
    if (!unit || !unit->cur_Prefab)
        return false;
    FieldCamMoveToPosition(unit->cur_Prefab->worldPosition());
    return true;
}

// Where the season's event waits, or else a mini-game.
void ShowEvent()
{
    const auto events = SeasonEventManager::Instance();
    // Does nothing when the unit is not in the town or has no prefab, so the callers need no check
    // of their own.
    const auto showUnit = [&](FIELD_UNIT_TYPE type) {
        const auto unit = FieldUnitManager::Instance()->GetUnitOfType(type);
        if (unit && unit->cur_Prefab)
            FieldCamMoveToPosition(unit->cur_Prefab->worldPosition());
    };
    // A season event goes before a mini-game, and if its building is not found there is no second
    // choice. In a mini-game the ticket comes first while the daily popup is due and no ticket has
    // been shown; otherwise the event's building, and FIELD_EVENT_MANAGE when that is not there.
    if (events->IsActiveSeasonEvent())
        ShowEventPlace();
    else if (!events->IsActiveMiniGame())
        return;
    else if (events->DailyPopupState() && !events->IsShowMiniGameTicket)
        showUnit(FIELD_EVENT_TICKET);
    else if (!ShowEventPlace())
        showUnit(FIELD_EVENT_MANAGE);
}

// Goes by tutorialRunState: 0 is a new player, 1 is set once the tutorial has begun, and above 1
// only the level-up check is left, in the player's own town. It runs after StartOwnTown, which has
// brought the level up to date.
void StartTutorial()
{
    const auto tutorial = TutorialManager::Instance();
    const auto state = StateManager::Instance();
    const bool isNew = tutorial->tutorialRunState == 0;
    if (tutorial->tutorialRunState > 1)
    {
        if (IsOwnTown())
            tutorial->TutorialLevelUpChk();
        return;
    }
    // A tutorial that has begun goes on only while activeTutorial is set; a new player needs no
    // such flag.
    if (!isNew && !state->activeTutorial)
        return;
    // This returns before the run state is set to 1 below, so a visit does not mark the tutorial
    // as begun.
    if (!IsOwnTown())
        return state->StopGamePlay();
    // Run state 1 with step 0 means that no step was reached, so it starts from the beginning like
    // a new one. From step 1 on it is resumed below.
    if (isNew || tutorial->tutorialStep == 0)
    {
        tutorial->tutorialRunState = 1;
        return state->StartGamePlay();
    }
    tutorial->tutorialState = false;
    tutorial->TutorialStart(false);
    if (tutorial->tutorialData.value == "ExitButton") // whoever has left in the middle finds nothing open
        tutorial->TutorialNextStep("ExitButton"_lesson);
}

// The level is recomputed and written before the work guide is compared with it. The guide starts
// as long as its level is not below the player's: guide level 5 starts at player level 5 but not
// at 6.
void StartOwnTown()
{
    constexpr int market = 105;
    const auto user = UserDataManager::Instance();
    const auto tutorial = TutorialManager::Instance();
    AuthManager::Instance()->GetOfferwallCurrencyBalance(0);
    if (HVEventObjectsManager::Instance()->MapEventObjDataByEventObjID(market).event_play)
        SocialMarketManager::Instance()->OpenMarketMap(1, 2);
    user->RecomputeUserData();
    user->UpdateLevel();
    user->UpdateExp();
    FieldUnitManager::Instance()->BuildShopNewMarkCheck();
    SocialShopManager::Instance()->ShowReadyNpcShopSet(0, 0, true);
    if (tutorial->workGuideLevel >= user->UserLevel())
        tutorial->WorkGuideStartChk();
}

// Sent once, at the first town that opens, be it the player's or a friend's. The login time is
// only the local hour, so 14:35 is sent as 14.
void ReportLogin()
{
    const auto user = UserDataManager::Instance();
    SendAllAnalyticsCustomEvent("USER_LOGIN_STATUS", {{"User_Login_Time", toDateTime(localNow()).hour},
                                                      {"User_Level", user->UserLevel()},
                                                      {"User_Current_Exp", user->GetExp()},
                                                      {"User_Current_Gold", user->GetGold()},
                                                      {"User_Current_Cash", user->GetCash()}});
}

// Sent for each friend's town that opens, unlike the login, which a flag holds to one.
void ReportVisit()
{
    const auto user = UserDataManager::Instance();
    SendAllAnalyticsCustomEvent("FRIEND_VISIT", {{"User_Level", user->UserLevel()},
                                                 {"User_Current_Gold", user->GetGold()},
                                                 {"User_Current_Cash", user->GetCash()}});
}

// What takes its course only in the player's own town.
void StartOwnWork()
{
    // The exchange empties the member before the loop and keeps the units in a temporary until it
    // ends. Units added meanwhile go to the new list and cannot disturb the loop, and the next
    // opening does not start these again.
    for (const auto& unit : std::exchange(FieldUnitManager::Instance()->_needProductV10List, {}))
        unit->FieldUnitProductStart(true);
    TouchPlayManager::Instance()->StartTouchPlayWork(false);
    // ShowEvent moves the camera, which would pull the view away from a lesson.
    if (!IsLed())
        ShowEvent();
    CheckPopupNotice(false);
    // Hidden before MainAlramCheck runs; the other way round this would undo whatever that check
    // may show.
    if (const auto notice = UiManager::Instance()->GetUiMainScript()->notiSocialMarket)
        notice->setActive(false);
    SocialMarketManager::Instance()->MainAlramCheck(false);
    AnimalManager::Instance()->CheckAnimalMuseumIconBalloon();
    ShowKeysInTown();
    SeasonEventManager::Instance()->CheckMiniGameTicketIconBallon();
    SetOfferwallTime();
    My<InviteInfo>().isUpdate_InviteInfo = true;
    My<InviteInfo>().curInviteState = InviteInfo::ToAsk;
    ProductManager::Instance()->FarmProductDataLevelSet();
}

} // namespace

// What comes later looks at what was set before: lessons at the town, popups at lessons, and who waits for the town's
// state at all of it.
void FieldLoadManager::FinishTown()
{
    // Runs as the work of LOAD_DATA_FINAL_FX each time a town opens, the player's own or a
    // friend's. What may happen only once is held by GameFirstLoading and isSendFirstStartEvent.
    const auto state = StateManager::Instance();
    const auto user = UserDataManager::Instance();
    const auto game = GameDataManager::Instance();
    const auto tutorial = TutorialManager::Instance();
    const bool isOwn = IsOwnTown();

    SendAllAnalyticsCustomEvent("GameScene_loading_End");
    // Seeded from the clock, so that each opening draws its own random numbers.
    seedRandom(uint64_t(localNow().ticks));
    state->isMovingFriendAndHome = false;

    // Nobody sees the HUD yet. Nearly all that follows writes on it.
    UIMain = UiManager::Instance()->GetUiMain();
    const auto hud = UiManager::Instance()->GetUiMainScript();
    // The alpha goes to 0 before the HUD is made active, or it would be seen half filled. The
    // tween near the end brings it back.
    hud->UiPanelAlpha(0, false);
    UIMain->setActive(true);
    hud->SetUIMain();
    StopShowingMoney();
    // These callbacks may belong to labels of an earlier screen; cleared, they are not called
    // while the user data changes below.
    user->CustomMileageLabelCallBack = user->GachaMileageLabelCallBack = nullptr;
    SocialManager::Instance()->MainMenuFriendAlramCheck();

    // Before lessons ask for touches.
    FieldInputManager::Instance()->LoadGameObject();
    // The exchange sets the flag and returns its old value, so this block runs in the first
    // opening only.
    if (!std::exchange(game->GameFirstLoading, true))
    {
        WithSession().start(CoFirstLoadingWork());
        DBSend_UserLoginHistory();
    }
    state->activeTouchScroll = true;
    FieldUnitManager::Instance()->_potalProduct = nullptr;

    // Levels and buildings, then the lesson that goes by them, then the popups that wait for its end.
    if (isOwn)
        StartOwnTown();
    else if (tutorial->workGuideIconObj)
        tutorial->workGuideIconObj->get<WorkGuideBubble>()->WorkBubbleEnd(true);
    hud->ShowShotcutPeriodPackage(false);
    hud->SetShortcutStarterPackage();
    StartTutorial();
    UiManager::Instance()->SetStartPopupQueue();

    // These know nothing of each other.
    if (AuthManager::Instance()->IsFacebookLogined())
        AuthManager::Instance()->GetFacebookFriends();
    GameLightManager::Instance()->PlaySnow(true);
    state->StopInfoGageCo();
    hud->SetPopulation();
    TownBuffManager::Instance()->UpdateBuffLabWork();
    StartBuffLabTimer();
    FriendCareManager::Instance()->StartFriendCareWork(!isOwn);
    DBSend_Get_ServerInfo(true);

    // A lesson may have led here: it goes on.
    tutorial->TutorialNextStep(isOwn ? "MyHomeRoad" : "FriendHomeRoad");
    QuestManager::Instance()->ShowCurrentQuesst();

    // The HUD is complete.
    UIMain->setScale(vec3(1));
    // With the talk panel open, neither the fade nor the gold and cash effect is started here, and
    // the HUD stays at alpha 0. The class name is qualified because a plain UIMain means the
    // member of this object.
    if (!IsOpen(e_UiPanel_Conv)) // else it waits for the end of the talk
        AlphaTween::begin(*UIMain, 1, 1).onFinish = {callOf(hud, &quillhaven::UIMain::UIGoldCashEffect, true)};

    // What is asked and begun only now has its place on the HUD.
    AskForOpenTown();
    FriendHelpManager::Instance()->StartFriendHelpWork();
    if (SocketIOManager::Instance()->socketConnectState)
        SocketIOManager::Instance()->UiChatReset();
    if (isOwn)
        StartOwnWork();
    else
        ReportVisit();
    // Independent of the branch above: when the first town is a friend's, both the visit and the
    // login are reported.
    if (!std::exchange(isSendFirstStartEvent, true))
        ReportLogin();
    hud->SetShotcutFBInterBtnState(state->setFBInterBtnState);
    // The same check that follows a claimed reward in TakeLevelRewards; here it runs without any
    // claim.
    user->CheckLevelUpContentReward();
    StartInGameNotice();

    // The town is played from here on.
    state->SetLevel_2_State(L2_PLAY_FIELD_GAME);
    state->activeLoading = false;
    AnimalManager::Instance()->StartAnimalRoutine();
    if (LogManager::Instance()->IsChangeUser())
        LogManager::Instance()->LogChangeUser();
}

} // namespace quillhaven
