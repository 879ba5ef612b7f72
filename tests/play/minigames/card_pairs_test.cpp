// Pairs of cards, played to the end by somebody who remembers most of them.
#include "minigames/matching/matching_card.h"
#include "minigames/matching/matching_mini_game.h"
#include "minigames/mini_game_event_tables.h"
#include "production/storehouse/material_stock.h"
#include "tests/play/in_mini_game.h"

namespace
{

using namespace quillhaven;

// Plays the matching game through its screen: the helpers read the running board's RealCardList,
// pair cards by spriteID and tap their pixels, so the tests judge what a finger brings about.
// play() sets the step, chooses items, enters and waits until the cards take clicks; turn() and
// takePair() then work on that board. Step, record and tickets outlive a play, so the order of
// plays within a test matters.
class CardPairs : public InMiniGame
{
protected:
    static constexpr int cardsEvent = 4;

    CardPairs() : InMiniGame(cardsEvent, 0) {}

    static Ref<MatchingMiniGame> board() { return world().first<MatchingMiniGame>(); }
    // Asks for the current game first, so the board isn't touched when no play is on. It is false,
    // too, while the cards take no clicks, as when the candle shows them.
    static bool isPlayed() { return events()->gCurrentMiniGame && board()->isCanClick; }
    static size_t cardsLeft() { return board()->RealCardList.size(); }
    static std::string text(const std::string& label) { return world().find(label)->get<Label>()->text; }

    void play(int step, const std::vector<eMiniItem>& items = {})
    {
        // Has to come before entering, for the deal depends on it: step 1 lays 16 cards, step 3
        // lays 20 and step 6 lays 24.
        events()->CurrentMiniGameStep = step;
        choose(items);
        enterGame();
        player->waitUntil(isPlayed, 20, "the first board");
    }

    void turn(const Ref<MatchingCard>& card) { sweep(*player, {pixelOf(card->object())}); }

    static Ref<MatchingCard> partnerOf(const Ref<MatchingCard>& card)
    {
        // The card stands in this list, too, and matches its own spriteID, so it must be left out
        // by identity.
        for (const auto& other : board()->RealCardList)
            if (other != card && other->spriteID == card->spriteID)
                return other;
        return {};
    }
    static Ref<MatchingCard> strangerTo(const Ref<MatchingCard>& card)
    {
        // Finds nothing once the cards left share one picture, as the last pair does. While the
        // list is unchanged, repeated calls give the same card.
        for (const auto& other : board()->RealCardList)
            if (other->spriteID != card->spriteID)
                return other;
        return {};
    }

    void takePair()
    {
        const auto card = board()->RealCardList.front();
        turn(card);
        turn(partnerOf(card));
    }

