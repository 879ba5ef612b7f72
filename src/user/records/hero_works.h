// Heroes for hire, and heroes at work in the town and in the labs.
#pragma once

#include <string>
#include <vector>

#include "core/game.h"
#include "engine/time_values.h"

namespace quillhaven
{

template <class Record>
class Columns;

struct s_EmployHeroData
{
    int hero_index = 0, level = 0, grade = 0, rank = 0;

    void Init() { *this = {}; }
};

// The heroes whom the inn offers.
struct s_InnCharData
{
    std::vector<int> hero_index;     // their kinds
    std::vector<int> hero_buy_state; // 1: hired
    Instant rest_DateTime;           // until there are others
    int item_state = 0;              // 1 waits, 2 the wait is over
    int sub_cash = 10;               // for others at once

    void Init() { *this = {}; }
};

struct s_UserBuffLabWork
{
    int use_unit_guid = 0;
    std::string use_unit_guid_s; // the same as text
    int use_hero_user_index = 0; // 0: nobody
    int target_buff_group_base = 0, target_buff_group = 0;
    Instant Complete_DateTime;
    int work_state = 0;
    Duration rest_time;
    int plus_buff = 0;
    bool isUpdate = false, aniUpdate = false;
    int work_outbraek = 0;
    int work_act_kind = 0;
    Instant outbraek_time;

    void Init() { *this = {.use_unit_guid_s = use_unit_guid_s, .target_buff_group_base = target_buff_group_base}; }
};

// What a level of the lab makes better.
struct s_LabLevelGroupUnit
{
    int level = 0;
    int group = 0;             // 100: what farms grow
    std::vector<int> unitList; // at most three

    void Init() { *this = {.group = group}; }
};

struct s_UserTownWork
{
    int work_index = 0, hero_index = 0, work_group = 0;
    Instant rest_DateTime;
    int work_opended = 0, work_state = 0;
    Duration rest_time;
    int work_unlock = 0;
    int product_count = 0, plus_buff = 0;
    bool isUpdate = false;

    void Init() { *this = {}; }
};

// Where a hero of the book is to be had.
struct s_CollectHeroTakeData
{
    int hero_index = 0;
    int take_type = 0;  // 1 from a building, 2 from an event object
    int take_index = 0; // which one

    void Init() { *this = {}; }

    static void columns(Columns<s_CollectHeroTakeData>&);
};

} // namespace quillhaven
