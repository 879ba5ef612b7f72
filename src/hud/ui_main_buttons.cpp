// What the HUD's buttons do. Each looks at the player's situation when it is pressed; one that can't answer stays
// silent.
#include "ui/ui_main.h"

#include "account/link_reward_popup.h"
#include "buildings/shop/ui_building.h"
#include "buildings/ui_tree_reward.h"
#include "core/analytics.h"
#include "core/game_time_manager.h"
#include "core/lessons.h"
#include "core/state_manager.h"
#include "custom/closet/ui_panel_char_customize.h"
#include "data/game_data_manager.h"
#include "devtools/consoles/ui_level_up_cheat.h"
#include "engine/json.h"
#include "engine/text.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "engine/ui/tween.h"
#include "events/gifts/daily_bonus.h"
#include "events/gifts/ui_panel_popup_notice.h"
#include "events/passes/ui_battle_pass.h"
#include "events/passes/ui_daily_bingo.h"
#include "events/passes/ui_panel_level_reward.h"
#include "events/season/season_event_manager.h"
#include "events/season/ui_panel_season_event.h"
#include "guild/raid/cowork/guild_cowork_info.h"
#include "guild/raid/cowork/ui_panel_guild_cowork_script.h"
#include "heroes/hero_scroll.h"
#include "heroes/inn/ui_panel_hero_hotel_script.h"
#include "heroes/training/ui_panel_training_main_script.h"
#include "heroes/ui_hero.h"
#include "heroes/user_heroes.h"
#include "minigames/ui_panel_mini_game_management.h"
#include "net/app_client_manager.h"
#include "production/workshops/ui_panel_crafting.h"
#include "quests/achievements/ui_panel_achieve_hv.h"
#include "quests/quest_manager.h"
#include "rewards/text_hud.h"
#include "services/ad_manager.h"
#include "services/options/ui_panel_option.h"
#include "services/ui_panel_daily_ad.h"
#include "services/ui_panel_popup_invite.h"
#include "shops/orders/order_boards.h"
#include "shops/orders/ui_elephant_shop.h"
#include "shops/orders/ui_notice.h"
#include "shops/orders/ui_whale_shop.h"
#include "shops/package_offers.h"
#include "shops/ui_cash_store.h"
#include "shops/ui_panel_time_sale.h"
#include "social/friends/care_requests.h"
#include "social/friends/social_manager.h"
#include "social/guest_book/open_guest_book.h"
#include "social/mail/ui_post.h"
#include "social/trade_house/block_trade.h"
#include "town/editing/field_input_manager.h"
#include "town/fighters/field_event_manager.h"
#include "town/units/field_unit_manager.h"
#include "town/views/field_unit_object.h"
#include "town/views/work_guide_bubble.h"
#include "tutorial/slots.h"
#include "tutorial/tutorial_manager.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

// What keeps a button from answering

bool IsCovered() // by a screen or an edit
{
    return StateManager::Instance()->IsTownCovered();
}

bool IsBusy()
{
    return IsCovered() || UiManager::Instance()->GetUIProductDragState() ||
           QuestManager::Instance()->QusetCompleteChk(false);
}

// With the loading indicator while it is made.
template <class Screen>
void LoadScreen(e_UiPanel type, std::function<void(Screen&)> start)
{
    const auto opened = [start = std::move(start)](const Ref<Object>& panel) { start(*ScreenOf<Screen>(panel)); };
    UiManager::Instance()->GetUIPanelGameObjectActive(type, opened, {.loadingUI = true});
}

// A window in a layout that may come with a tween of its own.
void PlayOpening(const Object& panel)
{
    if (const auto tween = panel.get<ScaleTween>())
    {
        tween->resetToBeginning();
        tween->playForward();
    }
}

} // namespace

