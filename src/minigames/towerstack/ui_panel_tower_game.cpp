#include "minigames/towerstack/ui_panel_tower_game.h"

#include "core/analytics.h"
#include "core/game_res_manager.h"
#include "core/lessons.h"
#include "core/session.h"
#include "engine/json.h"
#include "engine/text.h"
#include "engine/ui/touch_events.h"
#include "engine/ui/tween.h"
#include "engine/world.h"
#include "minigames/towerstack/tower_floors.h"
#include "minigames/towerstack/tower_game_requests.h"
#include "minigames/towerstack/tower_game_reward_item.h"
#include "minigames/towerstack/tower_game_texts.h"
#include "minigames/towerstack/tower_view.h"
#include "minigames/towerstack/ui_panel_tower_game_ranking.h"
#include "quests/quest_manager.h"
#include "services/ad_manager.h"
#include "services/ad_requests.h"
#include "town/units/field_unit_manager.h"
#include "town/units/unit_tables.h"
#include "town/views/unit_taps.h"
#include "tutorial/tutorial_manager.h"
#include "tutorial/ui_tutorial_explain.h"
#include "ui/field_hud.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "ui/ui_main.h"
#include "ui/widgets/ask_twice.h"
#include "ui/widgets/countdown.h"
#include "ui/widgets/pulse.h"
#include "user/records/tower_game.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr int fieldUnitIndex = 274;

void PlayTowerSound(int index)
{
    HVSoundManager::Instance()->StartSound(index);
}

void TellTowerPlay(std::string_view event)
{
    OrderedJson values = UserValues();
    values["Minigame_Type"] = "탑쌓기";
    SendAllAnalyticsCustomEvent(event, values);
}

bool PayCash(int price, std::string_view reason)
{
    if (!UserDataManager::Instance()->SpendCash(price))
        return false;
    SendAnalyticsCustomEventSpendCurrency(e_RewardType::Cash, reason, 0, 0, price, true);
    return true;
}

} // namespace

const GameScreen<UIPanelTowerGame> towerGameScreen{e_UiPanel_TowerGame, "UIPanelTowerGame"};
const UnitTaps towerTaps{{FIELD_BRICK_TOWER, [](const FieldUnitPtr&) { DBSend_TowerGameInfo(TowerNews::OpenGame); }}};

void UIPanelTowerGame::describe(Class<UIPanelTowerGame> c)
{
    using T = UIPanelTowerGame;
    c.fields<&T::towerView, &T::touchZone, &T::groupPopup, &T::gOutPatternTrfList, &T::gOutPatternPotraitPosList,
             &T::gTitleObj, &T::gGuideBtn>();
    c.fields<&T::topRecordLabel, &T::scoreLabel, &T::playReadyLabel, &T::playOverLabel, &T::stageScoreObj,
             &T::playReadyObj, &T::gResetTimeObj, &T::gResetTimeLael, &T::exitBtn, &T::rankBtn>();
    c.fields<&T::startBtn, &T::continuBtn, &T::gameStartBtnLabel, &T::gameStartBtnGoldLabel, &T::continuePriceLabel,
             &T::gameStartBtnGoldSprite, &T::viewBtn>();
    c.fields<&T::endPopupTitleLabel, &T::endPopupFloorLabel, &T::endPopupTextLabel, &T::endPopupItemTexture,
             &T::completeBtn, &T::playEndBtn>();
    c.fields<&T::rewardItemParent, &T::rewardIconParent, &T::getRewardBtn, &T::goldLabel, &T::cashLabel, &T::goldIcon,
             &T::cashIcon>();
    c.click("startBtn", &T::StartBtnClick).lesson("TowerGameStart").click("viewBtn", &T::ViewBtnClick);
    c.click("rankBtn", &T::RankBtnClick).lesson("TowerGameRank").click("gGuideBtn", &T::GuideBtnClick);
    c.click("rotationBtn", &T::RotationBtnClick).lesson("TowerGameRotate").click("exitBtn", &T::ExitBtnClick);
    c.click("getRewardBtn", &T::GetRewardBtnClick).lesson("TowerGameReward");
    c.click("continuBtn", &T::ContinuBtnClick).lesson("TowerGameContinue");
    c.click("playEndBtn", &T::PlayEndBtnClick).lesson("TowerGamePlayEnd");
    c.click("completeBtn", &T::PlayEndBtnClick).lesson("TowerGamePlayEnd");
}

