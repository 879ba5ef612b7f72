// A mini-game from the ticket to the prize. The game itself is a test's own.
#include "engine/pictures.h"
#include "events/season/season_event_manager.h"
#include "minigames/mini_game_event_tables.h"
#include "minigames/mini_game_requests.h"
#include "minigames/playable_games.h"
#include "minigames/ui_panel_mini_game_management.h"
#include "minigames/ui_panel_mini_game_result_all.h"
#include "net/db_send_manager.h"
#include "rewards/ui_panel_dg_reward_script_v2.h"
#include "server/events/season.h"
#include "tests/play/bad_day.h"
#include "tests/play/event_days.h"
#include "tests/play/last_second.h"
#include "town/views/unit_taps.h"
#include "ui/ui_main.h"

namespace
{

using namespace quillhaven;

// Stands in for a real game, so that the tests can choose its score and follow everything around
// it: the hub, the ticket, the counting, the prize and the way back. The hub starts it through
// guessingGame, and Finish() reports a result and sets the counting going. MiniGameEvent prepares
// an account just short of its first prize; the later fixtures run the same play while a request
// goes wrong or the event runs out. What the client shows is compared with the server after
// entering anew.
struct GuessingGame : MiniGameBase
{
    void Finish(int score, int clovers) // as each game's screen does
    {
        const auto events = SeasonEventManager::Instance();
        // The callback has to be in place before the counting starts, since it is what leads out
        // of the game when that is done.
        events->MiniGameResultSend(score, clovers, {eMiniItem::TIME_PLUS, eMiniItem::ADDITIONAL_LIFE});
        events->gUpdateMiniGameResultEnd = callOf(this, &GuessingGame::ExitBtnClick);
        events->UpdateMiniGameResult(score, 0, clovers);
    }
};

Ref<GuessingGame> game()
{
    // Uses the running game if there is one, so that the hub's start and a later Finish() in the
    // test mean the same object.
    const auto running = world().first<GuessingGame>();
    return running ? running : Ref<GuessingGame>(world().create("Guessing").add<GuessingGame>());
}

constexpr auto guessing = eMiniGameType::COUNT;
const PlayableGames guessingGame{{guessing, [] { game()->StartUI(); }}};

class MiniGameEvent : public EventDays
{
protected:
    static constexpr int tower = 1, ticket = 952;

    MiniGameEvent()
        : EventDays(
              [](Account& player) {
                  player.level = 13;
                  player.materials[ticket] = 2;
                  MiniGames& games = *runningMiniGames(player, tables);
                  // One point short of the 20 that the first prize takes, so even a play with a
                  // score of 1 wins it.
                  games.points = 19;
                  games.best = 5;
                  games.clovers = 40;
              },
              startOf(EventType::MiniGame, tower) + 1h)
    {
        settle();
    }

    void enterQuietly()
    {
        enter();
        settle();
    }

    void settle()
    {
        closeGreetings();
        // Entering loads the event's data with its real type, so this has to be repeated after
        // each enter(); enterQuietly() does both.
        events()->CurrentMiniGameData.type = int(guessing);
        gResultUIDataList.loadText("[[7, [60149], [60147]]]");
    }

    void openHub()
    {
        AnswerTap(town()->GetUnitOfType(FIELD_EVENT_MANAGE));
        player->wait(1);
    }

    void expectHub(const std::string& tickets, const std::string& points, const std::string& clovers)
    {
        const auto texts = player->texts();
        for (const std::string& text : {tickets, points, clovers})
            EXPECT_TRUE(std::ranges::count(texts, text)) << text;
        // The texts alone don't prove that the hub can be seen, so its panel must be fully opaque
        // as well.
        EXPECT_EQ(FindOpenScreen<UIPanelMiniGameManagement>()->object().get<Panel>()->alpha, 1);
    }

