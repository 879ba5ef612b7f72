// A player in their town, while the event of a mini-game is on. They enter the game as the hub lets them.
#pragma once

#include "engine/camera.h"
#include "events/season/season_event_manager.h"
#include "minigames/step_progress.h"
#include "minigames/ui_panel_mini_game_result_all.h"
#include "rewards/ui_panel_dg_reward_script_v2.h"
#include "server/events/season.h"
#include "tests/play/event_days.h"
#include "tutorial/ui_tutorial_explain.h"
#include "ui/ui_main.h"

class InMiniGame : public EventDays
{
protected:
    static constexpr int ticket = 952;

    explicit InMiniGame(int event, int best = 1, const std::map<int, int>& items = {}, const Change& prepare = {})
        : EventDays(
              [&](quillhaven::Account& account) {
                  account.level = 13;
                  account.materials[ticket] = 5;
                  quillhaven::MiniGames& games = *runningMiniGames(account, tables);
                  games.best = best;
                  games.items = items;
                  if (prepare)
                      prepare(account);
              },
              startOf(quillhaven::EventType::MiniGame, event) + std::chrono::hours(1))
    {
        closeGreetings();
    }

    static engine::Ref<quillhaven::SeasonEventManager> events() { return quillhaven::SeasonEventManager::Instance(); }

    // The player has one of each and takes them along.
    void choose(const std::vector<quillhaven::eMiniItem>& items)
    {
        for (const quillhaven::eMiniItem item : items)
        {
            server.change(me, [item](quillhaven::Account& account) {
                account.part<quillhaven::MiniGames>().items[int(item)] = 1;
            });
            events()->AddMiniGameItem(item, 1, true);
            events()->UpdateMiniGameItemUseState(item, true);
        }
    }

    // All prizes are won, and some that follow, when the player starts the game again.
    void comeBackAfterTheLastPrize()
    {
        const quillhaven::s_MiniGameEventData event = events()->CurrentMiniGameData;
        const int points = event.stepPointList.back() + 2 * event.repeatPoint;
        changeAccount([&](quillhaven::Account& account) {
            auto& games = account.part<quillhaven::MiniGames>();
            games.points = points;
            games.best = 10;
            games.paidSteps = ProgressAt(event, points).won;
        });
        enter();
        closeGreetings();
    }

    void enterGame()
    {
        events()->EnterMiniGame();
        readGuide();
    }

    // What counts in the game is told before it begins.
    void readGuide()
    {
        player->wait(1.2);
        show("guide");
        for (int taps = 0; taps < 5 && quillhaven::FindOpenScreen<quillhaven::UITutorialExplain>(); ++taps)
        {
            player->pressBack();
            player->wait(0.5);
        }
    }

    void expectTown()
    {
        EXPECT_FALSE(events()->gCurrentMiniGame);
        EXPECT_TRUE(engine::mainCamera()->counts()) << "the town is drawn again";
        EXPECT_EQ(quillhaven::UiManager::Instance()->GetUiMain()->get<engine::Panel>()->alpha, 1);
    }

    // The result is counted and confirmed, or a prize opens by itself.
    void confirmResult()
    {
        using quillhaven::FindOpenScreen, quillhaven::UIPanelDGRewardScriptV2, quillhaven::UIPanelMiniGameResultAll;
        const auto isCounted = [] {
            const auto result = FindOpenScreen<UIPanelMiniGameResultAll>();
            return FindOpenScreen<UIPanelDGRewardScriptV2>() || (result && result->IsSeen());
        };
        player->waitUntil(isCounted, 30, "the result");
        show("result");
        player->wait(2);
        if (const auto prize = FindOpenScreen<UIPanelDGRewardScriptV2>())
            prize->BackGroudClick();
        else
            tap("gConfirmBtn");
        player->wait(3);
        expectTown();
    }
};
