// The events of the calendar: seasons and mini-games, one at a time. The server tells what is on. With it the town
// changes: buildings, a place for expeditions and a guest come and go, so do its light and its music, and the HUD leads
// there.
//
// Its sources go by subject: season_event_manager.cpp tells what the event is about, season_event_manager_schedule.cpp
// lets events begin and end, season_event_manager_guest.cpp brings a season's guest, season_event_manager_rewards.cpp
// offers what the player has won, and minigames/season_event_manager_plays.cpp and _tickets.cpp have the mini-games.
#pragma once

#include <functional>

#include "core/singletons.h"
#include "data/reward_item.h"
#include "engine/answer.h"
#include "events/season/event_schedule.h"
#include "minigames/mini_games.h"
#include "shops/season_shop.h"

namespace quillhaven
{

class MiniGameBase;
enum class eMiniGameType;
struct s_Material;
struct s_VipData;

class SeasonEventManager : public HVSingleton<SeasonEventManager>
{
public:
    void Init(); // at the title: nothing is on
    void StopSeasonCoroutine();

    // --- The event that is on, for players of its level

    int CurrentEventIndex = 0, CurrentMiniGameIndex = 0; // a season's or a mini-game's; 0: none
    Instant CurrentEventEnd;
    int CurrentEventStep = 0;              // 1 and on: the guest's grade
    std::vector<int> acquiredRewardList;   // steps that are won and whose reward still waits
    bool IsShowMiniGameGlobalRank = false; // all players of the world are ranked, also in a season
    bool IsActiveSeasonEvent() const;
    bool IsActiveMiniGame() const;
    bool UIShortCutState() const; // the HUD leads there
    bool IsNew() const;           // it has yet to greet the player

    // A season
    int CurrentSeasonEventType = 0; // 0: with a guest
    s_SeasonEventData CurrentSeasonEventData;
    int EventDungeonStageTime = 0; // seconds that heroes are away for it
    int CurrentSeasonRankPoint = 0;
    bool IsCurrentSeasonEventBuffChar(int heroKind) const; // it favours that hero
    const s_SeasonEvent_UIInfo* GetCurrentSeasonEventUIInfo() const;
    const s_Material& GetCurrentDungeonRewardInfo() const;              // what heroes bring home for it at its step
    s_RewardItemData GetSeasonEventRewardInfo(int step) const;          // a line of zeros: there is none
    s_SeasonEvent_ProductInfo GetCurrentSeasonEventProductInfo() const; // of its step; zeros: none
    // What the step's picture shows for a guest who was served so often; none: the step has no such item.
    const s_SeasonEvent_StepRewardItemInfo* GetCurrentEventStepItemInfo(const s_VipData&) const;

    // A mini-game
    s_MiniGameEventData CurrentMiniGameData;
    int CurrentMiniGameRankPoint = 0, MiniGameHighestRecode = 0; // of the whole event, and of the best play
    int CurrentMiniGameStep = 0; // the prize that comes next, from 1 on: the games grow harder with it
    bool IsShowMiniGameStart() const { return IsActiveMiniGame() && IsNew(); } // it has yet to be presented
    bool IsShowMiniGameTicket = false; // the player has been where tickets are made
    bool DailyPopupState() const { return isDayGreeted; }

    // --- A play, see minigames/mini_game_base.h

    Ref<MiniGameBase> gCurrentMiniGame; // while it is played
    bool gIsTestMiniGame = false;       // a developer plays: nothing is sent, and the back key leaves
    void EnterMiniGame();
    void TestMiniGame(eMiniGameType, int step);
    void MiniGamePrevGuide() const;  // explains the game
    void ShowTownAndHub(bool shown); // a play hides them, and shows them again however it ends

    // Its end. A chosen item (`isUse`) of those that the game offers is spent.
    void MiniGameResultSend(int score, int clover, const std::vector<eMiniItem>& itemList);
    void UpdateMiniGameResult(int rankPoint, int extraScore,
                              int chips);           // the result opens once the server has answered
    std::function<void()> gUpdateMiniGameResultEnd; // closes the game's screen; called once
    bool gIsMiniGameResultReceieved = false;        // the server has answered
    bool isMiniGameResultLost = false;              // with nothing: there is none to show
    void MiniGameResultEnd();                       // back to the hub
    void MiniGameExit();                            // the game closes, and a prize is on its way
    void MiniGameStepReward(const std::vector<s_RewardItemData>&, int rewardStep);
    int CountMiniGameRewardStep() const; // prizes that are won
    Sequence TellMiniGameEnd();          // to whom the hub or the ticket house is open: the town changes once they know

    // --- What helps in a play, and tickets for it

    static int CalculateItemEffect(int input, const s_MiniGameItem&);
    void AddMiniGameItem(eMiniItem, int amount, bool change); // `change`: so many are left
    void UpdateMiniGameItemUseState(eMiniItem, bool isUse);
    std::vector<s_MiniGameItem> gCurrentMiniItemList; // those of the event
    void CurrentMiniGameItem();                       // lists them anew

