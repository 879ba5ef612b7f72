// The HUD's two forms, for the own town and for a friend's, its place on the screen, and when it can be seen.
#include "core/lessons.h"
#include "ui/screen_list.h"
#include "ui/ui_main.h"

#include "account/auth_manager.h"
#include "buildings/level_build_info.h"
#include "core/game_time_manager.h"
#include "core/resolution_manager.h"
#include "core/state_manager.h"
#include "data/game_data_manager.h"
#include "dungeon/screens/main_dg_shotcut_script.h"
#include "dungeon/stamina.h"
#include "engine/layout.h"
#include "engine/text.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "engine/ui/sprite.h"
#include "engine/ui/touch_events.h"
#include "engine/ui/tween.h"
#include "events/passes/level_pass_requests.h"
#include "events/season/main_season_event_shortcut_script.h"
#include "events/season/season_event_manager.h"
#include "guild/chat/ui_chat.h"
#include "guild/raid/cowork/guild_cowork_info.h"
#include "quests/main_quest.h"
#include "quests/mission_requests.h"
#include "quests/quest_balloon.h"
#include "shops/package_offers.h"
#include "social/friends/profile_pictures.h"
#include "social/friends/social_manager.h"
#include "social/friends/visit.h"
#include "social/town_shop/social_shop_manager.h"
#include "town/ground/game_light_manager.h"
#include "tutorial/tutorial_manager.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr int64_t quilla = 100; // a friend of everybody, who lives in the game itself

void ShowAll(std::initializer_list<Ref<Object>> objects, bool on)
{
    for (const auto& object : objects)
        object->setActive(on);
}

} // namespace

void s_ResPosTrf::describe(Class<s_ResPosTrf> c)
{
    c.fields<&s_ResPosTrf::gNightActionBack, &s_ResPosTrf::gCustomize, &s_ResPosTrf::gEventDG,
             &s_ResPosTrf::gMotivation>();
}

const GameScreen<UIMain> mainScreen{e_UiPanel_Main, "UIPanelMain"};

void UIMain::describe(Class<UIMain> c)
{
    DescribeValues(c);
    DescribeForms(c);
    DescribeShortcuts(c);
    DescribeButtons(c);
    DescribeAlarms(c);
    DescribeTimeAttack(c);
    DescribePiggyBank(c);
    DescribeLevelPass(c);
}

void UIMain::DescribeForms(Class<UIMain>& c)
{
    using T = UIMain;
    c.field<&T::optionGObj>();
    c.field<&T::mailboxGObj>("mailbox");
    c.field<&T::customizeButton>("Customize_Button");
    c.fields<&T::screenshotButton, &T::gPopupNoticeBtn, &T::levelGObj, &T::levelBackSprite, &T::userTexture,
             &T::userNameLabel>();

    c.fields<&T::friendPhotoGobj, &T::friendTexture, &T::friendName, &T::friendLevel, &T::likeTM>();
    c.field<&T::likeButton>("likeTM/likeButton");
    c.field<&T::likedMark>("likeTM/likedMark");
    c.fields<&T::likeCountLabel, &T::guestBookButton, &T::friendCareGobj, &T::friendCareCount,
             &T::friendCareTotCount>();

    c.field<&T::cur_MenuItemsOpen>("MenuOpen");
    c.field<&T::buildGObj>("MenuOpen/Build");
    c.fields<&T::myHomeBtn, &T::questGObj, &T::mainQuest>();
    c.field<&T::firendBtn>("Button_Friend");
    c.fields<&T::GroupNotice, &T::nightActionBtnGroup, &T::notiGuild, &T::castleSkinToast, &T::dgShotcutBtn>();
    c.field<&T::mainDgShortcutScript>("dgShotcutBtn");
    c.field<&T::seasonEventObj>("Event");
    c.field<&T::seasonEventTweenScale>("Event");
    c.field<&T::mainSeasonEventShortcutScript>("Event");
    c.fields<&T::socialMarket, &T::notiSocialMarket, &T::packageShopCheck>();
    c.field<&T::healthGage>("dgShotcutBtn/healthGage");
    c.field<&T::levelBuildInfo>();
    c.field<&T::gResPosTrf>("anchors");
}

