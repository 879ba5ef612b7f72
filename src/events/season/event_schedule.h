// An event as the calendar shows it.
#pragma once

#include "events/season/season_events.h"

namespace quillhaven
{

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

} // namespace quillhaven
