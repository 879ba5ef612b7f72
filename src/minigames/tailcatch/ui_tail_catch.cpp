/*
 * Surrounds the line game with its clock, score, items and texts, and picks from the tables what
 * the current rank brings. Opening it settles rank, time and items, sets up the field, and then
 * leads through an explanation, if one is due, and a countdown to the start. From then on the game
 * calls back here for the time, for each catch and for its end. What is earned is counted at once,
 * whereas the shown score follows when the flying point lands. At the end the result is sent,
 * unless it is a test, and the screen closes.
 */
#include "minigames/tailcatch/ui_tail_catch.h"

#include <algorithm>

#include "engine/layout.h"
#include "engine/random.h"
#include "engine/ui/tween.h"
#include "events/season/season_event_manager.h"
#include "minigames/mini_game_event_tables.h"
#include "minigames/play_display.h"
#include "minigames/playable_games.h"
#include "minigames/step_rows.h"
#include "minigames/tailcatch/tail_catch.h"
#include "tutorial/ui_tutorial_explain.h"
#include "ui/localization_manager.h"
#include "ui/sound_manager.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

namespace
{

constexpr int won = 135, landed = 2; // sounds

// PrepareItems() copies these by index into gItemArr, so the order must be that of eTailCatchItem.
const std::vector<eMiniItem> gCrossItemList{eMiniItem::TAIL_CUT, eMiniItem::TIME_PLUS, eMiniItem::DOUBLE_CLOVER};

} // namespace

const GameScreen<UITailCatch> tailCatchScreen{e_UiPanel_TailCatch, "UIPanelTalecatchMinigame"};
const PlayableGames followTheLeader{{eMiniGameType::TAIL_CATCH, StartPlay<UITailCatch>, &tailCatchDataList}};

void UITailCatch::describe(Class<UITailCatch> c)
{
    using T = UITailCatch;
    c.field<&T::tcGame>("TailCatch");
    c.fields<&T::clock, &T::score, &T::clovers, &T::banner, &T::countdown, &T::tailCutBtn, &T::charArrow,
             &T::pointIconTr, &T::tutorialTextTrf, &T::gTutorialLabel, &T::tutorialIdxList>();
    c.field<&T::cloverIcon>("clovers/icon");
    c.click("tailCutBtn", &T::TailCutItemUse);
}

void UITailCatch::StartUI()
{
    constexpr int music = 446, introduction = 79;
    const auto events = SeasonEventManager::Instance();
    HVSoundManager::Instance()->StartSound(music);
    tailRank = events->gIsTestMiniGame ? 6 : events->CurrentMiniGameStep;
    GetTailCatchObjDataByRank();
    gCurrentScore = gLabelScoreCount = 0;
    gGameTime = events->gIsTestMiniGame ? 120 : float(tailCatchDataList.first().gameTime);
    // The items may lengthen gGameTime, so this comes after the time is read and before the clock
    // and the game take it over. In the same way the lists of the rank must be filled before
    // StartTailCatch(), whose first wave draws from them.
    PrepareItems();
    banner->object().setActive(false);
    tutorialTextTrf->setActive(false);
    score->Begin(events->MiniGameHighestRecode);
    clovers->Begin();
    cloverIcon->spriteName = "clover";
    clock->Begin(gGameTime);

    tcGame->SetUI(*this);
    tcGame->IsTutorial = events->MiniGameHighestRecode == 0;
    tcGame->StartUI();
    tcGame->StartTailCatch();
    charArrow->setActive(true);
    // The leader exists only after StartTailCatch(), so the arrow can't be placed earlier.
    charArrow->setWorldPosition(tcGame->LeaderPlace());

    if (events->CurrentMiniGameStep > 1)
        return ItemDescription();
    const auto guide = OpenScreen<UITutorialExplain>();
    guide->closeCallback = callOf(this, &UITailCatch::ItemDescription);
    guide->StartUITutorialExplain(introduction, 0);
}

// --- What comes at this rank

void UITailCatch::GetTailCatchObjDataByRank()
{
    // Both ends belong to the range: a row for ranks 2 to 4 comes at 2, 3 and 4.
    const auto comes = [this](const std::array<int, 2>& ranks) { return ranks[0] <= tailRank && tailRank <= ranks[1]; };
    tailCatchObjDataList.clear();
    // The table is named in full because the member of the same name would hide it.
    for (const s_TailCatchObjData& row : ::quillhaven::tailCatchObjDataList.rows())
        if (comes(row.objStep) && !row.objPrf.empty())
            tailCatchObjDataList.push_back(row);
    tailCatchCharDataList.clear();
    for (const s_TailCatchCrtData& row : ::quillhaven::tailCatchCharDataList.rows())
        if (comes(row.charStep))
            tailCatchCharDataList.push_back(row);
    cloverPercentage = OfRank(&s_TailCatchData::cloverRankPercentage).rankValueNum;
    charRankSpeed = OfRank(&s_TailCatchData::Rank_ChtMoveSpd).rankSeed;
}

s_TailCatchRankData UITailCatch::OfRank(Ranks s_TailCatchData::*ranks) const
{
    return RowOfStep(tailCatchDataList.first().*ranks, &s_TailCatchRankData::minRank, tailRank);
}

int UITailCatch::CountOfWave(Ranks s_TailCatchData::*ranks) const
{
    const s_TailCatchRankData row = OfRank(ranks);
    // At least one comes even if the table says 0. A wave without people would leave nobody to
    // catch, and the next would follow as soon as it was set up.
    return std::max(randomInt(row.rankValueNum, row.rankValueMaxNum + 1), 1);
}

