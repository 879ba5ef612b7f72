/*
 * Leads a play from the items taken along to its result. StartUI resets what is shown and readies
 * the game; then, at once or after the guide is closed, CoItem presents the items and counts down
 * to the start. Presses become hops, and the game answers through the Update calls and
 * CloverAcquire. An accident with a second wind goes through CoRebirth to another countdown, while
 * GameOver reports the result. The sequences share gItemArr, which TakeItems has to fill before
 * anything reads it.
 */
#include "minigames/crossing/ui_panel_cross_mini_game.h"

#include "core/game_res_manager.h"
#include "core/resolution_manager.h"
#include "engine/layout.h"
#include "engine/ui/panel.h"
#include "engine/ui/touch_events.h"
#include "engine/ui/tween.h"
#include "events/season/season_event_manager.h"
#include "minigames/crossing/cross_mini_game.h"
#include "minigames/mini_game_analytics.h"
#include "minigames/mini_game_balance.h"
#include "minigames/mini_game_event_tables.h"
#include "minigames/play_display.h"
#include "minigames/playable_games.h"
#include "tutorial/ui_tutorial_explain.h"
#include "ui/localization_manager.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

const GameScreen<UIPanelCrossMiniGame> crossMiniGameScreen{
    e_UiPanel_CrossMiniGame, "UIPanelCrossMiniGame", {.z = -2000}};
const PlayableGames crossing{{eMiniGameType::CROSS_ROAD, StartPlay<UIPanelCrossMiniGame>, &gCrossGameData}};

void UIPanelCrossMiniGame::sResTrf::describe(Class<sResTrf> c)
{
    using T = sResTrf;
    c.fields<&T::scoreTrf, &T::timeTrf, &T::cloverTrf, &T::middleItemTrf, &T::tutorialTextTrf>();
}

void UIPanelCrossMiniGame::sCrossSound::describe(Class<sCrossSound> c)
{
    c.fields<&sCrossSound::bgmNum, &sCrossSound::gCloverNum>();
}

void UIPanelCrossMiniGame::describe(Class<UIPanelCrossMiniGame> c)
{
    using T = UIPanelCrossMiniGame;
    c.fields<&T::score, &T::clock, &T::clovers, &T::countdown, &T::banner, &T::gRebirthTex, &T::gFadeSprite,
             &T::gTutorialLabel, &T::gInputObj, &T::gResTrf>();
    c.field<&T::gCloverTex>("gResTrf/cloverTrf/clovers/icon");
    c.fields<&T::gCountdownNum, &T::gSideJumpCutOffset, &T::gItemEffMoveTime, &T::gIsAlwaysTuto, &T::gItemLocalNumList,
             &T::gItemTexNameList, &T::gCrossItemList, &T::gCrossSound>();
}

void UIPanelCrossMiniGame::on_create()
{
    listenTo(*gInputObj).onPress = {callOf(this, &UIPanelCrossMiniGame::InputPress)};
    const auto game =
        GameResManager::Instance()->LoadObjectAssetBundle_Sub(e_ResourceType::MINIGAME, "Cross", "CrossMiniGame");
    gCrossGame = instantiate(game, Ref<Object>(object()))->get<CrossMiniGame>();
    // The game reports score, time and clovers to this screen, so it gets to know it before a play
    // can begin.
    gCrossGame->SetUI(this);
    ResolutionManager::Instance()->Follow(*this, [this] { FitToScreen(); });
}

void UIPanelCrossMiniGame::FitToScreen()
{
    const auto root = object().getAbove<UIRoot>();
    // What the visible area has beyond the planned size, split between two sides: 1400 wide
    // instead of 1280 moves the score 60 to the left and the clovers 60 to the right.
    const vec2 more = (root->visibleSize() - vec2(root->manualWidth, root->manualHeight)) / 2.f;
    gResTrf.scoreTrf->setOrigin({-more.x, more.y, 0});
    gResTrf.timeTrf->setOrigin({0, more.y, 0});
    gResTrf.middleItemTrf->setOrigin({0, more.y, 0});
    gResTrf.cloverTrf->setOrigin({more.x, more.y, 0});
    gResTrf.tutorialTextTrf->setOrigin({0, -more.y, 0});
}

// --- A play begins

