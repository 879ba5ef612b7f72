/*
 * Deals the cards, judges tapped pairs and runs the clock. StartGame copies the tables and starts
 * two sequences side by side: CoTimeRun, and StartCardGame, which deals a board and shows it
 * briefly. Cards then report through TakeTap and cardClicked, a pair goes through Score and
 * TakeAway, and an emptied board leads through NextGame to another one or to the end. Both
 * sequences, the taps and the items depend on isCanClick. SetUI has to come first, since Reset
 * takes the time from the screen.
 */
#include "minigames/matching/matching_mini_game.h"

#include <algorithm>

#include "core/game_res_manager.h"
#include "engine/random.h"
#include "engine/world.h"
#include "events/season/season_event_manager.h"
#include "minigames/matching/matching_card.h"
#include "minigames/matching/ui_panel_matching_mini_game.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

const LayoutClasses matchingMiniGameClass{classOf<MatchingMiniGame>};

const s_MatchingCardData& CardsOfEvent()
{
    const int index = SeasonEventManager::Instance()->CurrentMiniGameData.Detailed_Index;
    const s_MatchingCardData& cards = gMatchingCardDataList.find(index);
    // A row whose Index is 0 counts as not found, so the first row of the table stands in for it.
    return cards.Index == 0 ? gMatchingCardDataList.first() : cards;
}

const s_MatchingCardBalanceData& BalanceOf(const s_MatchingCardData& cards)
{
    const auto& rows = matchingCardBalance.first().gMatchingCardBalanceDataList;
    const auto found = std::ranges::find(rows, cards.Index, &s_MatchingCardBalanceData::Index);
    return found == rows.end() ? rows.front() : *found;
}

void MatchingMiniGame::describe(Class<MatchingMiniGame> c)
{
    c.fields<&MatchingMiniGame::table, &MatchingMiniGame::blanket, &MatchingMiniGame::cardList>();
}

void MatchingMiniGame::SetUI(UIPanelMatchingMiniGame& screen)
{
    gMatchingUI = &screen;
}

void MatchingMiniGame::Reset()
{
    gRunTime = gMatchingUI->GameTime();
}

void MatchingMiniGame::StartGame()
{
    gMatchingCardData = CardsOfEvent();
    gMatchingCardBalanceData = BalanceOf(gMatchingCardData);
    start(CoTimeRun());
    start(StartCardGame(0));
}

// --- A board

namespace
{

// Of a list that has an entry for each prize; from the last one on it stays the same.
template <class T>
const T& OfStep(const std::vector<T>& entries)
{
    const int step = SeasonEventManager::Instance()->CurrentMiniGameStep;
    // Steps count from 1. With three entries, steps 0 and 1 give the first, steps 3 and 9 the
    // last. The list needs at least one entry.
    return entries.at(size_t(std::clamp(step, 1, int(entries.size())) - 1));
}

} // namespace

Sequence MatchingMiniGame::StartCardGame(double delay)
{
    co_await seconds(delay);
    SetGamePanel();
    co_await seconds(gMatchingCardBalanceData.SettingTime);
    co_await seconds(gMatchingCardBalanceData.StartOpenTime);
    co_await ShowFaces();
}

// The order matters: FitTable and PlaceOf read the new size, the pictures go to the cards in
// RealCardList, and SpecialCardCreate compares the pictures dealt just before.
void MatchingMiniGame::SetGamePanel()
{
    const s_MatchingGameSizeData& size = OfStep(gMatchingCardBalanceData.CardByRank);
    gameSizeX = size.gameSizeX;
    gameSizeY = size.gameSizeY;
    cardList->destroyChildren();
    FitTable();
    RealCardList.clear();
    cardSelected = nullptr;
    tapped = 0;

    const auto model =
        GameResManager::Instance()->LoadObjectAssetBundle_Sub(e_ResourceType::MINIGAME, "Matching", "CardPrefabs");
    // The cards set off one after another within SettingTime. With 1.2 seconds and 4 by 3 cards
    // the gap is 0.1, so the first starts at 0 and the twelfth at 1.1.
    const double wait = gMatchingCardBalanceData.SettingTime / double(gameSizeX * gameSizeY);
    for (int column = 0; column < gameSizeX; ++column)
        for (int row = 0; row < gameSizeY; ++row)
        {
            const auto card = instantiate(model, cardList)->get<MatchingCard>();
            card->start(card->SpawnCard(PlaceOf(column, row), wait * double(RealCardList.size())));
            RealCardList.push_back(card);
        }
    SpriteCardAllocation();
    SpecialCardCreate();
}