void UIMain::DescribeButtons(Class<UIMain>& c)
{
    using T = UIMain;
    c.click("optionGObj", &T::OptionBtnClick).lesson().click("mailbox", &T::UIPanelPost).lesson("PostIconClick");
    c.click("Customize_Button", &T::CustomBtnClick).lesson("CustomBtnClick");
    c.click("screenshotButton", &T::ScreenShotBtnClick).lesson();
    c.click("gPopupNoticeBtn", &T::PopupNoticeBtnClick).lesson();
    c.click("todayMission", &T::TodayMissionClick).lesson("TodayMissionClick");
    c.click("battlePass", &T::BattlePassClick).lesson("BattlePassClick");
    c.click("dailyAdObj", &T::DailyAdBtnClick).lesson();
    c.click("gMotivation", &T::MotivationClick).lesson();
    c.click("threeDayEvent", &T::ThreeDayBtnClick).lesson("3DayMainIconClick");
    c.click("newbieDailyObj", &T::NewbieDailyBtnClick).lesson();
    c.click("inviteFriendBtn", &T::ClickInviteFriend).lesson();
    c.click("periodPackageBtn", &T::ShotcutPeriodPackageClick).lesson();
    c.click("starterPackageObj", &T::ShotcutStarterPackageClick).lesson();
    c.click("gTimeSaleBtn", &T::TimeSaleBtnClick).lesson();
    c.click("fbInterGObj", &T::FBInterBtnClick).lesson().click("guildMissionObj", &T::guildMissionClick);
    c.click("guildMissionObj/coworkBubbleObj", &T::OpenGuildMissionDirect);
    c.click("friendPhotoGobj/friendName", &T::ExpPress); // the host's card
    c.click("Gold", &T::GoldClick).lesson().click("Ruby", &T::CashClick).lesson();
    c.click("likeTM/likeButton", &T::LikeBtnClick).click("guestBookButton", &T::GuestBookClick).lesson();
    c.click("MenuOpen/Build", &T::UIPanelBuilding).click("myHomeBtn", &T::MyHome);
    c.click("Event", &T::UIPanelSeasonEventShotcut).lesson().click("noticeIcon", &T::UIPanelBoard);
    c.click("noticeIconTrain", &T::UIPanelTraining).lesson();
    c.click("noticeWhaleShopIcon", &T::UIPanelWhaleShop).click("noticeElephantShopIcon", &T::UIPanelElephantshop);
}

// The row at the right

void UIMain::OptionBtnClick()
{
    if (!IsBusy() && !AppClientManager::Instance()->isZazev)
        OpenScreen<UIPanelOption>()->StartOption();
}

bool UIMain::UIPanelPost()
{
    if (IsBusy())
        return false;
    LoadScreen<UIPost>(e_UiPanel_Post, [](UIPost& mailbox) { mailbox.StartUIPost(); });
    return true;
}

bool UIMain::CustomBtnClick()
{
    if (IsBusy())
        return false;
    if (!AppClientManager::Instance()->isZazev)
        OpenScreen<UIPanelCharCustomize>()->StartUIPanelCharCustomize();
    return true;
}

void UIMain::ScreenShotBtnClick()
{
    if (StateManager::Instance()->activeScreenShotState)
        return;
    PlayClick();
    FieldInputManager::Instance()->SelectUnitObjectScreenShot();
}

void UIMain::PopupNoticeBtnClick()
{
    OpenScreen<UIPanelPopupNotice>()->StartUI(1, 1);
}

// The row at the left

bool UIMain::TodayMissionClick()
{
    if (IsBusy())
        return false;
    PlayClick();
    LoadScreen<UIDailyBingo>(e_UiPanel_DailyBingo, [](UIDailyBingo& missions) { missions.UIDailyBingoStart(); });
    return true;
}

void UIMain::BattlePassClick()
{
    const auto quests = QuestManager::Instance();
    if (!IsBusy() && quests->bpMissionCallCount == 0)
        OpenScreen<UIBattlePass>()->StartUI();
}

void UIMain::DailyAdBtnClick()
{
    const auto ads = AdManager::Instance();
    if (IsFriendTown())
        return;
    const bool isTime = GameTimeManager::Instance()->RemainSeccondFromSystemDateTime(ads->dailyAdDelayTime) < 1;
    if (!ads->DailyAdFirstPopupState && isTime)
        return ads->ShowRewardBasedVideo(e_AdRewardType::DailyAd);
    PlayClick();
    OpenScreen<UIPanelDailyAd>()->StartDailyAd();
}

// Rewards and offers