    int CurrentMiniGameTicketCount() const;
    std::map<int, s_MiniGameTicketMakeData> miniGameTicketMakeList; // by slot
    const s_MiniGameTicketMakeData& GetTicketMakeDataBySlotIndex(int slot) const;
    void UpdateTicketMakeData(int slot, const s_MiniGameTicketMakeData&);
    void CheckMiniGameIconBallon();       // over the hub: there are tickets for a play
    void CheckMiniGameTicketIconBallon(); // over the ticket house, too: some are ready, or none is being made
    int MiniGameBuyListIndex = 0; // what the shop sells, in MiniGameTicketBuyListTable; 0: the server has yet to tell
    s_MiniGameBuyTicket GetMiniGameTicketBuyList(int place) const;
    void BuyMiniGameTicketListCallback(int row, int place); // they are paid

    // --- The calendar

    std::vector<s_EventScheduleData> EventScheduleList; // what is on and what comes next, then what always is
    void Learn(const Answer& eventInfo, bool loading);  // a town that is loading shows it by itself
    void StartCheckEventSchedule();                     // asks again when the next one begins or ends
    void FocusCheckEventSchedule(bool focus);
    void CheckActiveEventScheduleByLevelup(int level);

    // --- What stands in the town for it

    const s_SeasonEvent_UnitInfo* GetCurrentSeasonEventUnitInfo() const; // between events, and at a friend's: a tent
    void MakeCurrentEventObjData();                                      // its place for expeditions
    void ShowMood() const;                                               // its light, weather and music
    void DestroyCurrentSeasonEventUnit();                                // closes all screens, and the event leaves

    // The guest who comes with a season
    bool WaitCreateLevelUp = false, WaitDestroyEventFieldChar = false;
    void CreateSeasonEventFieldChar(int64_t resident);
    void UpdateSeasonEventStep(const s_VipData& guest);                   // who was served may rise a grade
    std::vector<s_RewardItemData> ThanksOf(const s_VipData& guest) const; // what flies to the HUD besides gold
    void ReachStep(int step); // the guest has risen: the buildings change with it

    // --- What the player has won

    // Offers what is due, one thing at a time: rewards of the event before, then the greeting of the one that is on.
    // Each popup that this opens calls it again as it closes. When nothing is left, the next start popup comes.
    void CheckBeforeEventReward();
    bool MiniGameAcquireRewardCallbackState = false; // a reward is being taken
    s_MiniGameRefundData RefundMiniGameData;         // for what was left of the last mini-game
    bool MiniGameRefundState = false;                // it was shown
    // Steps before this one that still wait, and then it: they are paid together.
    std::vector<int> StepsPaidWith(int step, bool isOver) const;
    void TakeStepReward(int step, const std::vector<s_RewardItemData>&, bool isOver);

    // --- The event that comes every second weekend

    bool OperEventIsOpen = false; // as it was when it was checked last
    s_OperationalEventData OperEvnetData;
    s_SeasonShopTapData OperEventTapData; // its tab in the season's shop
    void SetOperEvent(Instant start, Instant end, int material);
    void CheckOperEvent();

private:
    struct Occurrence
    {
        EventType type = EventType::Always; // nothing
        int index = 0;
        Instant start, end;
        int step = 0; // of a season that is over: how far its guest has come

        int IndexOf(EventType other) const { return type == other ? index : 0; }
        bool operator==(const Occurrence& other) const { return start == other.start && index == other.index; }
    };

    Occurrence WhatIsOn() const; // for a player of this level
    void LearnCalendar(const Answer&);
    void LearnProgress(const Answer&);
    void Present();
    void SeeGuestOff();
    void ShowInTown();
    Sequence AskAtNextChange();
    Sequence ChangeEvent();
    Sequence OfferWhatIsDue();
    Sequence WelcomeGuest(int64_t resident);
    Sequence StartTestPlay(eMiniGameType, int step);
    Sequence CoMiniGameResultReceieve(int chips, int rankPoint, int extraScore, int bestScore);
    Sequence WaitForTickets(Duration);

    // Each tells whether it has shown something.
    bool OfferNext();
    bool OfferSteps();
    bool OfferRefund();
    bool OfferRanks();
    bool GreetEvent();

    Answer told;      // "eventinfo"
    Occurrence shown; // in the town and on the HUD
    Occurrence over;  // the player has yet to hear that it has ended
    Running schedule, change, due, guestComes, result, ticketsReady;
    bool isDayGreeted = false;
    bool isLastPrizeWon = false; // from now on it is always the same one
    int stepBeforeTest = 0;

    struct // of an event that is over
    {
        EventType type = EventType::Always;
        int index = 0;
        std::vector<int> steps;
        int rank = 0, worldRank = 0; // 0: none
    } owed;
    Occurrence knownToBeOver; // the player has read that it is
};

} // namespace quillhaven

// Described once, in its source.
extern template const engine::ClassInfo& engine::classOf<quillhaven::SeasonEventManager>();