vec2 MatchingMiniGame::Step() const
{
    return {gameSizeX < 6 ? 175 : 160, gameSizeY < 5 ? 200 : 190};
}

vec3 MatchingMiniGame::PlaceOf(int column, int row) const
{
    // The board is centred on 0: four columns 175 apart lie at -262.5, -87.5, 87.5 and 262.5.
    return vec3(Step() * (vec2(column, row) - vec2(gameSizeX - 1, gameSizeY - 1) / 2.f), 0);
}

// However many cards there are, they fill the height of the screen.
void MatchingMiniGame::FitTable()
{
    constexpr float height = 900;
    constexpr vec2 edge{44, 28};
    const vec2 size = Step() * vec2(gameSizeX, gameSizeY) + edge;
    blanket->width = int(size.x);
    blanket->height = int(size.y);
    // Four rows make 4 * 200 + 28 = 828, scaled by about 1.09; five make 978, scaled by about
    // 0.92.
    const float scale = height / size.y;
    table->setScale({scale, scale, 1});
    cardList->setActive(true);
}

// A picture drawn is struck from the list, so it lies on the board as one pair, and equal
// spriteIDs are enough to tell partners. A board of 4 by 3 needs 6 different pictures in the
// table.
void MatchingMiniGame::SpriteCardAllocation()
{
    std::vector<int> pictures = gMatchingCardData.CardIndex;
    std::vector<Ref<MatchingCard>> free = RealCardList;
    while (free.size() >= 2 && !pictures.empty())
    {
        const int picture = anyOf(pictures);
        std::erase(pictures, picture);
        for (int twice = 0; twice < 2; ++twice)
        {
            const Ref<MatchingCard> card = anyOf(free);
            std::erase(free, card);
            card->Deal(*this, picture);
        }
    }
}

void MatchingMiniGame::SpecialCardCreate()
{
    const auto happens = [](int percent) { return randomInt(0, 101) <= percent; };
    const bool hasClover = happens(OfStep(gMatchingCardBalanceData.prob_clovercard));
    const bool hasTime = happens(OfStep(gMatchingCardBalanceData.prob_timecard));
    // Both draws may hit the same picture; then the clover wins. Marks go by picture, so Score
    // need look at one card of a pair.
    const int clover = anyOf(RealCardList)->spriteID, time = anyOf(RealCardList)->spriteID;
    for (const auto& card : RealCardList)
    {
        card->isClover = hasClover && card->spriteID == clover;
        card->isTime = hasTime && card->spriteID == time && !card->isClover;
    }
}

// The second FlipAll undoes the first, so the cards have to lie the same way when this starts.
// Until isCanClick comes back, clock, taps and items wait.
Sequence MatchingMiniGame::ShowFaces()
{
    isCanClick = false;
    FlipAll();
    co_await seconds(gMatchingCardBalanceData.Opentime);
    FlipAll();
    co_await seconds(0.5);
    isCanClick = true;
}

void MatchingMiniGame::FlipAll()
{
    for (const auto& card : RealCardList)
        card->start(card->Flip());
}

void MatchingMiniGame::NextGame()
{
    constexpr int lastStep = 7;
    isCanClick = false;
    if (SeasonEventManager::Instance()->CurrentMiniGameStep > lastStep)
        return GameClear();
    // The 2 seconds outlast the 1.5 for which BoomItem leaves its pair lying, before SetGamePanel
    // destroys the old cards.
    start(StartCardGame(2));
}

// --- Pairs

bool MatchingMiniGame::TakeTap(MatchingCard& card)
{
    // tapped counts the turns allowed, and cardClicked sets it back when it judges the pair. A
    // third card is refused while the second is still on its way.
    if (!isCanClick || tapped == 2 || (onlyCard && onlyCard.get() != &card))
        return false;
    ++tapped;
    return true;
}

