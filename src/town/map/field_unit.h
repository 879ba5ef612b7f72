// One thing that stands in the town: a building, a road, a tree.
#pragma once

#include <string>

#include "core/game.h"
#include "engine/object.h"
#include "town/map/field_unit_type.h"

namespace quillhaven
{

struct FieldUnitData_DB;
struct FieldUnitData_UI;

struct FieldUnit
{
    std::string guid;
    int unit_index = 0;
    FIELD_UNIT_TYPE unit_type{};
    int level = 1;
    int build_stage = 0;

    const FieldUnitData_DB* unit_DB = nullptr;
    const FieldUnitData_UI* unit_UI = nullptr;

    Ref<Object> cur_Prefab; // in the town, once it has been made
};

} // namespace quillhaven
