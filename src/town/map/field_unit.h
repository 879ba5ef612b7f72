// One thing that stands in the town: a building, a road, a tree.
#pragma once

#include <string>
#include <vector>

#include "core/game.h"
#include "engine/object.h"
#include "town/map/field_unit_type.h"

namespace quillhaven
{

// What the tables say of its kind.
struct FieldUnitData_DB
{
    int lab_resttime = 0; // seconds
};

struct FieldUnitData_UI
{
    std::vector<float> fx_height; // by level
};

struct FieldUnit
{
    std::string guid;
    int unit_index = 0;
    FIELD_UNIT_TYPE unit_type{};
    int level = 1, upgrade_max_level = 1;
    int build_stage = 0;

    FieldUnitData_DB unit_DB;
    FieldUnitData_UI unit_UI;

    Ref<Object> cur_Prefab; // in the town, once it has been made
};

} // namespace quillhaven