void UIPanelTowerGame::on_create()
{
    for (const auto& moving : gOutPatternTrfList)
        gOutPatternOriPosList.push_back(moving->position());
    listenTo(*touchZone).onPress.push_back([this](Object&, bool pressed) {
        if (pressed)
            TouchZoneClick();
    });
    towerView->ScoreValue = callOf(this, &UIPanelTowerGame::TowerGameNowScore);
    towerView->TowerGameEnd = callOf(this, &UIPanelTowerGame::TowerGameEnd);
    gResetTimeLael->onEnd = {[this] { restart(dayEnd, DayEnds()); }};
}

s_UserTowerGameData& UIPanelTowerGame::Tower()
{
    return My<s_UserTowerGameData>();
}

UIPanelTowerGame::FloorOverType UIPanelTowerGame::FloorOver()
{
    if (Tower().todayTopFloor >= TopFloor())
        return TopReached;
    return Tower().replayCount >= int(Tower().replayGoldPrice.size()) && Tower().playCount < 1 ? ReplaysUsedUp
                                                                                               : MayPlay;
}

// --- Between games

void UIPanelTowerGame::UserTowerGameDataServerCallback()
{
    constexpr int greeting = 79;
    if (isBusy)
        return; // the tower was tapped twice
    PlayTowerSound(greeting);
    UiManager::Instance()->GetUiMainScript()->UiPanelAlpha(0, false);
    HideHudBehind(object());
    gIsCanReset = false;
    panelEndRewardCheck = true;
    towerView->floorOver = false;
    SetBlocks();
    towerView->GameReadyAction(TowerView::NewTower, 0); // the player can watch how it goes
    ShowRewards();
    ShowChildPopup(StartPopup);
}

void UIPanelTowerGame::ShowChildPopup(Popup shown)
{
    constexpr auto clocksDiffer = 3s; // the server's day must be over, too
    dayEnd.stop();
    for (size_t popup = EndPopup; popup < groupPopup.size(); ++popup)
        groupPopup[popup]->setActive(popup == size_t(shown));
    ResetQuestions();
    exitBtn->setEnabled(!isBusy);
    rankBtn->setEnabled(!isBusy);
    stageScoreObj->setActive(isBusy);
    touchZone->setActive(isBusy);
    playReadyObj->setActive(false);
    gGuideBtn->setActive(!isBusy && !nowRotation);
    gResetTimeObj->color.a = !isBusy && !nowRotation;
    topRecordLabel->text = FloorText(Tower().todayTopFloor);
    if (shown != StartPopup)
        return;
    SetStartButtons();
    gResetTimeLael->CountTo(Tower().gameResetTime + clocksDiffer);
}