void UIMain::MotivationClick()
{
    if (IsCovered())
        return;
    PlayClick();
    OpenScreen<UIPanelLevelReward>()->NormalOpen();
}

bool UIMain::ThreeDayBtnClick()
{
    constexpr int plantingStep = 1200000;
    if (IsBusy())
        return false;
    const auto start = [](UITreeReward& tree) {
        const auto tutorial = TutorialManager::Instance();
        tree.UITreeRewardStart(false);
        if (UserDataManager::Instance()->UserLevel() < GameDataManager::threeDayActiveLevel || IsLed() ||
            FieldEventManager::Instance()->threeDayEventData.threeDayUnit)
            return;
        tutorial->tutorialStep = plantingStep;
        tutorial->TutorialStart(false);
    };
    PlayClick();
    LoadScreen<UITreeReward>(e_UiPanel_TreeReward, start);
    return true;
}

void UIMain::NewbieDailyBtnClick()
{
    PlayClick();
    DBSend_GetNewbieDailyBonusInfo(1, 0);
}

void UIMain::ClickInviteFriend()
{
    PlayClick();
    OpenScreen<UIPanelPopupInvite>()->StartPopupInvite();
}

void UIMain::FBInterBtnClick()
{
    PlayClick();
    if (IsCovered() || QuestManager::Instance()->QusetCompleteChk(false))
        return;
    SendAllAnalyticsCustomEvent("Account_Connect_FB_MainBtn", UserValues());
    OpenScreen<UIPanelPopupFacebook>()->StartPopupFacebookReward();
}

void UIMain::ShotcutPeriodPackageClick()
{
    PlayClick();
    if (!IsCovered() && !QuestManager::Instance()->QusetCompleteChk(false))
        StartPeriodPackagePopup();
}

void UIMain::ShotcutStarterPackageClick()
{
    PlayClick();
    if (IsCovered() || QuestManager::Instance()->QusetCompleteChk(false))
        return;
    const auto user = UserDataManager::Instance();
    int highlighted = 0; // the first that has not been bought, else the last
    for (const auto& [number, alarm] : My<PackageOffers>().StarterPackageAlarmAllData)
    {
        if (user->UserLevel() < alarm.minLevel || user->UserLevel() > alarm.maxLevel)
            continue;
        highlighted = alarm.index;
        if (!user->CheckFirstBuyGoods(alarm.index))
            break;
    }
    OpenScreen<UICashStore>()->StartUIPackageStore(highlighted);
}

void UIMain::TimeSaleBtnClick()
{
    PlayClick();
    OpenTimeSalePopup();
}

void UIMain::CashStoreClick(const Object& touched)
{
    const bool isGold = &touched == goldGObj.get();
    if (IsFriendTown() || QuestManager::Instance()->QusetCompleteChk(false))
        return;
    PlayClick();
    LoadScreen<UICashStore>(e_UiPanel_CashStore, [isGold](UICashStore& store) {
        isGold ? store.StartUIGoldStore(false) : store.StartUICashStore(false);
    });
}

// In a friend's town

void UIMain::LikeBtnClick()
{
    const auto show = [hud = Ref(this)](bool liked) {
        hud->likeButton->setActive(!liked);
        hud->likedMark->setActive(liked);
    };
    show(true);
    DBSend_FriendLikeCount().IfEnded([show] { show(false); });
}

void UIMain::ShowLikeCount()
{
    const s_UserInfoData& visited = SocialManager::Instance()->hostData;
    likeCountLabel->text = toText(visited.friendLikeCount);
    UiTextHudPosition(FieldInputManager::Instance()->GetCurWorldCenter(), Text(1850, visited.friendNickName),
                      {.depth = 100});
}

void UIMain::GuestBookClick()
{
    if (IsBusy())
        return;
    PlayClick();
    OpenGuestBook();
}

// The building shop

namespace
{

// The guide that points to the shop takes the touch for itself.
Ref<WorkGuideBubble> GuideToShop()
{
    const auto icon = TutorialManager::Instance()->workGuideIconObj;
    const auto guide = icon && icon->active() ? icon->get<WorkGuideBubble>() : nullptr;
    const bool isForShop = guide && guide->workGuideValueState >= 7 && guide->workGuideValueState <= 9;
    return isForShop && guide->guideWorkState == 2 ? guide : nullptr;
}

} // namespace

