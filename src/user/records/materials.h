// Materials that are needed or held, maps, and buildings in storage.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/game.h"
#include "data/field_unit_type.h"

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
