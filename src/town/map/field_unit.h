// One thing that stands in the town: a building, a road, a tree.
#pragma once

#include "engine/object.h"
#include "town/map/unit_tables.h"

namespace quillhaven
{

struct FieldCastleSkinData_DB;

struct FieldUnit
{
    std::string guid;
    int unit_index = 0;
    FIELD_UNIT_TYPE unit_type{};
    int level = 1, upgrade_max_level = 1;
    int build_stage = 0;
    int product_slot_count = 0;                  // open ones
    Duration timeSpan;                           // until it is done with what it is doing; negative once it is
    int masteryLevel = 0, masteryDetailStep = 1; // what its workers learn next, counted from 0 and from 1

    FieldUnitData_DB unit_DB;
    FieldUnitData_UI unit_UI;

    std::shared_ptr<FieldCastleSkinData_DB> CastleSkinData; // the copy that a castle wears

    Ref<Object> cur_Prefab;   // in the town, once it has been made
    Ref<Object> UpgradeArrow; // shows that it can be upgraded
};

} // namespace quillhaven