// --- Before it begins

// A cut is spent when it is made, the others at once.
void UITailCatch::PrepareItems()
{
    const auto events = SeasonEventManager::Instance();
    for (size_t i = 0; i < gItemArr.size(); ++i)
        gItemArr[i] = gMiniGameItemDic.find(gCrossItemList[i]).isUse && !events->gIsTestMiniGame;
    // The cut counts as unused until TailCut() reports it, so a play without one doesn't spend it.
    events->UpdateMiniGameItemUseState(eMiniItem::TAIL_CUT, false);
    tailCutBtn->setActive(gItemArr[TAILCUT]);
    if (gItemArr[TIME_UP])
        gGameTime =
            float(SeasonEventManager::CalculateItemEffect(int(gGameTime), gMiniGameItemDic.find(eMiniItem::TIME_PLUS)));
}

void UITailCatch::ItemDescription()
{
    start(CoCountdown());
}

Sequence UITailCatch::CoCountdown()
{
    constexpr int moreTime = 1550, moreClovers = 64760;
    if (gItemArr[TIME_UP])
    {
        banner->Write(Text(moreTime, gMiniGameItemDic.find(eMiniItem::TIME_PLUS).itemKindValue), "item_hourglass");
        co_await banner->Pass();
    }
    if (gItemArr[DOUBLE_CLOVER])
    {
        banner->Write(Text(moreClovers), "item_clover");
        co_await banner->SlideIn();
        co_await FlyStar(&object(), banner->Icon().worldPosition(), cloverIcon->object().worldPosition(), 0.5);
        // The picture changes only after the star has flown to it for half a second.
        cloverIcon->spriteName = "item_clover";
        co_await banner->SlideOut();
    }
    co_await countdown->Count(3);
    charArrow->setActive(false);
    // Only now do the clock and the leader start, so the banners and the countdown cost no playing
    // time.
    tcGame->StartGame();
    if (tcGame->IsTutorial)
        TutorialText(true, false);
}

// The second text waits until somebody has joined, the others for whatever comes next.
void UITailCatch::TutorialText(bool isStart, bool tailAdd)
{
    if (!isStart && gTutorialIdx == 1 && !tailAdd)
        return;
    // With three texts the start shows number 0, the first turn 1 and the first to join after that
    // 2. The next turn or catch ends the tutorial, and from then on a crash ends the game.
    gTutorialIdx = isStart ? 0 : gTutorialIdx + 1;
    if (gTutorialIdx >= tutorialIdxList.size())
        return EndTutorial();
    tutorialTextTrf->setActive(true);
    gTutorialLabel->text = Text(tutorialIdxList[gTutorialIdx]);
}

void UITailCatch::EndTutorial()
{
    tcGame->IsTutorial = false;
    tutorialTextTrf->setActive(false);
}

// --- While it is played

void UITailCatch::UpdateTime(float remainTime)
{
    clock->Show(remainTime);
}

void UITailCatch::PointDrop(vec3 worldPlace)
{
    HVSoundManager::Instance()->StartSound(won);
    // Counted before the point flies, so that GameOver() sends the full score even if some are
    // still in the air.
    gCurrentScore += tailCatchDataList.first().GetPoint;
    start(FlyPoint(worldPlace));
}

Sequence UITailCatch::FlyPoint(vec3 from)
{
    constexpr double flight = 0.5;
    const Ref<Object> point = instantiate("MiniGame/TailCatch/Point", &object());
    point->get<Sprite>()->spriteName = tailCatchDataList.first().pointIcon;
    point->setWorldPosition(from);
    point->destroyAfter(flight);
    PositionTween::begin(*point, flight, pointIconTr->worldPosition(), true);
    co_await seconds(flight);
    HVSoundManager::Instance()->StartSound(landed);
    // A sum of its own, since several points may be on their way and each must add only itself
    // when it lands.
    gLabelScoreCount += tailCatchDataList.first().GetPoint;
    score->Show(gLabelScoreCount);
}

void UITailCatch::CloverDrop(vec3 worldPlace)
{
    HVSoundManager::Instance()->StartSound(won);
    clovers->Win(worldPlace, IsDoubleClover() ? 2 : 1);
}

void UITailCatch::TailCutItemUse()
{
    // The button is already visible during the countdown and still after the end, when a cut would
    // have no meaning.
    if (!tcGame->IsRunning())
        return;
    PlayClick();
    tcGame->TailCut();
    // Hidden after one use, so there is one cut in a play.
    tailCutBtn->setActive(false);
}

// --- The end

void UITailCatch::GameOver()
{
    const auto events = SeasonEventManager::Instance();
    if (events->gIsTestMiniGame)
        return EndGameExitUI();
    events->MiniGameResultSend(gCurrentScore, clovers->Won(), gCrossItemList);
    // Set before the result is shown, because the screen is closed by this callback and not here.
    events->gUpdateMiniGameResultEnd = callOf(this, &UITailCatch::EndGameExitUI);
    events->UpdateMiniGameResult(gCurrentScore, 0, clovers->Won());
}

void UITailCatch::AndroidBackBtnClick()
{
    const auto events = SeasonEventManager::Instance();
    if (events->gIsTestMiniGame || !events->gCurrentMiniGame)
        EndGameExitUI();
}

void UITailCatch::EndGameExitUI()
{
    // The countdown must not go on to start the game, nor a point to land, once the screen is
    // closing.
    stopSequences();
    tcGame->ExitBtnClick();
    UiManager::Instance()->CloseUiPanelGameObj(object());
}

} // namespace quillhaven
