// Pairs of cards: two are turned over at a time, and those that are alike leave the board. An empty board is dealt anew
// until the time is up.
#pragma once

#include "engine/ui/sprite.h"
#include "minigames/mini_game_balance.h"
#include "minigames/mini_game_base.h"

namespace quillhaven
{

class MatchingCard;
class UIPanelMatchingMiniGame;

class MatchingMiniGame : public MiniGameBase
{
public:
    std::vector<Ref<MatchingCard>> RealCardList; // still on the board
    Ref<MatchingCard> onlyCard;                  // the lesson waits for it
    bool isCanClick = false;                     // no board is being dealt or shown

    void SetUI(UIPanelMatchingMiniGame&);
    void Reset() override;
    void StartGame() override;
    void GameScore(int points) override;
    void EndGame() override;
    void ExitBtnClick() override;

    // For the cards
    const std::string& CardBack() const { return gMatchingCardData.CardImg_back; }
    bool AreCardsSeen() const;                                            // also from behind
    double FlipTime() const { return gMatchingCardBalanceData.FlipTime; } // for half a turn
    void StopClockForTurn() { isTimeStop = true; }
    bool TakeTap(MatchingCard&); // it may turn
    void cardClicked(MatchingCard&);

    // Items. They wait until all cards lie still.
    bool IsQuiet() const;
    void BoomItem(); // a pair is carried off
    void ShowItem(); // all cards are seen for a moment

    static void describe(Class<MatchingMiniGame>);

private:
    using Pair = std::array<Ref<MatchingCard>, 2>;

    Sequence StartCardGame(double delay);
    void SetGamePanel();
    void SpriteCardAllocation();
    void SpecialCardCreate();
    void FitTable();
    vec2 Step() const; // from card to card
    vec3 PlaceOf(int column, int row) const;
    Sequence ShowFaces();
    void FlipAll();

    void Score(const Pair&);
    void TakeAway(const Pair&, double delay);
    void NextGame();
    Sequence CoTimeRun();
    void TimeOver();
    void GameClear();
    void EndGames();

    Ref<UIPanelMatchingMiniGame> gMatchingUI;
    Ref<Object> table, cardList;
    Ref<Sprite> blanket;
    s_MatchingCardData gMatchingCardData;
    s_MatchingCardBalanceData gMatchingCardBalanceData;

    int gameSizeX = 0, gameSizeY = 0;
    Ref<MatchingCard> cardSelected; // the first of a pair
    int tapped = 0;                 // cards of this pair
    float gRunTime = 0;             // left
    bool isTimeStop = false;        // a card has begun to turn
};

// What the event that is on is played with; of an unknown one, the first there is.
const s_MatchingCardData& CardsOfEvent();
const s_MatchingCardBalanceData& BalanceOf(const s_MatchingCardData&);

} // namespace quillhaven
