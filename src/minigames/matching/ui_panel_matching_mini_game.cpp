/*
 * Leads a play from the opened screen to its result and shows what the board reports. StartUI
 * clears an earlier play, settles the time with the items and, after the guide if there is one,
 * goes through Announce to StartGame. From then on the board calls in with time, score and
 * effects, while item taps go the other way, to BoomItem or ShowItem. At the end the board calls
 * SetGameOverType and then GameOver, which sends the result, and GameOverAfter leads to ExitUI.
 */
#include "minigames/matching/ui_panel_matching_mini_game.h"

#include <algorithm>

#include "engine/text.h"
#include "events/season/season_event_manager.h"
#include "minigames/matching/matching_card.h"
#include "minigames/matching/matching_mini_game.h"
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

const GameScreen<UIPanelMatchingMiniGame> matchingMiniGameScreen{e_UiPanel_MatchingMiniGame, "UIPanelMatchingMiniGame"};
const PlayableGames pairsOfCards{{eMiniGameType::MATCHING, StartPlay<UIPanelMatchingMiniGame>, &matchingCardBalance}};
const LayoutClasses matchingItemClass{classOf<MatchingItemButton>};

// --- An item

void MatchingItemButton::describe(Class<MatchingItemButton> c)
{
    using T = MatchingItemButton;
    c.fields<&T::itemType, &T::picture, &T::itemTex, &T::count, &T::itemBtn>();
    // The tween sits on the button's own object, so it is bound under that name and not under
    // pulse.
    c.field<&T::pulse>("itemBtn");
    c.click("itemBtn", &T::ItemClick);
}

void MatchingItemButton::Show(bool isReady)
{
    itemTex->spriteName = isReady ? picture : picture + "_undo";
    // IsReady reads this active state, so a button shown as not ready also refuses taps.
    count->setActive(isReady);
    pulse->setEnabled(isReady);
    // The pulse may have been halted while the button was enlarged.
    if (!isReady)
        itemBtn->setScale(vec3(1));
}

void MatchingItemButton::ItemClick()
{
    object().getAbove<UIPanelMatchingMiniGame>()->ItemClick(*this);
}

// --- The screen

void UIPanelMatchingMiniGame::describe(Class<UIPanelMatchingMiniGame> c)
{
    using T = UIPanelMatchingMiniGame;
    c.field<&T::gMatchingGame>("MatchingMiniGame");
    c.fields<&T::gBackStage, &T::gPointIcon, &T::gBlockObj, &T::clock, &T::score, &T::clovers, &T::banner,
             &T::gTimePlusGroup, &T::gTimePlusLabel, &T::gMatchingItemList, &T::gTutorialTextTrf,
             &T::gTutorialFingerTrf, &T::gTutorialTextLabel, &T::cheatBtn>();
    c.click("cheatBtn", &T::CheatBtnClick);
}

void UIPanelMatchingMiniGame::StartUI()
{
    constexpr int music = 63020, introduction = 87, plusTime = 2001;
    const auto events = SeasonEventManager::Instance();
    const s_MatchingCardData& cards = CardsOfEvent();
    const s_MatchingCardBalanceData& balance = BalanceOf(cards);
    HVSoundManager::Instance()->StartSound(music);
    gBackStage->spriteName = cards.Back_stage;
    gPointIcon->spriteName = cards.PointIcon;
    gTimePlusLabel->text = Text(plusTime, int(balance.PlusTime));
    gTimePlusGroup->setActive(false);
    banner->object().setActive(false);
    gBlockObj->setActive(true);
    isCheat = false;
    cheatBtn->setActive(events->gIsTestMiniGame);

    gMatchingGame->SetUI(*this);
    gMatchingGame->ExitBtnClick();
    EndTutorial();
    gCurrentScore = 0;
    gGameTime = float(balance.gameTime);
    PrepareItems();
    // Taken after PrepareItems, which may have lengthened gGameTime, so that a full clock includes
    // the seconds of the item. The board's Reset reads the same time through GameTime().
    gFullGameTime = gGameTime;
    score->Begin(events->MiniGameHighestRecode);
    clovers->Begin();
    clock->Begin(gFullGameTime);
    gMatchingGame->StartUI();

    // The guide belongs to the first step. Either way SetItemComplete comes next, at once or when
    // the guide is closed, and gBlockObj covers the board until StartGame.
    if (events->CurrentMiniGameStep > 1)
        return SetItemComplete();
    const auto guide = OpenScreen<UITutorialExplain>();
    guide->closeCallback = callOf(this, &UIPanelMatchingMiniGame::SetItemComplete);
    guide->StartUITutorialExplain(introduction, 0);
}