void UIPanelCrossMiniGame::StartUI()
{
    const auto events = SeasonEventManager::Instance();
    HVSoundManager::Instance()->StartSound(gCrossSound.bgmNum);
    gCurrentScore = 0;
    gIsRebirthUsed = gPressCheck = false;
    gCrossDeadType = eCrossDeadType::NONE;
    // Comes before the clock and the item icon are set up, as both depend on what it finds.
    TakeItems();
    score->Begin(events->MiniGameHighestRecode);
    clock->Begin(gGameTime);
    clovers->Begin();
    // The entry after the items is the plain clover, so the list needs four names. CoDoubleClover
    // swaps the picture later.
    gCloverTex->spriteName = gItemTexNameList.at(COUNT);
    gRebirthTex->spriteName = gItemTexNameList.at(REBIRTH);
    gResTrf.middleItemTrf->setActive(gItemArr[REBIRTH]);
    gResTrf.tutorialTextTrf->setActive(false);
    gFadeSprite->object().setActive(false);
    banner->object().setActive(false);
    countdown->object().setActive(false);

    gCrossGame->ExitBtnClick();
    // A highest score of 0 counts as never having played.
    gCrossGame->IsTutorial = gIsAlwaysTuto || events->MiniGameHighestRecode == 0;
    gCrossGame->StartUI();
    // This writes straight into the game's player, who must exist by now.
    gCrossGame->SetRebirth(gItemArr[REBIRTH]);

    if (events->CurrentMiniGameStep != 1)
        return ItemDescription();
    constexpr int howToCross = 61;
    const auto guide = OpenScreen<UITutorialExplain>();
    guide->closeCallback = callOf(this, &UIPanelCrossMiniGame::ItemDescription);
    guide->StartUITutorialExplain(howToCross, 0);
}

void UIPanelCrossMiniGame::TakeItems()
{
    for (size_t item = 0; item < COUNT; ++item)
        gItemArr[item] = gMiniGameItemDic.find(gCrossItemList.at(item)).isUse;
    int time = gCrossGameData.first().gameTime;
    // Changes the length of the play itself; the banner in CoItem merely tells of it.
    if (gItemArr[TIME_UP])
        time = SeasonEventManager::CalculateItemEffect(time, gMiniGameItemDic.find(gCrossItemList[TIME_UP]));
    gGameTime = float(time);
}

Sequence UIPanelCrossMiniGame::CoItem()
{
    // The second wind isn't presented here but when it is used, in CoRebirth. Each banner is gone
    // before the next step begins.
    if (gItemArr[TIME_UP])
        co_await CoItemOnce(TIME_UP);
    if (gItemArr[DOUBLE_CLOVER])
        co_await CoItemOnce(DOUBLE_CLOVER);
    co_await CoCountdown();
}

Sequence UIPanelCrossMiniGame::CoItemOnce(int item)
{
    const int value = gMiniGameItemDic.find(gCrossItemList.at(size_t(item))).itemKindValue;
    banner->Write(Text(gItemLocalNumList.at(size_t(item)), value), gItemTexNameList.at(size_t(item)));
    co_await banner->SlideIn();
    co_await seconds(banner->stayTime);
    // Started without waiting, so the star flies while the banner slides out. It has to start
    // before that, as it sets off from the banner's icon.
    if (item == DOUBLE_CLOVER)
        start(CoDoubleClover());
    co_await banner->SlideOut();
}

Sequence UIPanelCrossMiniGame::CoDoubleClover()
{
    const vec3 from = banner->Icon().worldPosition(), to = gCloverTex->object().worldPosition();
    co_await FlyStar(&object(), from, to, gItemEffMoveTime);
    gCloverTex->spriteName = gItemTexNameList.at(DOUBLE_CLOVER);
}

Sequence UIPanelCrossMiniGame::CoCountdown()
{
    co_await countdown->Count(gCountdownNum);
    gCrossGame->StartGame();
    if (gCrossGame->IsTutorial)
        TutorialText(true);
}

// --- The player plays

void UIPanelCrossMiniGame::InputPress(Object&, bool press)
{
    // A press during a hop is dropped, and so is its release, because gPressCheck is still false
    // then.
    if (gCrossGame->IsJumping() || press == gPressCheck)
        return;
    gPressCheck = press;
    if (press)
    {
        gTouchInputPos = TouchX();
        return gCrossGame->CharJumpReady();
    }
    using Player = CrossPlayerChracter;
    const float way = TouchX() - gTouchInputPos;
    // With a cut of 60, a finger that came down at 100 and leaves at 170 hops to the right, at 20
    // to the left, and at 150 ahead. Exactly 60 is still ahead.
    const bool isSideways = std::abs(way) > gSideJumpCutOffset;
    gCrossGame->JumpAction(!isSideways ? Player::Foward : way > 0 ? Player::Right : Player::Left);
}

