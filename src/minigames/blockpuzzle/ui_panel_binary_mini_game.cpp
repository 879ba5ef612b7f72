/*
 * Leads the player through a round: introduction, missions and extra time on banners, play, then
 * the result. StartUI prepares the displays and the game, ShowMissions starts Announce, and
 * Announce starts the clock when the banners have passed. During play the game reports back here,
 * while an item button arms the board by writing gCurrentItem. At the end SetGameOverType has to
 * come before GameOver, which uses the type and settles the bonus. ExitUI stops what still runs
 * and closes the screen.
 */
#include "minigames/blockpuzzle/ui_panel_binary_mini_game.h"

#include <algorithm>

#include "engine/text.h"
#include "events/season/season_event_manager.h"
#include "minigames/blockpuzzle/binary_controller.h"
#include "minigames/blockpuzzle/binary_mini_game.h"
#include "minigames/mini_game_analytics.h"
#include "minigames/mini_game_event_tables.h"
#include "minigames/play_display.h"
#include "minigames/playable_games.h"
#include "tutorial/ui_tutorial_explain.h"
#include "ui/localization_manager.h"
#include "ui/sound_manager.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

const GameScreen<UIPanelBinaryMiniGame> binaryMiniGameScreen{e_UiPanel_BinaryMiniGame, "UIPanelBinaryMiniGame"};
const PlayableGames hayBales{{eMiniGameType::BINARY_PUZZLE, StartPlay<UIPanelBinaryMiniGame>, &gBinaryGameData}};
const LayoutClasses binaryViewClasses{classOf<BinaryMissionView>, classOf<BinaryItemButton>};

// --- A mission

void BinaryMissionView::describe(Class<BinaryMissionView> c)
{
    using T = BinaryMissionView;
    c.fields<&T::icon, &T::missionAmount, &T::done>();
}

void BinaryMissionView::Show(int kind, int amount)
{
    missionBlockIndex = kind;
    icon->spriteName = gBinaryGameData.first().blockNameList.at(size_t(kind));
    ShowLeft(amount);
}

void BinaryMissionView::ShowLeft(int amount)
{
    missionAmount->text = toText(amount);
    // At 0 the number gives way to the done mark.
    missionAmount->object().setActive(amount > 0);
    done->setActive(amount == 0);
    // Both tweens hang on this one condition: the icon jumps to 1.2 and settles within 0.2
    // seconds.
    if (missionAmount->counts())
        ScaleTween::begin(icon->object(), 0, vec3(1.2f)), ScaleTween::begin(icon->object(), 0.2, vec3(1));
}

// --- An item

void BinaryItemButton::describe(Class<BinaryItemButton> c)
{
    using T = BinaryItemButton;
    c.fields<&T::itemType, &T::itemTex, &T::itemCountLabel, &T::itemBtn, &T::highlight>();
    c.field<&T::pulse>("itemBtn");
    c.click("itemBtn", &T::ItemClick);
}

void BinaryItemButton::Show(const std::string& picture, bool isChosen)
{
    // ShowReady builds the sprite name from this, so it is set first.
    name = picture;
    isHave = isChosen;
    isUse = false;
    ShowArmed(false);
    ShowReady(isChosen);
}

void BinaryItemButton::Spend()
{
    isUse = true;
    ShowArmed(false);
    ShowReady(false);
}

void BinaryItemButton::ShowReady(bool ready)
{
    // A picture called x turns into x_undo when the item cannot be used, and the count shown is 1
    // or 0.
    itemTex->spriteName = ready ? name : name + "_undo";
    itemCountLabel->text = toText(int(ready));
    itemBtn->setEnabled(ready);
    pulse->setEnabled(ready);
    // A pulse switched off midway could leave the button at an odd size.
    if (!ready)
        pulse->object().setScale(vec3(1));
}

void BinaryItemButton::ItemClick()
{
    object().getAbove<UIPanelBinaryMiniGame>()->ItemClick(*this);
}

// --- The screen

void UIPanelBinaryMiniGame::describe(Class<UIPanelBinaryMiniGame> c)
{
    using T = UIPanelBinaryMiniGame;
    c.field<&T::gBinaryGame>("BinaryMiniGame").field<&T::gMissionDesList>("missionBanner/gMissionDesList");
    c.fields<&T::gBlockObj, &T::clock, &T::score, &T::clovers, &T::banner, &T::missionBanner, &T::gMissionList,
             &T::missionBoard, &T::bonusLabel, &T::gBinaryItemList, &T::gMapHighlightObj, &T::gTutorialTextTrf,
             &T::gTutorialFingerTrf, &T::gTutorialTextLabel>();
}

