// Events of the season and their mini-games.
// The feature itself is still to come.
#pragma once

#include "core/singletons.h"
#include "data/reward_item.h"
#include "events/season/season_events.h"
#include "minigames/mini_games.h"
#include "shops/season_shop.h"

namespace quillhaven
{

struct s_Material;
struct s_VipData;

class SeasonEventManager : public HVSingleton<SeasonEventManager>
{
public:
    // The event that comes every second weekend
    bool OperEventIsOpen = false; // as it was when it was checked last
    s_OperationalEventData OperEvnetData;
    s_SeasonShopTapData OperEventTapData; // its tab in the season's shop
    void SetOperEvent(Instant start, Instant end, int material);
    void CheckOperEvent();

    bool IsShowMiniGameTicket = false;
    bool MiniGameAcquireRewardCallbackState = false; // a reward is being taken

    // The one that runs; 0: none
    int CurrentEventIndex = 0, CurrentSeasonEventType = 0, CurrentEventStep = 0, CurrentMiniGameIndex = 0;
    s_SeasonEventData CurrentSeasonEventData;
    int EventDungeonStageTime = 0; // seconds that heroes are away for it
    s_MiniGameEventData CurrentMiniGameData;
    std::vector<int> acquiredRewardList;           // its steps that are won and whose reward still waits
    int CurrentSeasonRankPoint = 0;
    bool UIShortCutState() const { return false; } // the HUD leads there

    bool IsActiveSeasonEvent() const { return CurrentEventIndex != 0; }
    bool IsActiveMiniGame() const { return false; }
    Instant CurrentEventEnd; // as the server tells it, of the season or the mini-game
    bool IsShowMiniGameStart() const { return false; } // it has yet to be presented
    bool DailyPopupState() const { return false; }
    bool IsCurrentSeasonEventBuffChar(int heroKind) const;               // it favours that hero
    const s_SeasonEvent_UnitInfo* GetCurrentSeasonEventUnitInfo() const; // null: no event
    const s_SeasonEvent_UIInfo* GetCurrentSeasonEventUIInfo() const;
    const s_Material& GetCurrentDungeonRewardInfo() const; // what heroes bring home for it at its step

    s_SeasonEvent_ProductInfo GetCurrentSeasonEventProductInfo() const { return {}; } // of its step; zeros: none
    s_RewardItemData GetSeasonEventRewardInfo(int /*step*/) const { return {}; }      // a line of zeros: no event

    // What the step's picture shows for a guest who was served so often; none: the step has no such item.
    const s_SeasonEvent_StepRewardItemInfo* GetCurrentEventStepItemInfo(const s_VipData&) const { return nullptr; }

    // The resident who comes with a season
    bool WaitCreateLevelUp = false, WaitDestroyEventFieldChar = false;
    void CreateSeasonEventFieldChar(int64_t /*resident*/) {}
    void UpdateSeasonEventStep(const s_VipData&) {}

    void Init() {}
    void StopSeasonCoroutine() {}
    void DestroyCurrentSeasonEventUnit() {} // what stood in the town for it

    // Offers what is due, one thing at a time: rewards of the event before, then the greeting of the one that is on. Each
    // popup that this opens calls it again as it closes. When nothing is left, the next start popup comes.
    void CheckBeforeEventReward();
    void StartCheckEventSchedule() {}
    void MakeCurrentEventObjData() {}
    void FocusCheckEventSchedule(bool /*focus*/) {}
    void CheckActiveEventScheduleByLevelup(int /*level*/) {}
    void CheckMiniGameTicketIconBallon() {}
    void AddMiniGameItem(eMiniItem, int amount, bool change); // `change`: so many are left
};

} // namespace quillhaven

// Described once, in its source.
extern template const engine::ClassInfo& engine::classOf<quillhaven::SeasonEventManager>();