void UIPanelMatchingMiniGame::CheatBtnClick()
{
    // Changed before the cards are redrawn, since AreCardsSeen hands this value on to them.
    isCheat = !isCheat;
    for (const auto& card : gMatchingGame->RealCardList)
        card->ChangeSprite();
}

// More time is spent at once, the others wait for a tap.
void UIPanelMatchingMiniGame::PrepareItems()
{
    const bool isTest = SeasonEventManager::Instance()->gIsTestMiniGame;
    secondsMore = 0;
    for (const auto& button : gMatchingItemList)
    {
        const s_MiniGameItem& item = gMiniGameItemDic.find(button->itemType);
        const bool isTime = button->itemType == eMiniItem::TIME_PLUS;
        // Time that the player took along is spent here, so its button is not shown as ready. In a
        // test play no time is added, but the other items are ready whether they were taken or
        // not.
        button->isUse = isTime && item.isUse && !isTest;
        button->Show(!isTime && (item.isUse || isTest));
        if (!button->isUse)
            continue;
        // This number is for the banner; the time itself comes from CalculateItemEffect, which is
        // given whole seconds.
        secondsMore = item.itemKindValue;
        gGameTime = float(SeasonEventManager::CalculateItemEffect(int(gGameTime), item));
    }
}

// --- Before the cards are dealt

void UIPanelMatchingMiniGame::SetItemComplete()
{
    start(Announce());
}

Sequence UIPanelMatchingMiniGame::Announce()
{
    constexpr int moreTime = 1550;
    if (secondsMore > 0)
    {
        banner->Write(Text(moreTime, secondsMore), "item_hourglass");
        // The board starts after the banner has passed, so reading it costs no time.
        co_await banner->Pass();
    }
    StartGame();
}

void UIPanelMatchingMiniGame::StartGame()
{
    gBlockObj->setActive(false);
    gMatchingGame->StartGame();
    // A best score of 0 brings the lesson. While IsTutorial is set, IsQuiet is false and the items
    // do nothing.
    gMatchingGame->IsTutorial = SeasonEventManager::Instance()->MiniGameHighestRecode == 0;
    if (gMatchingGame->IsTutorial)
        restart(lesson, CoTutoFinger());
}

// One card, and then the one that is like it. After these the player is free.
Sequence UIPanelMatchingMiniGame::CoTutoFinger()
{
    constexpr int turnThis = 1993, andThis = 1994;
    const auto isDealt = [this] { return gMatchingGame->isCanClick; };
    // ShowFaces turns the cards up as well. Waiting for isCanClick keeps the lesson from taking
    // that for the player's tap.
    co_await until(isDealt);
    const Ref<MatchingCard> first = gMatchingGame->RealCardList.front();
    PointAt(first, turnThis);
    const auto isFirstTurned = [first] { return first->flipped; };
    co_await until(isFirstTurned);

    const auto isPartner = [&](const auto& card) { return card != first && card->spriteID == first->spriteID; };
    // The partner is still on the board: onlyCard keeps other cards from turning, and the items
    // are locked.
    const Ref<MatchingCard> second = *std::ranges::find_if(gMatchingGame->RealCardList, isPartner);
    PointAt(second, andThis);
    const auto isSecondTurned = [second] { return second->flipped; };
    co_await until(isSecondTurned);
    EndTutorial();
}

void UIPanelMatchingMiniGame::PointAt(const Ref<MatchingCard>& card, int text)
{
    // From here TakeTap refuses every other card, so the player cannot stray from the one under
    // the finger.
    gMatchingGame->onlyCard = card;
    gTutorialTextLabel->text = Text(text);
    gTutorialTextTrf->setActive(true);
    gTutorialFingerTrf->setActive(true);
    gTutorialFingerTrf->setWorldPosition(card->object().worldPosition());
}

// Called when the screen opens, when the lesson is through and when the play ends, so it has to
// work without a lesson too. The clock runs during the lesson, and time can be up in the middle of
// it.
void UIPanelMatchingMiniGame::EndTutorial()
{
    lesson.stop();
    gMatchingGame->onlyCard = nullptr;
    gMatchingGame->IsTutorial = false;
    gTutorialTextTrf->setActive(false);
    gTutorialFingerTrf->setActive(false);
}

// --- While it is played