float UIPanelCrossMiniGame::TouchX() const
{
    return pixelToObject(touchEvents().current().at, object()).x;
}

void UIPanelCrossMiniGame::UpdateScore(int more)
{
    gCurrentScore += more;
    score->Show(gCurrentScore);
}

void UIPanelCrossMiniGame::UpdateTime(float remainTime)
{
    // Kept as well as shown: from here on GameTime() gives the time that is left, never below 0.
    gGameTime = std::max(remainTime, 0.f);
    clock->Show(gGameTime);
}

void UIPanelCrossMiniGame::CloverAcquire(vec3 place, bool isDouble)
{
    HVSoundManager::Instance()->StartSound(gCrossSound.gCloverNum);
    clovers->Win(place, isDouble ? 2 : 1);
}

bool UIPanelCrossMiniGame::TutorialText(bool isStart)
{
    const std::vector<int>& lines = gCrossGameData.first().tutorialIdxList;
    // With three lines, the start shows the first and two more calls the others; the next call
    // hides the text and returns false. An empty list does so at the start.
    gTutorialIdx = isStart ? 0 : gTutorialIdx + 1;
    const bool goesOn = gTutorialIdx < lines.size();
    gResTrf.tutorialTextTrf->setActive(goesOn);
    if (goesOn)
        gTutorialLabel->text = Text(lines[gTutorialIdx]);
    return goesOn;
}

// --- An accident: with a second wind, on a new road

Sequence UIPanelCrossMiniGame::CoRebirth()
{
    // The screen is covered before the road is changed, and uncovered when the new one is ready.
    // Score and clovers aren't begun anew, so they carry on from the accident.
    co_await Fade(1);
    // Tells GameOver that the item is spent and must keep its use.
    gIsRebirthUsed = true;
    // If the finger was down at the accident, a true left here would make InputPress ignore the
    // next press.
    gPressCheck = false;
    gCrossGame->ExitBtnClick();
    gCrossGame->StartUI();
    co_await CoItemOnce(REBIRTH);
    const vec3 from = gRebirthTex->object().worldPosition(), to = object().worldPosition();
    co_await FlyStar(&object(), from, to, gItemEffMoveTime);
    gResTrf.middleItemTrf->setActive(false);
    co_await Fade(0);
    co_await CoCountdown();
}

Sequence UIPanelCrossMiniGame::Fade(float alpha)
{
    constexpr double length = 0.4;
    // Starts from the opposite end, so it is meant for 0 and 1: Fade(1) covers the screen and
    // leaves the sprite on, Fade(0) uncovers it and switches the sprite off.
    gFadeSprite->color.a = 1 - alpha;
    gFadeSprite->object().setActive(true);
    AlphaTween::begin(gFadeSprite->object(), length, alpha);
    co_await seconds(length);
    gFadeSprite->object().setActive(alpha > 0);
}

// --- It is over

void UIPanelCrossMiniGame::SetGameOverType(eCrossDeadType deadType)
{
    gCrossDeadType = deadType;
    gResTrf.tutorialTextTrf->setActive(false);
}

void UIPanelCrossMiniGame::GameOver()
{
    const auto events = SeasonEventManager::Instance();
    // A second wind that wasn't needed is marked as unused again, before the result goes out.
    if (gItemArr[REBIRTH] && !gIsRebirthUsed)
        events->UpdateMiniGameItemUseState(gCrossItemList[REBIRTH], false);
    TellPlayEnd(gCurrentScore, clovers->Won(), int(gCrossDeadType));
    // A test play sends no result and closes at once.
    if (events->gIsTestMiniGame)
        return ExitUI();
    events->MiniGameResultSend(gCurrentScore, clovers->Won(), gCrossItemList);
    // Set before the result is brought up, so that its end finds the way out.
    events->gUpdateMiniGameResultEnd = callOf(this, &UIPanelCrossMiniGame::ExitUI);
    events->UpdateMiniGameResult(gCurrentScore, 0, clovers->Won());
}

void UIPanelCrossMiniGame::AndroidBackBtnClick()
{
    if (MayLeaveByKey())
        ExitUI();
}

void UIPanelCrossMiniGame::ExitUI()
{
    // First of all, or a countdown still running could start the game after the screen has closed.
    stopSequences();
    gCrossGame->ExitBtnClick();
    Close();
}

} // namespace quillhaven
