// Materials that are needed, in production or held, and buildings in storage.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/game.h"
#include "engine/time_values.h"
#include "town/map/field_unit_type.h"

namespace quillhaven
{

// One material that something needs. Once the stock has been looked at, it tells what is missing.
struct s_NeedItemData
{
    static constexpr int lacking = 2;

    int index = 0;
    int value = 0;          // how many are needed, then how many are missing
    int needCash = 0;       // for those that are missing
    int invenCheckType = 0; // `lacking`, or 0
};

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

// What the player holds: so many of a kind.
struct s_AccessoryInven
{
    int accessory_Inven_Index = 0, accessory_Inven_Count = 0;

    void init() { *this = {}; }
};

struct s_MapInven
{
    int map_Inven_Index = 0, map_Inven_Count = 0;

    void init() { *this = {}; }
};

struct s_BuildingInven
{
    int unitIndex = 0;
    FIELD_UNIT_TYPE uType = FIELD_NONE;
    std::vector<std::string> guidList; // the longest stored first

    s_BuildingInven() = default;
    s_BuildingInven(int unitIndex, std::string guid, FIELD_UNIT_TYPE uType)
        : unitIndex(unitIndex), uType(uType), guidList{std::move(guid)}
    {}
};

} // namespace quillhaven