void UIMain::on_create()
{
    ResolutionPosition();
    FirstState();
}

// What belongs at an edge moves there.
void UIMain::ResolutionPosition()
{
    const auto screen = ResolutionManager::Instance();
    const Ref<Object> dungeon = dgShotcutBtn->object(), friends = firendBtn->object(), notices = GroupNotice->object();
    const Ref<Object> friendPhoto = friendPhotoGobj->object(), friendCare = friendCareGobj->object();
    const auto& [nightActions, customize, dungeonEvent, motivation] = gResPosTrf;

    for (const auto& object : {optionGObj, mailboxGObj,     customize,       screenshotButton,  gPopupNoticeBtn,
                               goldGObj,   spGObg,          cashGObj,        cur_MenuItemsOpen, seasonEventObj,
                               notices,    guildMissionObj, periodPackageTr, gTimeSaleTrf,      gLevelPassBtn,
                               motivation, threeDayEvent,   newbieDailyObj,  inviteFriendBtn,   socialMarket})
        screen->SetResXPos(*object, true);
    for (const auto& object :
         {dungeon, friends, populationGObj, happyPointGObj, expObj, friendPhoto, friendCare, fbInterGObj, todayMission,
          battlePass, dailyAdObj, gPiggyBankBtn, gTimeAttackBtnTrf, nickNameAlram, guestBookButton})
        screen->SetResXPos(*object, false);

    for (const auto& object :
         {goldGObj,         spGObg,        cashGObj,        populationGObj,   happyPointGObj,  expObj,
          friendPhoto,      customize,     nightActions,    mailboxGObj,      optionGObj,      guildMissionObj,
          notiSocialMarket, notiAchieve,   notiGuild,       friendCare,       motivation,      todayMission,
          battlePass,       nickNameAlram, guestBookButton, screenshotButton, gLevelPassBtn,   gPopupNoticeBtn,
          periodPackageTr,  gTimeSaleTrf,  threeDayEvent,   newbieDailyObj,   inviteFriendBtn, dailyAdObj,
          gPiggyBankBtn})
        screen->SetResYPos(*object, true);
    const std::array bottom{dungeon, cur_MenuItemsOpen, castleSkinToast, friends,
                            notices, seasonEventObj,    fbInterGObj,     socialMarket};
    for (const auto& object : bottom)
        screen->SetResYPos(*object, false);
    if (screen->IsNotch())
        for (const auto& object : bottom)
            if (object != fbInterGObj)
                screen->SetNotchMargin(*object);
}

void UIMain::FirstState()
{
    SetCash();
    SetGold();
    SetCube();
    ListenToGauges();
    elephantShopAlram->setEnabled(false);
    elephantShopAlram->object().setActive(false);
    ShowAll({notiAchieve, notiTownCare, buildNewTag, likeTM, guestBookButton, gPiggyBankBtn}, false);
    SocialShopManager::Instance()->CheckMainUIGuestBookNew();
    ShowShotcutPeriodPackage(false);
    SetLevelPassButton(false);

    PackageOffers& state = My<PackageOffers>();
    const bool isSaleOver =
        GameTimeManager::Instance()->RemainSeccondFromSystemDateTime(state.timeSaleTimeData.timesale_endTime) < 0;
    if (isSaleOver || !state.CurrentPeriodPackageIndexList.empty())
        gTimeSaleObj->setActive(false);
}

// Whenever it comes into view.
void UIMain::Refresh()
{
    if (elephantShopAlram->object().activeSelf() && !elephantShopAlramPlay.lasts()) // interrupted on its way
        elephantShopAlramPlay = start(ElephantShopAlramActionCor());
    if (object().active())
        UpdateDGShortcut();
    SetShotcutFBInterBtnState(true);
    CheckOptionNewTag();
}