void UIPanelBinaryMiniGame::StartUI()
{
    constexpr int music = 63020, introduction = 70;
    const auto events = SeasonEventManager::Instance();
    HVSoundManager::Instance()->StartSound(music);
    gCurrentScore = gMissionScore = 0;
    gGameTime = float(gBinaryGameData.first().gameTime);
    // This stays up until StartGame, and SetGameOverType brings it back.
    gBlockObj->setActive(true);
    gTutorialTextTrf->setActive(false);
    gTutorialFingerTrf->setActive(false);
    missionBoard->setActive(false);
    banner->object().setActive(false);
    missionBanner->object().setActive(false);

    gBinaryGame->SetUI(*this);
    // Stops sequences of an earlier round, such as vanishing blocks, before the game's StartUI
    // gathers the blocks in. Otherwise a block could be given back after it had been dealt again.
    gBinaryGame->ExitBtnClick();
    // Comes after gGameTime is set and before the clock begins, because a time item changes
    // gGameTime.
    PrepareItems();
    score->Begin(events->MiniGameHighestRecode);
    clovers->Begin();
    clock->Begin(gGameTime);
    gBinaryGame->StartUI();

    // From step 3 on the missions come at once; before that they wait until the introduction is
    // closed.
    if (events->CurrentMiniGameStep >= 3)
        return gBinaryGame->MissionMake();
    const auto guide = OpenScreen<UITutorialExplain>();
    guide->closeCallback = callOf(gBinaryGame, &BinaryMiniGame::MissionMake);
    guide->StartUITutorialExplain(introduction, 0);
}

void UIPanelBinaryMiniGame::PrepareItems()
{
    const bool isTest = SeasonEventManager::Instance()->gIsTestMiniGame;
    const auto& pictures = gBinaryGameData.first().itemTexNameList;
    secondsMore = 0;
    gMapHighlightObj->setActive(false);
    for (size_t i = 0; i < gBinaryItemList.size(); ++i)
    {
        BinaryItemButton& button = *gBinaryItemList[i];
        const s_MiniGameItem& item = gMiniGameItemDic.find(button.itemType);
        const bool isTime = button.itemType == eMiniItem::BINARY_TIME_PLUS;
        // A test round gives all items but the extra time; in others the item's own isUse decides.
        button.Show(pictures.at(i), isTest ? !isTime : item.isUse);
        if (!isTime || !button.isHave)
            continue;
        // Extra time needs no tap: it is spent here, before the round, and secondsMore keeps the
        // amount for the banner.
        button.Spend();
        secondsMore = item.itemKindValue;
        gGameTime = float(SeasonEventManager::CalculateItemEffect(int(gGameTime), item));
    }
}

// --- Before the clock runs

void UIPanelBinaryMiniGame::ShowMissions(const std::map<int, int>& amountByKind, int bonus)
{
    constexpr int clearThese = 64690;
    constexpr float distance = 210, height = 94;
    // The bonus counts as won for now; GameOver takes it away if a mission is still open.
    gMissionScore = bonus;
    missionBoard->setActive(!amountByKind.empty());
    bonusLabel->text = "+" + toText(bonus);
    missionBanner->Write(Text(clearThese, bonus));
    auto mission = amountByKind.begin();
    for (size_t i = 0; i < gMissionList.size(); ++i)
    {
        const bool isUsed = i < amountByKind.size();
        gMissionList[i]->object().setActive(isUsed);
        gMissionDesList[i]->object().setActive(isUsed);
        // Leaving here keeps the iterator from being read past the end of the map, and the size
        // less one below from being taken of an empty map.
        if (!isUsed)
            continue;
        for (const auto& view : {gMissionList[i], gMissionDesList[i]})
            view->Show(mission->first, mission->second);
        // Three missions give -1, 0 and 1: heights 94, 0 and -94 on the board, and -210, 0 and 210
        // across the banner.
        const float fromMiddle = float(i) - float(amountByKind.size() - 1) / 2;
        gMissionList[i]->object().setPosition({0, -height * fromMiddle, 0});
        gMissionDesList[i]->object().setPosition({distance * fromMiddle, 0, 0});
        ++mission;
    }
    start(Announce());
}

Sequence UIPanelBinaryMiniGame::Announce()
{
    constexpr int moreTime = 1550;
    if (missionBoard->activeSelf())
        co_await missionBanner->Pass();
    if (secondsMore > 0)
    {
        banner->Write(Text(moreTime, secondsMore), "item_watch");
        co_await banner->Pass();
    }
    // The clock starts only now, so reading the banners costs no playing time.
    StartGame();
}

void UIPanelBinaryMiniGame::StartGame()
{
    gBlockObj->setActive(false);
    gBinaryGame->StartGame();
    // Without a highest score so far, the round is played as a tutorial.
    gBinaryGame->IsTutorial = SeasonEventManager::Instance()->MiniGameHighestRecode == 0;
    if (gBinaryGame->IsTutorial)
        TutorialText(true);
}

// The first text comes with the finger, the others after each piece.
void UIPanelBinaryMiniGame::TutorialText(bool start)
{
    const auto& texts = gBinaryGameData.first().tutorialNumList;
    // With three texts, the first two pieces bring up indexes 1 and 2, and the third piece makes
    // it 3. That switches IsTutorial off, so TutorialStep no longer calls here.
    gTutorialIdx = start ? 0 : gTutorialIdx + 1;
    gBinaryGame->IsTutorial = gTutorialIdx < texts.size();
    gTutorialFingerTrf->setActive(start);
    gTutorialTextTrf->setActive(gBinaryGame->IsTutorial);
    if (gBinaryGame->IsTutorial)
        gTutorialTextLabel->text = Text(texts[gTutorialIdx]);
}