void MatchingMiniGame::cardClicked(MatchingCard& card)
{
    constexpr int different = 18;
    if (!cardSelected)
    {
        cardSelected = &card;
        return;
    }
    const Pair pair{std::exchange(cardSelected, nullptr), &card};
    tapped = 0;
    if (pair[0]->spriteID == card.spriteID)
    {
        Score(pair);
        return TakeAway(pair, 0);
    }
    HVSoundManager::Instance()->StartSound(different);
    for (const auto& one : pair)
        one->start(one->Flip());
}

void MatchingMiniGame::Score(const Pair& pair)
{
    const vec3 place = pair[1]->object().worldPosition();
    if (pair[0]->isClover)
        gMatchingUI->AddClover(place);
    if (pair[0]->isTime)
    {
        gRunTime += gMatchingCardBalanceData.PlusTime;
        gMatchingUI->AddTimeItem(place, gRunTime);
    }
    GameScore(gMatchingCardBalanceData.GetPoint);
    gMatchingUI->AddMatchEff(pair[0]->object().worldPosition(), place);
}

void MatchingMiniGame::TakeAway(const Pair& pair, double delay)
{
    for (const auto& card : pair)
    {
        // Cards leave the list at once, even if they are seen for longer, so IsQuiet and FlipAll
        // pass them by.
        std::erase(RealCardList, card);
        card->Inactive(delay);
    }
    if (RealCardList.empty())
        NextGame();
}

// --- Items

bool MatchingMiniGame::AreCardsSeen() const
{
    return gMatchingUI->IsCheat();
}

// One open card is enough to make this false, so no item can take away the card that cardSelected
// holds.
bool MatchingMiniGame::IsQuiet() const
{
    const auto isMoving = [](const auto& card) { return card->flipped || card->turning; };
    return isCanClick && !IsTutorial && std::ranges::none_of(RealCardList, isMoving);
}

void MatchingMiniGame::BoomItem()
{
    const Ref<MatchingCard> card = anyOf(RealCardList);
    const auto isPartner = [&](const auto& other) { return other != card && other->spriteID == card->spriteID; };
    // A partner is there, because cards come and go in pairs and isCanClick is false while the
    // list is empty.
    const Pair pair{card, *std::ranges::find_if(RealCardList, isPartner)};
    for (const auto& one : pair)
        one->start(one->Flip());
    gMatchingUI->AddItemEff(pair[0]->object().worldPosition(), pair[1]->object().worldPosition());
    Score(pair);
    TakeAway(pair, 1.5);
}

void MatchingMiniGame::ShowItem()
{
    start(ShowFaces());
}

// --- Time, and the end

// It stands still while nobody can play, and for a moment whenever a card turns.
Sequence MatchingMiniGame::CoTimeRun()
{
    while (gRunTime > 0)
    {
        co_await nextFrame();
        if (!isCanClick)
            continue;
        if (isTimeStop)
        {
            // Time that passes in this wait is not taken off: 0.1 seconds for a FlipTime of 0.2.
            // Cards that begin to turn meanwhile share the pause, as the flag is cleared after it.
            co_await seconds(FlipTime() / 2);
            isTimeStop = false;
        }
        gRunTime -= float(Time::frame);
        gMatchingUI->UpdateTime(gRunTime);
    }
    TimeOver();
}

void MatchingMiniGame::TimeOver()
{
    gMatchingUI->SetGameOverType(UIPanelMatchingMiniGame::TIME_OVER);
    EndGame();
}

void MatchingMiniGame::GameClear()
{
    gMatchingUI->SetGameOverType(UIPanelMatchingMiniGame::GAME_CLEAR);
    EndGame();
}

void MatchingMiniGame::GameScore(int points)
{
    gMatchingUI->UpdateScore(points);
}

void MatchingMiniGame::EndGame()
{
    EndGames();
    gMatchingUI->GameOver();
}

// Also run through ExitBtnClick when the screen opens, so that nothing of an earlier play goes on.
// FitTable makes cardList active again.
void MatchingMiniGame::EndGames()
{
    stopSequences();
    RealCardList.clear();
    cardList->setActive(false);
    isCanClick = false;
}

void MatchingMiniGame::ExitBtnClick()
{
    MiniGameBase::ExitBtnClick();
    EndGames();
}

} // namespace quillhaven