// The form

void UIMain::SetUIMain()
{
    const bool isOwn = IsOwnTown();
    goldLateUpdate = cashLateUpdate = false;
    SetGold();
    SetCash();
    SetSocialPoint();
    mainSeasonEventShortcutScript->ForceMainOnShowType();

    ShowAll({expObj, populationGObj, happyPointGObj, questGObj, optionGObj, buildGObj, nightActionBtnGroup,
             gTimeAttackBtnTrf},
            isOwn);
    ShowAll({friendName->object(), userNameLabel->object(), spGObg, myHomeBtn, likeTM, guestBookButton}, !isOwn);
    friendPhotoGobj->color.a = friendCareGobj->color.a = !isOwn;
    GroupNotice->color.a = isOwn;
    // These come back with the server's answers.
    ShowAll({threeDayEvent, todayMission, battlePass, battlePassRedDot, battlePassMark, dailyAdObj, gPiggyBankBtn,
             gPopupNoticeBtn, notiGuild, inviteFriendBtn},
            false);
    if (isOwn)
        ShowOwnTown();
    else
        ShowFriendTown();

    StartSwapNickNameAlarm();
    SetFixedChargeIcon();
    SetLevelPassButton(true);
    LeftIconSort();
    TutorialManager::Instance()->TutorialPassCheatSet();
}

void UIMain::ShowOwnTown()
{
    const auto user = UserDataManager::Instance();
    const int level = user->UserLevel();
    SetLevel();
    userNameLabel->text = user->NickName();
    userTexture->texture = GetProfileTexture(user->ProfileIndex(), user->UserGuid());
    My<StaminaGauge>().MainHealthGageUpdate();

    dgShotcutBtn->color.a = 0;
    seasonEventObj->setActive(false);
    ShowLevelButtons();

    constexpr int firstMissions = 8;
    if (level >= firstMissions)
        DBSend_DayMission(0);
    DBSend_MyBattle();
    DBSend_MyLevelPass();
    if (SeasonEventManager::Instance()->IsActiveSeasonEvent())
        UIPanelSeasonEventShortcutUpdate();
    SetMyMissionUI(true);
    LevelRewardCheck();
}

void UIMain::ShowLevelButtons()
{
    const int level = UserDataManager::Instance()->UserLevel();
    SetFriend(level >= GameDataManager::friendBtnLevel);
    ExploreMenuOpen();
    customizeButton->setActive(level >= GameDataManager::customizeBtnLevel);
    ShowScreenShotIcon(level >= GameDataManager::screenShotShowLevel);
    SetMail(level >= GameDataManager::mailboxBtnLevel);
    ThreeDayIconInit();
    ShowHappyPoint();
}

void UIMain::ShowFriendTown()
{
    const s_FriendData& visited = StateManager::Instance()->visitfriendData;
    const auto friends = SocialManager::Instance();
    const std::string known =
        AuthManager::Instance()->IsFacebookLogined() ? friends->GetFBFriendName(visited.socialPlatformID) : "";
    const bool isQuilla = visited.friendUserId == quilla;
    friendName->text = !known.empty() ? known : isQuilla ? Text(1139) : visited.friendNickName;
    friendLevel->text = toText(visited.friendLevel);

    dgShotcutBtn->color.a = 0;
    ShowAll({mailboxGObj, customizeButton, screenshotButton, seasonEventObj, gTimeSaleObj}, false);
    SetMyMissionUI(false);
    SetMotivationObj(false);

    const s_UserInfoData& info = friends->hostData;
    likeCountLabel->text = toText(info.friendLikeCount);
    ShowLiked(info.frinedLikeMyAction != 0);
    likeTM->setActive(!isQuilla);
    const auto user = UserDataManager::Instance();
    guestBookButton->setActive(!isQuilla && !user->IsBlock_FriendId(user->UserGuid()));
}

// What a new level brings