void UIPanelMatchingMiniGame::UpdateTime(float remainTime)
{
    clock->Show(remainTime);
}

void UIPanelMatchingMiniGame::UpdateScore(int points)
{
    constexpr int pair = 39;
    HVSoundManager::Instance()->StartSound(pair);
    gCurrentScore += points;
    score->Show(gCurrentScore);
}

void UIPanelMatchingMiniGame::AddClover(vec3 worldPlace)
{
    clovers->Win(worldPlace);
}

void UIPanelMatchingMiniGame::AddTimeItem(vec3 worldPlace, float remainTime)
{
    clock->Begin(gFullGameTime); // no longer red
    // Begin was given the full time, so what is really left has to be shown after it.
    clock->Show(remainTime);
    start(CoEffMove(worldPlace));
}

Sequence UIPanelMatchingMiniGame::CoEffMove(vec3 from)
{
    co_await FlyStar(&object(), from, clock->object().worldPosition(), 0.25);
    gTimePlusGroup->setActive(true);
    co_await seconds(2);
    gTimePlusGroup->setActive(false);
}

void UIPanelMatchingMiniGame::AddMatchEff(vec3 one, vec3 other)
{
    for (const vec3 place : {one, other})
        ShowEffect(&object(), "Eff_enchant_comp", place, 0.8);
}

void UIPanelMatchingMiniGame::AddItemEff(vec3 one, vec3 other)
{
    for (const vec3 place : {one, other})
        ShowEffect(&object(), "Eff_enchant_start", place, 1.5);
}

void UIPanelMatchingMiniGame::ItemClick(MatchingItemButton& button)
{
    constexpr int whirl = 7, candle = 79;
    // A tap at a bad moment returns before anything is marked, so the item is kept. Once used,
    // Show(false) makes IsReady false, and the item works once in a play.
    if (!button.IsReady() || !gMatchingGame->IsQuiet())
        return;
    button.isUse = true;
    button.Show(false);
    const bool isWhirl = button.itemType == eMiniItem::RAND;
    HVSoundManager::Instance()->StartSound(isWhirl ? whirl : candle);
    // TIME_PLUS does not get this far, as PrepareItems leaves its button not ready. What is not
    // RAND shows the cards.
    if (isWhirl)
        gMatchingGame->BoomItem();
    else
        gMatchingGame->ShowItem();
}

// --- The end

void UIPanelMatchingMiniGame::SetGameOverType(eMatchingGameOverType type)
{
    constexpr int allDone = 200, timeIsUp = 1539;
    gGameOverType = type;
    // The board is covered before the banner is written; the banner itself passes in
    // GameOverAfter.
    gBlockObj->setActive(true);
    EndTutorial();
    banner->Write(Text(type == GAME_CLEAR ? allDone : timeIsUp));
}

void UIPanelMatchingMiniGame::GameOver()
{
    const auto events = SeasonEventManager::Instance();
    if (!events->gIsTestMiniGame)
    {
        std::vector<eMiniItem> items;
        for (const auto& button : gMatchingItemList)
        {
            // Items left unspent have their use state switched off, but the list that goes with
            // the result names the item of every button, spent or not.
            if (!button->isUse)
                events->UpdateMiniGameItemUseState(button->itemType, false);
            items.push_back(button->itemType);
        }
        TellPlayEnd(gCurrentScore, clovers->Won(), gGameOverType);
        events->MiniGameResultSend(gCurrentScore, clovers->Won(), items);
    }
    start(GameOverAfter());
}

Sequence UIPanelMatchingMiniGame::GameOverAfter()
{
    co_await banner->Pass();
    const auto events = SeasonEventManager::Instance();
    if (events->gIsTestMiniGame)
    {
        ExitUI();
        co_return;
    }
    // Set before the result is shown, so that the way out is known whenever that ends.
    events->gUpdateMiniGameResultEnd = callOf(this, &UIPanelMatchingMiniGame::ExitUI);
    events->UpdateMiniGameResult(gCurrentScore, 0, clovers->Won());
}

void UIPanelMatchingMiniGame::AndroidBackBtnClick()
{
    if (MayLeaveByKey())
        ExitUI();
}

void UIPanelMatchingMiniGame::ExitUI()
{
    // Stopped first, or Announce could still start a game, or GameOverAfter show a result, on a
    // screen that is closing.
    stopSequences();
    gMatchingGame->ExitBtnClick();
    UiManager::Instance()->CloseUiPanelGameObj(object());
}

} // namespace quillhaven