    // Every fourth time they are wrong.
    int playToTheEnd()
    {
        int pairs = 0;
        // Waiting uses up a try as well, since continue still runs ++tries: if try 4 is spent
        // waiting, the next wrong guess is try 8.
        for (int tries = 1; !world().find("gBlockObj"); ++tries)
        {
            if (!isPlayed())
            {
                player->wait(0.2);
                continue;
            }
            const auto card = board()->RealCardList.front();
            const auto other = tries % 4 == 0 ? strangerTo(card) : partnerOf(card);
            turn(card);
            // The first tap takes time, and the play may have ended meanwhile; other is empty when
            // a wrong guess is due and just one pair is left.
            if (other && isPlayed())
                turn(other);
            player->wait(1); // they think
            // Counts the tries that aimed at a twin, so tries 1 to 8 add at most six.
            pairs += tries % 4 != 0;
        }
        return pairs;
    }
};

TEST_F(CardPairs, AreFoundUntilTheTimeIsUp)
{
    events()->CurrentMiniGameStep = 1;
    enterGame();
    player->wait(2.2);
    show("faces");
    player->waitUntil(isPlayed, 20, "the first board");
    player->wait(0.2);
    show("lesson");
    const auto first = board()->RealCardList.front();
    turn(strangerTo(first)); // the lesson is about another one
    EXPECT_FALSE(strangerTo(first)->flipped);
    turn(first);
    show("twin");
    turn(partnerOf(first));
    EXPECT_EQ(cardsLeft(), 14u);
    player->pressBack();
    player->wait(0.5);
    EXPECT_TRUE(isPlayed());

    // Fourteen cards are seven pairs, so a count above eight is more than this board holds.
    EXPECT_GT(playToTheEnd(), 8);
    player->wait(0.8);
    show("over");
    confirmResult();
    EXPECT_GE(events()->CurrentMiniGameRankPoint, 100);
    EXPECT_EQ(MaterialInvenCountByIndex(ticket), 4);
    expectAgreement();

    play(6, {eMiniItem::TIME_PLUS});
    show("hard");
    EXPECT_EQ(cardsLeft(), 24u);
    playToTheEnd();
    confirmResult();
    EXPECT_EQ(gMiniGameItemDic.find(eMiniItem::TIME_PLUS).itemHaveCount, 0);
}

TEST_F(CardPairs, FollowTheirRules)
{
    events()->MiniGameHighestRecode = 10; // no lesson
    play(3, {eMiniItem::RAND, eMiniItem::SHOW});
    EXPECT_EQ(cardsLeft(), 20u);

    // A third card waits for the pair, and a wrong pair lies down again.
    const auto card = board()->RealCardList.front(), stranger = strangerTo(card);
    const auto third = partnerOf(card);
    // Pressed by hand with tiny gaps instead of turn(), so that the third tap comes before the
    // wrong pair has lain down again.
    for (const auto& one : {card, stranger, third})
    {
        player->game.input.press(leftButton, pixelOf(one->object()));
        player->wait(0.02);
        player->game.input.release(leftButton, pixelOf(one->object()));
        player->wait(0.02);
    }
    EXPECT_FALSE(third->turning);
    player->wait(1);
    EXPECT_FALSE(card->flipped || stranger->flipped);
    EXPECT_EQ(text("scoreLabel"), "0");

    tap("Candle");
    EXPECT_TRUE(card->flipped);
    // Read while the cards are shown, to prove below that the clock stood still until they lay
    // down.
    const std::string time = text("secondLabel");
    EXPECT_FALSE(board()->isCanClick);
    player->waitUntil(isPlayed, 5, "the cards to lie down");
    EXPECT_EQ(text("secondLabel"), time) << "it rests";
    EXPECT_FALSE(card->flipped);

    tap("Whirlwind");
    show("whirlwind");
    EXPECT_EQ(cardsLeft(), 18u);
    EXPECT_EQ(text("scoreLabel"), "10");
    player->wait(2);

    // Eight pairs go here, from 18 cards down to 2. With the whirlwind's pair that makes 90
    // points, and the last pair brings 100.
    while (cardsLeft() > 2)
        takePair();
    EXPECT_TRUE(isPlayed()) << "the last pair counts, too";
    takePair();
    EXPECT_EQ(text("scoreLabel"), "100");
    player->waitUntil(isPlayed, 10, "the next board");
    EXPECT_EQ(cardsLeft(), 20u);

    UiManager::Instance()->AllPanelClose();
    player->wait(1);
    expectTown();
    EXPECT_EQ(MaterialInvenCountByIndex(ticket), 5);
    play(1);
    EXPECT_EQ(cardsLeft(), 16u);
}

TEST_F(CardPairs, ShowAllTheirPicturesToDevelopers)
{
    const auto seen = [] {
        return std::ranges::count_if(
            board()->RealCardList, [](const auto& card) { return card->object().child("childTexture")->activeSelf(); });
    };
    events()->TestMiniGame(eMiniGameType::MATCHING, 3);
    readGuide();
    player->waitUntil(isPlayed, 20, "the first board");
    EXPECT_EQ(seen(), 0);
    tap("cheatBtn");
    show("cheat");
    EXPECT_EQ(seen(), 20);
    takePair();
    EXPECT_EQ(cardsLeft(), 18u);
    tap("cheatBtn");
    EXPECT_EQ(seen(), 0);
    // In a developer's play Back leaves the game, whereas it doesn't end an ordinary one.
    player->pressBack();
    player->wait(1);
    play(3);
    EXPECT_FALSE(world().find("cheatBtn")) << "a play that counts";
}

TEST_F(CardPairs, GoOnAfterTheLastPrize)
{
    comeBackAfterTheLastPrize();
    // Hands play() the step that is already set, so its assignment changes nothing.
    play(events()->CurrentMiniGameStep);
    while (cardsLeft() > 0)
        takePair();
    player->waitUntil(isPlayed, 10, "the next board");
    EXPECT_EQ(cardsLeft(), 24u);
}

} // namespace
