// Events of the season and their mini-games.
// The feature itself is still to come.
#pragma once

#include "core/singletons.h"
#include "data/reward_item.h"

namespace quillhaven
{

struct s_SeasonEvent_UIInfo;
struct s_SeasonEvent_UnitInfo;
enum class eMiniItem;

class SeasonEventManager : public HVSingleton<SeasonEventManager>
{
public:
    // The tables are there.
    bool LoadSeasonEventData = true, LoadSeasonEventBuildingData = true, LoadSeasonEventUIData = true;

    bool OperEventIsOpen = false;
    bool IsShowMiniGameTicket = false;
    bool MiniGameAcquireRewardCallbackState = false; // a reward is being taken

    bool IsActiveSeasonEvent() const { return false; }
    bool IsActiveMiniGame() const { return false; }
    bool DailyPopupState() const { return false; }
    const s_SeasonEvent_UnitInfo* GetCurrentSeasonEventUnitInfo() const { return nullptr; } // null: no event
    const s_SeasonEvent_UIInfo* GetCurrentSeasonEventUIInfo() const { return nullptr; }

    s_RewardItemData GetSeasonEventRewardInfo(int /*step*/) const { return {}; } // a line of zeros: no event

    void Init() {}
    void StopSeasonCoroutine() {}
    void CheckBeforeEventReward() {}
    void MakeCurrentEventObjData() {}
    void FocusCheckEventSchedule(bool /*focus*/) {}
    void CheckActiveEventScheduleByLevelup(int /*level*/) {}
    void CheckMiniGameTicketIconBallon() {}
    void AddMiniGameItem(eMiniItem, int /*amount*/, bool /*change*/) {}
};

} // namespace quillhaven