    static bool isHudSeen() { return UiManager::Instance()->GetUiMain()->get<Panel>()->alpha == 1; }
    static Ref<SeasonEventManager> events() { return SeasonEventManager::Instance(); }
};

TEST_F(MiniGameEvent, CanEndThoughTheGameBeganAnewInAPlay)
{
    openHub();
    tap("enterBtn");
    ASSERT_TRUE(events()->gCurrentMiniGame);
    // Starts the game anew in the middle of a play, which must then end without leaving the town's
    // display hidden.
    DBSendManager::Instance()->MoveStartScene();
    player->wait(1);
    playOn();
    player->wait(1);
    EXPECT_FALSE(events()->gCurrentMiniGame);
    EXPECT_TRUE(isHudSeen());
}

// However long it takes, they needn't be drawn anew.
TEST_F(MiniGameEvent, KeepsTheTownsPicturesForTheWayBack)
{
    // A weak pointer doesn't keep the texture alive itself, so it tells whether the game still
    // holds it.
    const std::weak_ptr house = pictures().find("Town", "house")->texture;
    openHub();
    tap("enterBtn");
    player->game.drawing = true;
    for (int minutes = 0; minutes < 5; ++minutes)
        player->game.frame(60);
    EXPECT_FALSE(house.expired());
}

TEST_F(MiniGameEvent, LeadsFromTheHubIntoAGameAndBackWithAPrize)
{
    const FieldUnitPtr hub = town()->GetUnitOfType(FIELD_EVENT_MANAGE);
    EXPECT_TRUE(hub->ItemBalloonBack_Prefab) << "there are tickets";
    lookAt({hub->pos_x, hub->pos_z});
    player->wait(1);
    show("fair");
    openHub();
    expectHub("2/1", "19/20", "40");
    show("hub");
    // The heart costs 30 of the 40 clovers, which leaves the 10 expected below.
    DBSend_BuyMiniGameItem(eMiniItem::ADDITIONAL_LIFE, 1, 30);
    player->wait(1);
    expectHub("2/1", "19/20", "10");
    player->tap("itemGroup/MiniGameUseItemPrefab/itemBtn"); // the first one: a spare heart
    tap("itemGroup/MiniGameUseItemPrefab/itemBtn");         // a hasty finger doesn't put it back

    tap("enterBtn");
    EXPECT_TRUE(events()->gCurrentMiniGame);
    EXPECT_FALSE(isHudSeen());
    EXPECT_FALSE(player->sees("19/20"));
    // 19 and 1 make 20, which wins the prize. The hub then starts at 0 of 40 with one ticket
    // fewer, and the clovers go from 10 to 13.
    game()->Finish(1, 3);
    player->wait(0.5);
    show("counting");
    player->waitUntil([] { return bool(FindOpenScreen<UIPanelDGRewardScriptV2>()); }, 20, "the prize");
    EXPECT_FALSE(events()->gCurrentMiniGame);
    player->wait(2);
    show("prize");
    FindOpenScreen<UIPanelDGRewardScriptV2>()->BackGroudClick();
    player->wait(3);
    expectHub("1/1", "0/40", "13");
    EXPECT_EQ(events()->CurrentMiniGameStep, 2);
    EXPECT_EQ(gMiniGameItemDic.find(eMiniItem::ADDITIONAL_LIFE).itemHaveCount, 0);
    EXPECT_TRUE(isHudSeen());

    // Nine points beat the best of 5 but stay below 40, so the result screen comes instead of a
    // prize.
    tap("enterBtn"); // a new best, and no prize
    game()->Finish(9, 0);
    player->wait(1.7);
    show("result");
    // The screen is open before its counting is done, so the button is tapped only once IsSeen()
    // says so.
    player->waitUntil([] { return FindOpenScreen<UIPanelMiniGameResultAll>()->IsSeen(); }, 20, "the end of counting");
    tap("gConfirmBtn");
    expectHub("0/1", "9/40", "13");
    tap("enterBtn"); // without a ticket
    EXPECT_FALSE(events()->gCurrentMiniGame);

    enterQuietly(); // the server knows the same
    openHub();
    expectHub("0/1", "9/40", "13");
    expectAgreement();

    DBSend_BuyMiniGameTicketList(events()->MiniGameBuyListIndex, 0);
    player->wait(3);
    expectHub("1/1", "9/40", "13");
    tap("enterBtn");
    // Leaves without Finish(), so no result is sent, and ticket, points and clovers must stay as
    // they were.
    game()->ExitBtnClick(); // left without a result
    EXPECT_TRUE(isHudSeen());
    expectHub("1/1", "9/40", "13");

    tap("enterBtn");
    // The clock passes the end in the middle of a play: the play goes on, but its result no longer
    // counts, and the player is told so.
    setUtcNow(events()->CurrentMiniGameData.end + 1min); // it outlasts its event
    player->wait(8);
    EXPECT_TRUE(events()->gCurrentMiniGame);
    game()->Finish(50, 5);
    player->waitToSee("This game is over", 20);
    player->wait(3);
    show("over");
    tap("gConfirmBtn");
    player->wait(5);
    EXPECT_TRUE(isHudSeen());
    EXPECT_TRUE(player->sees("This event is over")) << "until it has been read";
    player->pressBack();
    player->wait(0.5);
    EXPECT_FALSE(FindOpenScreen<UIPanelMiniGameManagement>());
    for (int seconds = 0; seconds < 10; ++seconds)
    {
        player->wait(1);
        EXPECT_FALSE(player->sees("The tents are packed")) << "once is enough";
    }
}

TEST_F(MiniGameEvent, TellsWhatComesAfterTheLastPrize)
{
    // Changes the account on the server, so the client has to enter again before the hub shows it.
    // From 299 a single point wins the last prize.
    changeAccount([](Account& player) {
        auto& games = player.part<MiniGames>();
        games.points = 299;
        games.paidSteps = 4;
    });
    enterQuietly();
    openHub();
    tap("enterBtn");
    game()->Finish(1, 0);
    player->waitUntil([] { return bool(FindOpenScreen<UIPanelDGRewardScriptV2>()); }, 20, "the prize");
    player->wait(2);
    FindOpenScreen<UIPanelDGRewardScriptV2>()->BackGroudClick();
    player->waitToSee("That was the last prize!");
    player->wait(1);
    show("last prize");
    listen();
    EXPECT_TRUE(FindOpenScreen<UIPanelMiniGameManagement>());
}

// A play counts with all that it has cost and won, or not at all.
using MiniGameOnABadDay = OnABadDay<MiniGameEvent>;

TEST_P(MiniGameOnABadDay, CostsWhatItCosts)
{
    constexpr int firstPrize = 300, found = 3;
    // 19 and 7 points pass 20, so a play that counts brings the prize and takes a ticket. Nothing
    // between these two purses is allowed.
    const Purse before = purse(), after = before + Purse{.gold = firstPrize, .materials = {{ticket, -1}}};
    openHub();
    tap("enterBtn");
    spoil([&] { game()->Finish(7, found); });
    enterQuietly();
    expectAllOrNothing(before, after);
    // The purse tells which way it went, and the clovers must have gone the same way, 40 or 43,
    // for the client and the server alike.
    const int clovers = purse() == before ? 40 : 40 + found;
    EXPECT_EQ(UserDataManager::Instance()->GetMiniGameChip(), clovers);
    server.change(me, [=](Account& player) { EXPECT_EQ(player.part<MiniGames>().clovers, clovers); });
}

INSTANTIATE_TEST_SUITE_P(Asking, MiniGameOnABadDay, badDaysOf("minigamepoint"));

// A prize is won in the last moment, and comes now or with the greeting of what follows.
using MiniGameAtTheEnd = AtTheMoment<MiniGameEvent>;

TEST_P(MiniGameAtTheEnd, PaysWhatWasWon)
{
    constexpr int firstPrize = 300, cloverPrice = 5, ticketPrice = 50, heartPrice = 100, found = 3;
    const Instant end = events()->CurrentMiniGameData.end;
    // What is left has become gold.
    const Purse left =
        purse() + Purse{.gold = 10 * cloverPrice + 2 * ticketPrice + heartPrice, .materials = {{ticket, -2}}};
    openHub();
    DBSend_BuyMiniGameItem(eMiniItem::ADDITIONAL_LIFE, 1, 30);
    player->wait(1);
    player->tap("itemGroup/MiniGameUseItemPrefab/itemBtn"); // the first one: a spare heart
    tap("enterBtn");
    press(end, [&] { game()->Finish(7, found); });
    // Depending on whether the result came in time, there is a prize or just the result screen, so
    // either one ends the wait.
    const auto isCounted = [] {
        const auto result = FindOpenScreen<UIPanelMiniGameResultAll>();
        return FindOpenScreen<UIPanelDGRewardScriptV2>() || (result && result->IsSeen());
    };
    player->waitUntil(isCounted, 30, "the result");
    player->wait(2);
    if (const auto prize = FindOpenScreen<UIPanelDGRewardScriptV2>())
        prize->BackGroudClick();
    else
        tap("gConfirmBtn");
    player->wait(2);
    EXPECT_TRUE(isHudSeen());
    setUtcNow(end + 1min);
    EXPECT_TRUE(greets(e_UiPanel_SeasonEventRankReward, 30));
    closeGreetings();
    // There is a prize for the rank, too, and the play may have brought a better one.
    const Purse prize = purse().cash > left.cash ? Purse{.cash = 50} : Purse{.gold = 1000};
    // A play that counts uses up a ticket and the heart, which then aren't turned into gold: 300 +
    // 15 - 50 - 100 adds 165 to the 250.
    const Purse play{.gold = firstPrize + found * cloverPrice - ticketPrice - heartPrice};
    expectAllOrNothing(left + prize, left + play + prize);
}

INSTANTIATE_TEST_SUITE_P(Seconds, MiniGameAtTheEnd, lastSeconds);

} // namespace