void UIPanelTowerGame::SetStartButtons()
{
    constexpr int play = 581, again = 662, nothingLeft = 664, isComplete = 785;
    constexpr vec3 LEFT_START_POS{-164, -467, 0}, MIDDLE_START_POS{0, -467, 0}, RIGHT_START_POS{164, -467, 0};
    const s_UserTowerGameData& tower = Tower();
    const FloorOverType over = FloorOver();
    const bool isFree = tower.playCount > 0, mayPlay = over == MayPlay;
    const bool hasVideo = tower.adViewability && over != TopReached && !(mayPlay && isFree);
    const bool mayWatch = hasVideo && mayPlay && !IsLed();

    startBtn->object().setActive(mayPlay);
    startBtn->object().setPosition(hasVideo ? LEFT_START_POS : MIDDLE_START_POS);
    gameStartBtnLabel->text = Text(isFree ? play : again);
    gameStartBtnLabel->object().setPosition({isFree ? 0 : 60, 0, 0});
    gameStartBtnGoldLabel->object().setActive(!isFree);
    gameStartBtnGoldSprite->setActive(!isFree);
    if (mayPlay && !isFree)
        gameStartBtnGoldLabel->text = toText(tower.replayGoldPrice[size_t(tower.replayCount)]);

    viewBtn->setActive(hasVideo);
    viewBtn->setPosition(mayPlay ? RIGHT_START_POS : MIDDLE_START_POS);
    viewBtn->get<Button>()->setEnabled(mayWatch);
    Pulse(*viewBtn, mayWatch);
    if (!mayPlay && !hasVideo)
        ShowMessage(over == TopReached ? isComplete : nothingLeft);
}

void UIPanelTowerGame::ShowMessage(int text)
{
    message.stop();
    playOverLabel->text = Text(text);
    groupPopup[MessagePopup]->setActive(true);
}

// Why nobody can play is told as long as it is so.
void UIPanelTowerGame::HideMessage()
{
    groupPopup[MessagePopup]->setActive(false);
    if (groupPopup[StartPopup]->activeSelf())
        SetStartButtons();
}

void UIPanelTowerGame::ResetQuestions()
{
    startBtn->Ask(false);
    continuBtn->Ask(false);
}

// The player goes on with the old day as long as the server has it, and a video that is being watched still brings a
// game of it.
Sequence UIPanelTowerGame::DayEnds()
{
    const auto isOver = [this] { return gIsCanReset || RewardCheck() || newDay.MayLeave(Tower().gameResetTime); };
    co_await until(isOver);
    gIsCanReset = true;
    while (!AdManager::Instance()->IsWaitAdState())
        co_await seconds(1);
    ResetDay();
}

void UIPanelTowerGame::ResetDay()
{
    if (gIsCanReset && !isBusy && !RewardCheck())
        DBSend_TowerGameInfo(TowerNews::OpenGame);
}

// Games count for the day once what yesterday's floors have won is taken. So that comes first.
bool UIPanelTowerGame::TakeYesterdays()
{
    if (!gIsCanReset)
        return false;
    GetRewardBtnClick();
    return true;
}

bool UIPanelTowerGame::StartBtnClick()
{
    if (TakeYesterdays())
        return false;
    PlayClick();
    if (Tower().playCount < 1 && !startBtn->Press())
        return false;
    if (Tower().playCount < 1)
    {
        const int bought = Tower().replayCount;
        if (!PayCash(Tower().replayGoldPrice[size_t(bought)], "미니게임 다시하기"))
            return false;
        DBSend_TowerGameReplay(TowerPurchase::Replay, bought);
        ++Tower().replayCount;
    }
    StartNewGame();
    return true;
}

void UIPanelTowerGame::ViewBtnClick()
{
    if (TakeYesterdays())
        return;
    PlayClick();
    if (Tower().adViewability)
        AdManager::Instance()->ShowRewardBasedVideo(e_AdRewardType::TowerGame);
}

void UIPanelTowerGame::ServerViewBtnCallback()
{
    DBSend_AdReward(e_AdRewardType::TowerGame);
    Tower().adViewability = false;
    StartNewGame();
}

void UIPanelTowerGame::RankBtnClick()
{
    PlayClick();
    ResetQuestions();
    OpenScreen<UIPanelTowerGameRanking>()->StartUIPanelTowerGameRanking(object().angles());
}

void UIPanelTowerGame::GuideBtnClick()
{
    constexpr int guide = 138;
    PlayClick();
    OpenGuide(guide);
}

// --- Turning

bool UIPanelTowerGame::RotationBtnClick()
{
    PlayClick();
    ResetQuestions();
    if (nowRotationDelay)
        return false;
    nowRotation = !nowRotation;
    start(UIRotationCheck());
    return true;
}

