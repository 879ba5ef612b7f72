// A unit as the server tells of it.
#pragma once

#include "engine/answer.h"
#include "town/units/field_unit.h"

namespace quillhaven
{

// What a building makes, as the server tells it.
struct s_Material_Server
{
    std::string unit_guid;
    int material_index = 0;
    Instant MtrlCompletTime;
    int get_reduce_time = 0; // seconds taken off
    int get_count = 0, get_exp = 0;
    int slot_index = 0; // from 0; the server counts from 1
    int get_bonus_count = 0, get_bonus_exp = 0;
    int get_bonus_count_type = 0;
};

struct FieldUnit_MAP_NET
{
    int unit_guid = 0, unit_index = 0, unit_level = 0;
    int pos_x = 0, pos_y = 0, pos_z = 0;
    int rotate = 0;                              // degrees
    Instant buildCompleteTime;                   // not set: it is built
    int local_guid = 0;                          // of the unit for which the server was asked
    int slot_num = 0;                            // open ones
    std::vector<s_Material_Server> pMtrlData_SV; // only slots that make something
    int build_reduce_time = 0;                   // seconds
    int hero_user_index = 0;
    Instant labBuffCompleteTime;
    int masteryStep = 0;
    int merged = 0; // 1: it has become a part of another unit and is not seen
};

FieldUnit_MAP_NET ReadServerUnit(const Answer& row); // of the list of a town

} // namespace quillhaven
