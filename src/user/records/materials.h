// Materials that are needed, in production or held, and buildings in storage.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/game.h"
#include "data/field_unit_type.h"
#include "engine/time_values.h"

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

// A building that makes a material has a copy of its row in the table, and fills this in.
struct ProductionSlot
{
    int slot_index = 0; // from 0
    int pro_state = 0;
    Instant MtrlCompletTime;
    Duration MtrlTimeSpan() const; // left until then: nothing once it is done
    static constexpr int unsent = -1;
    int started_by = 0; // the request that tells the server of it, or `unsent`; 0 once that is answered

    int product_id = 0; // what it gives
    int product_unlock = 0;
    int product_material = 0, product_count = 0;
    int product_gold = 0, product_xp = 0, product_time = 0;
    int product_reduce_gold = 0, product_reduce_time = 0; // taken off
    int product_bonus_exp = 0, product_bonus_mtrl_amount = 0;
    int product_tot_gold = 0, product_tot_time = 0;
    int product_box = 0, product_boxuse = 0;
    bool product_rock = false; // locked

    // What makes it more
    bool is_bouns = false;     // twice as much, since it began
    bool is_bouns_clt = false; // the same, when it is collected
    bool is_mastery_mtrladd = false, is_event_hero_bouns = false;

    // How a crop has grown
    enum GrowState
    {
        Sown,
        HalfGrown,
        Ripe,
    };
    GrowState MID_GrowState() const;
    Instant MID_GrowTime() const; // when it is half grown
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
struct s_MaterialInven
{
    int material_Inven_Index = 0, material_Inven_Count = 0;

    void init() { *this = {}; }
    bool operator==(const s_MaterialInven&) const = default;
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
