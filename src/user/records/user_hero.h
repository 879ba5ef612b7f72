// A hero that the player has.
#pragma once

#include <string>
#include <vector>

#include "core/game.h"
#include "engine/time_values.h"

namespace quillhaven
{

template <class Record>
class Columns;

struct s_UserHeroData
{
    int index = 0;     // unlike any other's
    int heroIndex = 0; // the kind, a row of the table of heroes
    std::string name;
    int job = 0;
    int grade = 0;                  // from 1
    int point = 0;                  // power
    std::vector<int> accessoryList; // 0 for an empty slot
    int useHero = 0;                // 0 idle, 1 on an expedition, 2 in the lab, 3 at work in a building
    int use_dungeon_no = 0;
    int select_hero = 0; // 1: chosen for a party
    int point_tot = 0;   // power with accessories
    bool focus_slot = false, target_slot = false;
    int job_group = 0;
    bool get_new = false;
    int rare = 0;
    std::vector<int> own_skillList;
    int cool_state = 0;
    Instant cool_end_time; // rests until then
    int raidStageIdx = 0;  // 0: in no raid
    Instant raidEndTime, raidCoolTime;
    int lock_hero = 0;
    int sort_id = 0, sort_event_hero = 0;

    static void columns(Columns<s_UserHeroData>&);
};

} // namespace quillhaven