// --- While it is played

void UIPanelBinaryMiniGame::UpdateScore(int points)
{
    gCurrentScore += points;
    score->Show(gCurrentScore);
}

void UIPanelBinaryMiniGame::UpdateTime(float seconds)
{
    clock->Show(seconds);
}

void UIPanelBinaryMiniGame::AddClover(vec3 worldPlace)
{
    clovers->Win(worldPlace);
}

void UIPanelBinaryMiniGame::UpdateMission(int kind, int left)
{
    // Hidden views may still hold a kind from an earlier round, so only active ones are compared.
    for (const auto& mission : gMissionList)
        if (mission->object().activeSelf() && mission->missionBlockIndex == kind)
            mission->ShowLeft(left);
}

void UIPanelBinaryMiniGame::ItemClick(BinaryItemButton& button)
{
    // A reference into the board: writing to it arms the item there, and no piece can be picked up
    // while it is set.
    eMiniItem& armed = gBinaryGame->gController->gCurrentItem;
    // Another armed item blocks this click, but the same one lets it through, and the click then
    // disarms it.
    if (!gBinaryGame->IsRunning() || !button.isHave || button.isUse ||
        (armed != eMiniItem::NONE && armed != button.itemType))
        return;
    PlayClick();
    const bool isArmed = armed == eMiniItem::NONE;
    armed = isArmed ? button.itemType : eMiniItem::NONE;
    gMapHighlightObj->setActive(isArmed);
    button.ShowArmed(isArmed);
}

void UIPanelBinaryMiniGame::ItemUseComplete(eMiniItem item)
{
    constexpr int boom = 26, whirl = 7;
    HVSoundManager::Instance()->StartSound(item == eMiniItem::BOOM ? boom : whirl);
    gMapHighlightObj->setActive(false);
    // A spent button is turned away in ItemClick, so its item works once a round.
    for (const auto& button : gBinaryItemList)
        if (button->itemType == item)
            button->Spend();
}

// --- The end

void UIPanelBinaryMiniGame::SetGameOverType(eBinaryGameOverType type)
{
    constexpr int noRoom = 1538, timeIsUp = 1539;
    gGameOverType = type;
    gBlockObj->setActive(true);
    gMapHighlightObj->setActive(false);
    gTutorialTextTrf->setActive(false);
    gTutorialFingerTrf->setActive(false);
    // The text is only written here; GameOverAfter lets the banner pass.
    banner->Write(Text(type == BLOCK_FULL ? noRoom : timeIsUp));
}

void UIPanelBinaryMiniGame::GameOver()
{
    const auto events = SeasonEventManager::Instance();
    const auto isOpen = [](const auto& mission) { return mission->object().activeSelf() && !mission->IsDone(); };
    // The bonus is all or nothing: one open mission, or a round without missions, takes it away.
    // This has to be settled before the result is sent, which includes it.
    if (!missionBoard->activeSelf() || std::ranges::any_of(gMissionList, isOpen))
        gMissionScore = 0;
    if (!events->gIsTestMiniGame)
    {
        std::vector<eMiniItem> items;
        for (const auto& button : gBinaryItemList)
        {
            // Items left over have their use state set to false, while the list that is sent names
            // the item of each button, spent or not.
            if (!button->isUse)
                events->UpdateMiniGameItemUseState(button->itemType, false);
            items.push_back(button->itemType);
        }
        // This gets the score without the bonus, the result below the sum: with 120 points and a
        // bonus of 50, 120 and 170.
        TellPlayEnd(gCurrentScore, clovers->Won(), gGameOverType);
        events->MiniGameResultSend(gCurrentScore + gMissionScore, clovers->Won(), items);
    }
    start(GameOverAfter());
}

Sequence UIPanelBinaryMiniGame::GameOverAfter()
{
    co_await banner->Pass();
    const auto events = SeasonEventManager::Instance();
    if (events->gIsTestMiniGame)
    {
        ExitUI();
        co_return;
    }
    // Set before the call below, so that the way out is in place whenever the result display ends.
    events->gUpdateMiniGameResultEnd = callOf(this, &UIPanelBinaryMiniGame::ExitUI);
    events->UpdateMiniGameResult(gCurrentScore + gMissionScore, gMissionScore, clovers->Won());
}

void UIPanelBinaryMiniGame::AndroidBackBtnClick()
{
    if (MayLeaveByKey())
        ExitUI();
}

void UIPanelBinaryMiniGame::ExitUI()
{
    // The screen's own sequences stop first, or Announce could still start the game after the
    // player has left.
    stopSequences();
    gBinaryGame->ExitBtnClick();
    UiManager::Instance()->CloseUiPanelGameObj(object());
}

} // namespace quillhaven
