// Somebody hears of a mini-game for the first time, and presses what its greetings and its hub offer.
#include "events/ranks/event_rank_screens.h"
#include "events/season/season_event_manager.h"
#include "minigames/tickets/ui_panel_mini_game_store.h"
#include "minigames/tickets/ui_panel_mini_game_ticket.h"
#include "minigames/ui_panel_mini_game_management.h"
#include "minigames/ui_panel_mini_game_result_all.h"
#include "minigames/ui_panel_step_reward.h"
#include "tests/play/event_days.h"
#include "tutorial/ui_tutorial_explain.h"
#include "ui/sound_manager.h"

namespace
{

using namespace quillhaven;

// Visits one mini-game event per parameter, an hour after its start, with a level 13 account that
// holds a single ticket. One test follows the buttons from the greeting through the hub into a
// play and back, then returns a day later; the other enters directly and touches nothing more
// until the result appears. expectToOpen() returns to the hub after each screen, so the next
// button can be tapped.
struct FirstRound : EventDays, testing::WithParamInterface<int>
{
    FirstRound()
        : EventDays(
              [](Account& account) {
                  account.level = 13;
                  account.materials[ticket] = 1;
              },
              startOf(EventType::MiniGame, GetParam()) + 1h)
    {}

    static constexpr int ticket = 952;

    template <class Screen>
    void expectToOpen(const std::string& button)
    {
        SCOPED_TRACE(button);
        tap(button);
        player->wait(0.7);
        EXPECT_TRUE(FindOpenScreen<Screen>());
        show(button + std::to_string(GetParam()));
        // A screen may have several pages, each needing its own Back, so up to five are tried; the
        // check below fails if it is still open then.
        for (int pages = 0; pages < 5 && FindOpenScreen<Screen>(); ++pages)
        {
            player->pressBack();
            player->wait(0.7);
        }
        EXPECT_FALSE(FindOpenScreen<Screen>());
    }

    static Ref<SeasonEventManager> events() { return SeasonEventManager::Instance(); }
};

TEST_P(FirstRound, IsOneTapAway)
{
    ASSERT_TRUE(greets(e_UiPanel_EventStart));
    player->wait(1);
    show("greeting" + std::to_string(GetParam()));
    tap("UIPanelPopupEventStart/body/okBtn");
    player->wait(1);
    ASSERT_TRUE(FindOpenScreen<UIPanelMiniGameManagement>());
    show("hub" + std::to_string(GetParam()));
    EXPECT_TRUE(player->sees("1/1"));

    // Not each game need have items, so the shop must be offered exactly when the event's list has
    // some.
    const bool hasItems = !events()->CurrentMiniGameData.itemIndexList.empty();
    EXPECT_EQ(player->sees("Clover shop"), hasItems);
    if (hasItems)
        expectToOpen<UIPanelMiniGameStore>("storeBtn");
    expectToOpen<UIPanelStepReward>("rewardMenuBtn");
    expectToOpen<UIPanelMiniGameTicket>("ticketBtn");
    expectToOpen<UITutorialExplain>("guideBtn");
    tap("rankBtn");
    EXPECT_TRUE(player->sees("The first prize opens the ranking"));

    // A reference to the source, so music.clip below is read afresh each time, while ofFair keeps
    // the clip that played in the hub.
    const auto& music = HVSoundManager::Instance()->GetBgmAudioSource();
    const auto ofFair = music.clip;
    tap("enterBtn");
    EXPECT_TRUE(events()->gCurrentMiniGame);
    EXPECT_NE(music.clip, ofFair);
    player->wait(1);
    show("play" + std::to_string(GetParam()));
    UiManager::Instance()->AllPanelClose();
    player->wait(1);
    EXPECT_EQ(music.clip, ofFair);

    setUtcNow(utcNow() + 24h);
    enter();
    ASSERT_TRUE(greets(e_UiPanel_EventAttend));
    tap("UIPanelPopupEventAttend/body/okBtn");
    player->wait(1);
    EXPECT_TRUE(FindOpenScreen<UIPanelMiniGameTicket>());
}

// Somebody is called to the door before they have touched anything.
TEST_P(FirstRound, EndsByItself)
{
    closeGreetings();
    events()->EnterMiniGame();
    player->wait(1.2);
    // The guide comes by itself at a first play, and must be gone before the wait for the end
    // begins.
    while (FindOpenScreen<UITutorialExplain>())
    {
        player->pressBack();
        player->wait(0.5);
    }
    EXPECT_TRUE(events()->gCurrentMiniGame);
    player->waitUntil([] { return bool(FindOpenScreen<UIPanelMiniGameResultAll>()); }, 220, "its end");
}

// The upper bound is left out, so the events are 1 to 7.
INSTANTIATE_TEST_SUITE_P(Of, FirstRound, testing::Range(1, 8));

} // namespace