// The gauge needs a larger box.
void UIMain::ShowHappyPoint()
{
    const bool isShown = UserDataManager::Instance()->UserLevel() >= GameDataManager::happyPointShowLevel;
    happyPointGObj->setActive(isShown);
    levelBackSprite->height = isShown ? 190 : 136;
    levelGObj->setPosition({0, isShown ? 0 : -28, 0});
    populationGObj->setPosition({-777, isShown ? 467 : 438, 0});
}

void UIMain::ExploreMenuOpen()
{
    if (!IsOwnTown() || UserDataManager::Instance()->UserLevel() < GameDataManager::dgShotcoutBtnLevel)
        return;
    dgShotcutBtn->color.a = 1;
    seasonEventObj->setActive(SeasonEventManager::Instance()->UIShortCutState());
}

void UIMain::BuildMenuOpen()
{
    buildGObj->setActive(true);
}

void UIMain::DragonShopMenuOpen()
{
    noticeIcon->setActive(true);
}

void UIMain::SetMail(bool on)
{
    mailboxGObj->setActive(on);
}

void UIMain::ShowScreenShotIcon(bool on)
{
    screenshotButton->setActive(on);
}

void UIMain::SetFriend(bool on)
{
    firendBtn->color.a = on;
}

// The fade. The object stays active: its sequences go on, and it hears of every change.

void UIMain::UiPanelAlpha(float alpha, bool isPassMoneyExp)
{
    const auto panel = object().get<Panel>();
    const bool isFull = alpha == 1, isActive = object().active();
    if (const auto opening = object().get<AlphaTween>(); opening && !isFull)
        opening->setEnabled(false); // or it comes back behind a screen that opens in the first second
    if (panel->alpha == alpha)
    {
        if (isActive && isFull != cashFx->activeSelf())
            UIGoldCashEffect(isFull);
        return;
    }
    if (mainQuest->IsBalloonShown())
        if (const auto frame = mainQuest->questBalloon->get<QuestBalloon>()->heroModelFrame)
            frame->setActive(isFull);
    if (alpha > 0)
        UserDataManager::Instance()->UiUpdate(isPassMoneyExp);
    panel->alpha = alpha;
    if (isActive)
        UIGoldCashEffect(isFull);
    if (isActive || isFull)
    {
        mainDgShortcutScript->ForceMainOnShowType();
        mainSeasonEventShortcutScript->ForceMainOnShowType();
    }
    if (isFull)
    {
        Refresh();
        LeftIconSort();
        SetLevelPassButton(true);
    }
    if (!seasonEventTweenScale->enabled())
        seasonEventObj->setScale(vec3(1));
}

// The way home

void UIMain::MyHome()
{
    const auto state = StateManager::Instance();
    const auto tutorial = TutorialManager::Instance();
    if (IsOwnTown() || state->activeFullUI() || !tutorial->TutorialPassByValue("MyHomeBtnClick"_lesson))
        return;
    PlayClick();
    GameLightManager::Instance()->ShowRain(false);
    GameLightManager::Instance()->ShowFirSmoke(false);
    UiPanelAlpha(0, false);
    tutorial->TutorialNextStep("MyHomeBtnClick"_lesson);
    ReturnToOwnTown();
}

// The guild's chat

Ref<UIChat> UIMain::GetChatScrt()
{
    if (chat)
        return chat;
    const auto screen = ResolutionManager::Instance();
    const auto made = addChild(UiManager::Instance()->GetUiRoot2D(), "Prefabs/UI_Panel_Prefabs/Chat");
    made->setActive(false);
    made->setPosition({0, 0, -3000});
    screen->SetResXPos(*made, true);
    chat = made->get<UIChat>();
    chat->chatMainUI->setPosition({0, 0, 0});
    screen->SetResYPos(*chat->chatMainUI, true);
    screen->SetResYPos(*made->child("uiMoveTween/handle"), true); // between the HUD's buttons
    return chat;
}

} // namespace quillhaven
