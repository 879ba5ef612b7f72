// A unit as the server tells of it.
#pragma once

#include "engine/answer.h"
#include "town/map/field_unit.h"

namespace quillhaven
{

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
