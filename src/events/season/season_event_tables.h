// The events of the seasons, what stands in the town and on the screens for them, and the great calendar of all events.
#pragma once

#include "data/table.h"
#include "events/season/event_schedule.h"
#include "events/season/season_events.h"

namespace quillhaven
{

extern Table<s_SeasonEventData> seasonEventData;
extern Table<s_SeasonEvent_UIInfo> eventUIData;

// A festival comes several times in its season. From the second time on it begins with other words.
struct FestivalGreeting
{
    int season = 0;
    std::string text;
    int talk = 0;

    static void columns(Columns<FestivalGreeting>&);
};
extern Table<FestivalGreeting> festivalReturns;

// What stands in the town
extern Table<s_SeasonEvent_UnitInfo> seasonEventUnitData, miniGameEventUnitData;

extern Table<s_EventScheduleData> eventScheduleList; // how each event looks in it; the server tells when it is

// Rewards for ranks among all players of the world
extern Table<s_SeasonEventGlobalRankRewardData> SeasonEventGlobalRankRewardTable, MiniGameGlobalRankRewardTable;
const s_SeasonEventGlobalRankRewardData& GetGlobalRankRewardData(EventType, int eventIndex);

} // namespace quillhaven