void UIMain::UIPanelBuilding()
{
    if (IsBusy())
        return;
    doGuided("Build"_lesson, [] {
        PlayClick();
        if (const auto guide = GuideToShop())
            return guide->WorkBubbleClick();
        OpenScreen<UIBuilding>()->StartUIBuilding();
    });
}

void UIMain::UIPanelBuildingCastleSkin()
{
    if (IsCovered())
        return;
    doGuided("Build"_lesson, [] {
        const auto shop = OpenScreen<UIBuilding>();
        shop->StartUIBuilding();
        shop->InitTabCastleSkin();
    });
}

// Buildings of the town

void UIMain::UIPanelCraft()
{
    if (!IsCovered())
        OpenScreen<UIPanelCrafting>()->StartUIPanelCrafting();
}

void UIMain::UIPanelTraining()
{
    if (IsCovered())
        return;
    HeroList& roster = My<HeroList>();
    const auto hall = OpenScreen<UIPanelTrainingMainScript>();
    if (roster.GetMyNewTagState(TAB_HERO))
        hall->ShowHeroTab(true);
    else if (roster.GetMyNewTagState(TAB_HERO_B))
        hall->ShowHeroBTab(true);
    else
        hall->ShowHeroAllTab(true);
    PlayOpening(hall->object());
}

void UIMain::UIPanelInn()
{
    if (IsCovered())
        return;
    PlayClick();
    const auto panel = UiManager::Instance()->GetUIPanelGameObjectActive(e_UiPanel_HeroHotel, {.loadingUI = true});
    panel->get<UIPanelHeroHotelScript>()->StartHeroHotel(-1);
    panel->setPosition({0, 0, -1000});
}

void UIMain::UIPanelAchieve()
{
    if (IsCovered())
        return;
    doGuided("AchieveIconClick"_lesson, [this] {
        const auto screen = OpenScreen<UIPanelAchieveHV>();
        screen->object().setPosition({0, 0, -2000});
        screen->StartUIPanelAchieveHV(false);
        ShowAchieveTagCheck();
    });
}

void UIMain::UIPanelAchievePeriod()
{
    if (IsCovered())
        return;
    PlayOpening(*UiManager::Instance()->GetUIPanelGameObjectActive(e_UiPanel_AchievePeriod));
}

// Panels of its own

Ref<Object> UIMain::ShowOwnPanel(const std::string& name)
{
    const auto panel = object().child(name);
    panel->setActive(true);
    return panel;
}

void UIMain::UIPanelPotal()
{
    if (!IsCovered())
        ShowOwnPanel("UIPanelPotalPd");
}

void UIMain::UIPanelHeroBuy(const Ref<Object>& building)
{
    if (IsCovered())
        return;
    const auto list = ShowOwnPanel("UIPanelHeroBuy")->getBelow<HeroScroll>().front();
    list->startHeroScroll(HERO_LIST_BUY, building->get<FieldUnitObject>()->fieldUnit->unit_type);
}

void UIMain::UIPanelHeroInven(const Ref<Object>& building)
{
    if (IsCovered())
        return;
    const auto panel = ShowOwnPanel("UIPanelHeroInven");
    panel->get<UIHero>()->productObj = building;
    panel->getBelow<HeroInvenScroll>().front()->startHeroScroll(HERO_LIST_INVEN);
}

void UIMain::UIPanelPopup()
{
    ShowOwnPanel("UIPanelPopup");
}

// The order boards