Sequence UIPanelTowerGame::UIRotationCheck()
{
    constexpr double turns = 0.2;
    nowRotationDelay = true;
    RotationTween::begin(object(), turns, {0, 0, nowRotation ? 90 : 0});
    const auto& places = nowRotation ? gOutPatternPotraitPosList : gOutPatternOriPosList;
    for (size_t i = 0; i < gOutPatternTrfList.size(); ++i)
        PositionTween::begin(*gOutPatternTrfList[i], turns, places[i]);
    gTitleObj->setActive(!nowRotation);
    gGuideBtn->setActive(!isBusy && !nowRotation);
    gResetTimeObj->color.a = !isBusy && !nowRotation;
    co_await seconds(turns);
    nowRotationDelay = false;
}

// --- A game

void UIPanelTowerGame::StartNewGame()
{
    towerView->GameReadyAction(TowerView::NewTower, 0);
    nowScore = FloorsBelow() + 1;
    QuestManager::Instance()->QuestStateChange(eMissionKind::MINIGAME_PLAY_COUNT, 0, 1);
    BeginPlay();
}

// The higher the level, the harder they are to place.
void UIPanelTowerGame::SetBlocks()
{
    constexpr float easy = 3;
    const s_UserTowerGameData& tower = Tower();
    towerView->blockSpeed = tower.floorLevel == 1 ? easy : float(tower.blockSpeed);
    towerView->blockAlphaSpeed = tower.floorLevel == 3 ? float(tower.blockAlpha) / 100 : 0;
}

void UIPanelTowerGame::BeginPlay()
{
    isBusy = panelEndRewardCheck = true;
    ShowChildPopup(None);
    scoreLabel->text = FloorText(nowScore);
    start(PlayReadyGame());
}

Sequence UIPanelTowerGame::PlayReadyGame()
{
    constexpr int ticks = 84;
    TellTowerPlay("MINIGAME_PLAY_START");
    PlayTowerSound(ticks);
    playReadyObj->setActive(true);
    for (int left = 3; left > 0; --left)
    {
        playReadyLabel->text = toText(left);
        playReadyLabel->object().get<ScaleTween>()->replay();
        co_await seconds(1);
    }
    playReadyObj->setActive(false);
    gamePlay = true;
}

void UIPanelTowerGame::TouchZoneClick()
{
    constexpr double TOUCH_DELAY = 0.3;
    if (!gamePlay || Time::game < lastTouch + TOUCH_DELAY)
        return;
    lastTouch = Time::game;
    towerView->PlayTouchTowerGame();
}

void UIPanelTowerGame::TowerGameNowScore(int floorValue)
{
    constexpr int firstLanding = 2;
    nowScore = floorValue + FloorsBelow();
    if (floorValue == firstLanding)
        DBSend_TowerGameSaveTodayFloor(Tower().floorLevel, nowScore, Tower().playCount);
    Tower().todayTopFloor = std::max(Tower().todayTopFloor, nowScore);
    topRecordLabel->text = FloorText(Tower().todayTopFloor);
    scoreLabel->text = FloorText(nowScore);
    scoreLabel->object().get<ScaleTween>()->replay();
    if (floorValue % floorsOfReward == 0)
        SaveUnitFloor();
    if (floorValue < floorsOfLevel)
        return;
    towerView->floorOver = true;
    towerView->OnGameOverAction(true);
}

void UIPanelTowerGame::SaveUnitFloor()
{
    if (Tower().fieldUnitFloor < nowScore)
    {
        DBSend_TowerGameSaveUnitFloor(nowScore);
        Tower().fieldUnitFloor = nowScore;
        if (const FieldUnitPtr tower = FieldUnitManager::Instance()->GetUnitOfType(FIELD_BRICK_TOWER))
            FieldUnitManager::Instance()->ChangeTowerDirect(tower);
    }
    ShowRewards();
}

