// A play of the mini-game: from the hub into the game, and back with a result.
#include <algorithm>

#include "core/analytics.h"
#include "core/lessons.h"
#include "core/state_manager.h"
#include "engine/json.h"
#include "events/season/season_event_manager.h"
#include "minigames/mini_game_analytics.h"
#include "minigames/mini_game_event_tables.h"
#include "minigames/mini_game_requests.h"
#include "minigames/playable_games.h"
#include "minigames/step_progress.h"
#include "minigames/ui_panel_mini_game_management.h"
#include "minigames/ui_panel_mini_game_result_all.h"
#include "production/storehouse/inventory.h"
#include "rewards/ui_panel_dg_reward_script_v2.h"
#include "town/scenes/town_camera.h"
#include "tutorial/tutorial_manager.h"
#include "tutorial/ui_conv.h"
#include "tutorial/ui_tutorial_explain.h"
#include "ui/field_hud.h"
#include "ui/localization_manager.h"
#include "ui/question.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

int GuideOf(eMiniGameType game)
{
    switch (game)
    {
    case eMiniGameType::CROSS_ROAD:
        return 62;
    case eMiniGameType::BINARY_PUZZLE:
        return 65;
    case eMiniGameType::TAIL_CATCH:
        return 78;
    case eMiniGameType::MATCHING:
        return 90;
    case eMiniGameType::RUNNER:
        return 147;
    case eMiniGameType::SANDWICH:
        return 148;
    default:
        return 67;
    }
}

} // namespace

const PlayableGame* FindPlayableGame(eMiniGameType type)
{
    for (const PlayableGame& game : PlayableGames::all())
        if (game.type == type && (!game.numbers || game.numbers->size() > 0))
            return &game;
    return nullptr;
}

// --- Into the game

void SeasonEventManager::EnterMiniGame()
{
    const PlayableGame* game = FindPlayableGame(eMiniGameType(CurrentMiniGameData.type));
    if (std::exchange(gIsTestMiniGame, false))
        CurrentMiniGameStep = stepBeforeTest;
    gIsMiniGameResultReceieved = isMiniGameResultLost = false;
    if (game)
        game->start();
}

void SeasonEventManager::TestMiniGame(eMiniGameType type, int step)
{
    restart(result, StartTestPlay(type, step));
}

Sequence SeasonEventManager::StartTestPlay(eMiniGameType type, int step)
{
    const PlayableGame* game = FindPlayableGame(type);
    if (!game)
        co_return;
    co_await seconds(1);
    if (!std::exchange(gIsTestMiniGame, true))
        stepBeforeTest = CurrentMiniGameStep;
    CurrentMiniGameStep = step;
    game->start();
}

void SeasonEventManager::MiniGamePrevGuide() const
{
    OpenGuide(GuideOf(eMiniGameType(CurrentMiniGameData.type)));
}

void SeasonEventManager::ShowTownAndHub(bool shown)
{
    SetMainCameraActive(shown);
    UiHudActive(shown);
    if (const auto hud = UiManager::Instance()->GetUiMainScript())
        hud->UiPanelAlpha(shown, false);
    if (const auto hub = FindOpenScreen<UIPanelMiniGameManagement>())
        hub->GiveWay(!shown);
}

// --- And back

void SeasonEventManager::MiniGameResultSend(int score, int clover, const std::vector<eMiniItem>& itemList)
{
    if (!IsActiveMiniGame())
    {
        gIsMiniGameResultReceieved = true;
        return;
    }
    DeleteMaterialInven(CurrentMiniGameData.ticket_index, CurrentMiniGameData.ticket_count);
    UserDataManager::Instance()->AddMiniGameChip(clover);
    std::vector<eMiniItem> used;
    for (const eMiniItem item : itemList)
        if (gMiniGameItemDic.find(item).isUse)
        {
            AddMiniGameItem(item, -1, false);
            used.push_back(item);
        }
    DBSend_UpdateMinigameRankPoint(score, clover, used);
}

int SeasonEventManager::CountMiniGameRewardStep() const
{
    return ProgressAt(CurrentMiniGameData, CurrentMiniGameRankPoint).won;
}

void SeasonEventManager::UpdateMiniGameResult(int rankPoint, int extraScore, int chips)
{
    const int bestBefore = MiniGameHighestRecode, wonBefore = CountMiniGameRewardStep();
    CurrentMiniGameRankPoint += rankPoint;
    if (IsActiveMiniGame())
    {
        MiniGameHighestRecode = std::max(MiniGameHighestRecode, rankPoint);
        CheckMiniGameIconBallon();
        const int won = CountMiniGameRewardStep(), steps = int(CurrentMiniGameData.stepPointList.size());
        if (won != wonBefore)
        {
            CurrentMiniGameStep = std::min(won, steps) + 1;
            OrderedJson values = MiniGameValues();
            values["Achive_Step"] = CurrentMiniGameStep;
            values["Step_Loop"] = int(won > steps);
            SendAllAnalyticsCustomEvent("MINIGAME_STEP_ACHIVE", values);
        }
    }
    restart(result, CoMiniGameResultReceieve(chips, rankPoint, extraScore, bestBefore));
}

Sequence SeasonEventManager::CoMiniGameResultReceieve(int chips, int rankPoint, int extraScore, int bestScore)
{
    const auto hasCome = [this] { return gIsMiniGameResultReceieved; };
    co_await until(hasCome);
    if (isMiniGameResultLost)
    {
        MiniGameResultEnd();
        co_return;
    }
    const auto screen = OpenScreen<UIPanelMiniGameResultAll>();
    screen->gConfirmDelegate = callOf(this, &SeasonEventManager::MiniGameResultEnd);
    screen->StartUI(chips, rankPoint - extraScore, extraScore, bestScore);
}

void SeasonEventManager::MiniGameExit()
{
    if (const auto close = std::exchange(gUpdateMiniGameResultEnd, nullptr))
        close();
}

void SeasonEventManager::MiniGameResultEnd()
{
    MiniGameExit();
    ShowTownAndHub(true);
    const auto hub = FindOpenScreen<UIPanelMiniGameManagement>();
    if (!hub || !IsActiveMiniGame()) // it tells that all is over, and stays until the player has read that
        return;
    hub->Refresh();
    if (std::exchange(isLastPrizeWon, false) && CurrentMiniGameData.conv_reapetReward != 0)
        OpenTalk(CurrentMiniGameData.conv_reapetReward);
}

void SeasonEventManager::MiniGameStepReward(const std::vector<s_RewardItemData>& rewardList, int rewardStep)
{
    isLastPrizeWon = rewardStep == int(CurrentMiniGameData.rewardItemData.size());
    if (rewardList.empty())
        return MiniGameResultEnd();
    const auto popup = OpenScreen<UIPanelDGRewardScriptV2>();
    popup->StartEventStepReward(EventType::MiniGame, rewardList);
    popup->PanelCloseCallback = callOf(this, &SeasonEventManager::MiniGameResultEnd);
}

Sequence SeasonEventManager::TellMiniGameEnd()
{
    constexpr int understood = 198, isOver = 1390;
    const auto hasPlayed = [this] { return !gCurrentMiniGame; };
    co_await until(hasPlayed);
    if (IsLed())
        TutorialManager::Instance()->TutorialExit();
    Ask({.text = Text(isOver), .yes = Text(understood)}).then([this] {
        knownToBeOver = shown;
        UiManager::Instance()->AllPanelClose();
    });
}

bool MayLeaveByKey()
{
    const auto events = SeasonEventManager::Instance();
    return events->gIsTestMiniGame || !events->gCurrentMiniGame;
}

} // namespace quillhaven
