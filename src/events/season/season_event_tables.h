// The events of the seasons, what stands in the town and on the screens for them, and the great calendar of all events.
#pragma once

#include "data/table.h"
#include "events/season/season_events.h"

namespace quillhaven
{

extern Table<s_SeasonEventData> seasonEventData;
extern Table<s_SeasonEvent_UIInfo> eventUIData;

// What stands in the town
extern Table<s_SeasonEvent_UnitInfo> seasonEventUnitData, miniGameEventUnitData;

struct s_EventScheduleData
{
    EventType event_type = EventType::Always;
    int event_index = 0; // in seasonEventData or miniGameEventData
    Instant start, end;
    int level = 0; // that the player needs
    std::string eventTitle, back_fold, back_detail, folder;
    std::string help_1, help_2, help_3;
    vec3 help_1_pos{0}, help_2_pos{0}, help_3_pos{0};

    int IndexOf(EventType type) const { return event_type == type ? event_index : 0; } // 0: it is of another type

    static void columns(Columns<s_EventScheduleData>&);
};
extern Table<s_EventScheduleData> eventScheduleList; // what isn't over yet, in the order in which it begins

// Rewards for ranks among all players of the world
extern Table<s_SeasonEventGlobalRankRewardData> SeasonEventGlobalRankRewardTable, MiniGameGlobalRankRewardTable;
const s_SeasonEventGlobalRankRewardData& GetGlobalRankRewardData(EventType, int eventIndex);

} // namespace quillhaven