void UIPanelTowerGame::TowerGameEnd(bool overFloor)
{
    constexpr int thud = 10;
    isBusy = gamePlay = false;
    PlayTowerSound(thud);
    ShowChildPopup(EndPopup);
    EndPopupViewType(overFloor);
    TellTowerPlay("MINIGAME_PLAY_COMP");
    DBSend_TowerGameSaveTodayFloor(Tower().floorLevel, nowScore, Tower().playCount);
    --Tower().playCount;
    ShowRewards();
    TutorialManager::Instance()->TutorialNextStep("TowerGameEnd"_lesson);
}

// --- After it

void UIPanelTowerGame::EndPopupViewType(bool overFloor)
{
    constexpr int towerReward = 66910, complete = 66911, result = 66912, opened = 66913;
    const int level = Tower().floorLevel;
    const bool isNewLook = overFloor && level < 3; // of the tower in the town
    endPopupTitleLabel->text = Text(isNewLook ? towerReward : overFloor ? complete : result);
    endPopupFloorLabel->text = FloorText(nowScore, " ");
    endPopupFloorLabel->object().setActive(!isNewLook);
    endPopupTextLabel->object().setActive(isNewLook);
    endPopupItemTexture->object().setActive(isNewLook);
    if (isNewLook)
    {
        const FieldUnitData_DB& building = _fieldUnit_DB.find(fieldUnitIndex);
        endPopupTextLabel->text = Text(opened, building.name);
        endPopupItemTexture->texture = GameResManager::Instance()->LoadTextureResAssetBundle(
            e_ResourceType::ICON_BUILD, building.model_name + (level == 1 ? "_02" : "_03"));
    }

    const bool mayContinue = !overFloor && MayContinue();
    completeBtn->setActive(overFloor);
    playEndBtn->setActive(!overFloor);
    playEndBtn->setPosition({mayContinue ? -165 : 0, -276, 0});
    continuBtn->object().setActive(mayContinue);
    if (mayContinue)
        continuePriceLabel->text = toText(Tower().continuCashPrice[size_t(Tower().continuCount)]);
}

int UIPanelTowerGame::SavedFloors() const
{
    const int step = Tower().saveFloorStep;
    return step > 0 ? (nowScore - FloorsBelow()) / step * step : 0;
}

bool UIPanelTowerGame::MayContinue() const
{
    return Tower().continuCount < int(Tower().continuCashPrice.size()) && SavedFloors() > 0;
}

void UIPanelTowerGame::PlayEndBtnClick()
{
    PlayClick();
    ShowChildPopup(StartPopup);
}

bool UIPanelTowerGame::ContinuBtnClick()
{
    PlayClick();
    if (!continuBtn->Press())
        return false;
    const int bought = Tower().continuCount;
    if (!PayCash(Tower().continuCashPrice[size_t(bought)], "미니게임 이어하기"))
        return false;
    DBSend_TowerGameReplay(TowerPurchase::Continue, bought);
    ++Tower().continuCount;
    ++Tower().playCount; // it is still the same game
    towerView->GameReadyAction(TowerView::Continued, SavedFloors());
    BeginPlay();
    return true;
}

// --- Leaving

void UIPanelTowerGame::ExitBtnClick()
{
    constexpr int rewardsWait = 794;
    constexpr double reads = 3;
    if (isBusy)
        return;
    if (!RewardCheck() || !std::exchange(panelEndRewardCheck, false))
        return GuidedScreen::ExitBtnClick();
    PlayClick();
    ShowMessage(rewardsWait);
    message = later(reads, [this] { HideMessage(); });
}

void UIPanelTowerGame::SystemCloseCall()
{
    if (!isBusy)
        Leave();
}

void UIPanelTowerGame::Close()
{
    constexpr int townMusic = 1;
    FieldUnitManager::Instance()->ShowGameTowerUnitIcon(Tower().playCount > 0);
    PlayTowerSound(townMusic);
    UiManager::Instance()->CloseUiPanelGameObj(object(), {.cleanSelectObj = true});
}

} // namespace quillhaven