namespace
{

using Board = std::shared_ptr<FieldUnit>;

// The tutorial sees it as a touch on the board's own menu.
template <class Screen>
void OpenBoard(e_UiPanel panel, const Board& board, void (Screen::*start)(const FieldUnit&), const std::string& action)
{
    LoadScreen<Screen>(panel, [board, start, action](Screen& screen) {
        FieldInputManager::Instance()->CleanTouchState();
        (screen.*start)(*board);
        TutorialManager::Instance()->TutorialMenuClickCheck(*board, action);
    });
}

// A building site is none yet.
Board BoardOfType(FIELD_UNIT_TYPE type)
{
    const Board board = FieldUnitManager::Instance()->GetUnitOfType(type);
    return board && IsSite(*board) ? nullptr : board;
}

// None while it can't be opened, or when the town has none.
Board BoardToOpen(FIELD_UNIT_TYPE type, std::string_view action)
{
    const bool mayOpen = !IsCovered() && TutorialManager::Instance()->TutorialPassByValue(action);
    return mayOpen ? BoardOfType(type) : nullptr;
}

// One where something waits for the player, else the first that is not under way.
int ChooseElephant()
{
    const auto game = GameDataManager::Instance();
    int elephant = 0;
    for (const auto& board : {game->elephantFieldUnit1, game->elephantFieldUnit2, game->elephantFieldUnit3})
    {
        if (board && board->HasItemBalloon())
            return elephant;
        ++elephant;
    }
    const auto& orders = FieldUnitManager::Instance()->elephantshop_DB;
    for (const int number : My<OrderBoards>().elephantShopNum)
        if (const auto order = orders.find(number); order != orders.end())
            if (GetElephantShippingRate(order->second.elephantKind) <= 0)
                return order->second.elephantKind;
    return 0;
}

} // namespace

void UIMain::UIPanelElephantshop()
{
    const std::string action = "ElephantShopShotCutClick"_lesson;
    if (IsCovered() || !TutorialManager::Instance()->TutorialPassByValue(action))
        return;
    PlayClick();
    const auto type = FIELD_UNIT_TYPE(FIELD_ELEPHANT_BOARD_1 + ChooseElephant());
    const Board board = BoardOfType(type);
    if (!board)
        return ElephantShopAlramAction();
    OpenBoard(e_UiPanel_ElephantShop, board, &UIElephantShop::StartUIElephantShop, action);
}

void UIMain::UIPanelBoard()
{
    const std::string action = "DragonShopShotCutClick"_lesson;
    const Board board = IsBusy() ? nullptr : BoardToOpen(FIELD_BOARD, action);
    if (!board)
        return;
    PlayClick();
    OpenBoard(e_UiPanel_SellNotice, board, &UINotice::StartNotice, action);
}

void UIMain::UIPanelWhaleShop()
{
    const std::string action = "WhaleShopShotCutClick"_lesson;
    const Board board = BoardToOpen(FIELD_WHAEL_BOARD, action);
    if (!board)
        return;
    PlayClick();
    OpenBoard(e_UiPanel_WhaleShop, board, &UIWhaleShop::StartUIWhaleShop, action);
}

void UIMain::UIPanelNotice()
{
    if (!IsCovered())
        UiManager::Instance()->GetUIPanelGameObjectActive(e_UiPanel_SellNotice);
}

// Events and the guild

void UIMain::UIPanelSeasonEventShotcut()
{
    const auto events = SeasonEventManager::Instance();
    if (IsCovered() || IsFriendTown())
        return;
    if (events->CurrentEventIndex > 0)
        OpenScreen<UIPanelSeasonEvent>()->StartSeasonEvent();
    else if (events->CurrentMiniGameIndex > 0)
        OpenScreen<UIPanelMiniGameManagement>()->StartMiniGameManagement();
}

void UIMain::guildMissionClick()
{
    if (IsCovered() || UiManager::Instance()->GetUIProductDragState())
        return;
    dynamicDepthInPanel.SetDepthToHighest(guildMissionObj, 0, false);
    guildMissionObj->get<GuildCoworkInfo>()->ShowMyMissionBubble();
}

void UIMain::OpenGuildMissionDirect()
{
    if (IsCovered() || UiManager::Instance()->GetUIProductDragState())
        return;
    LoadScreen<UIPanelGuildCoworkScript>(e_UiPanel_GuildCowork, [](UIPanelGuildCoworkScript& missions) {
        missions.StartGuildCoworkPanel();
        missions.object().setPosition({0, 0, -500});
    });
    HideMyMissionBubble();
}

// For developers

void UIMain::TutorialPass()
{
    if (!IsCovered())
        TutorialManager::Instance()->TutorialExit();
}

void UIMain::UIPanelLevelUp()
{
    if (!IsCovered())
        OpenScreen<UILevelUpCheat>()->LevelUpCheat(false);
}

} // namespace quillhaven
