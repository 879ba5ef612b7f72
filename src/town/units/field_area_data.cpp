/*
 * Works out which cells a thing covers and writes them into the map of FieldMapManager.
 * Set_Field_Size does so for units and alone records which unit stands on a cell. The setters for
 * bare areas read that record before they free a cell, so a unit must be taken off the map before
 * its ground can be freed through them.
 */
#include "town/units/field_area_data.h"

#include "town/ground/field_map_manager.h"

namespace quillhaven
{

namespace
{

CellArea areaOfSizeType(int type, int x, int z)
{
    switch (type)
    {
    case 12:
        return {x, z, 1, 2};
    case 21:
        return {x, z, 2, 1};
    case 10:
        return {x, z, 10, 10};
    }
    // Types 1 to 9 are squares of that side, but at most 7, so 8 and 9 also give 7 by 7. Types not
    // handled here or above, such as 0 or 15, get 3 by 3.
    const int side = type >= 1 && type <= 9 ? std::min(type, 7) : 3;
    return {x, z, side, side};
}

} // namespace

CellArea FieldAreaData::Footprint(const FieldUnitData_DB& kind, int rotate, int x, int z)
{
    if (rotate % 90 != 0)
        return {x, z, 0, 0};
    // A quarter turn to either side swaps the sides: a unit of 2 by 3 covers 3 by 2 at 90 or 270.
    if (rotate % 180 != 0)
        return {x, z, kind.build_size_z, kind.build_size_x};
    return {x, z, kind.build_size_x, kind.build_size_z};
}

void FieldAreaData::Set_Field_Size(const FieldUnitPtr& unit, bool free)
{
    const auto map = FieldMapManager::Instance();
    const CellArea area = Footprint(*unit);
    forEachCell(area, [&](int x, int z) {
        map->Set_Map_ATT_BASE(x, z, free);
        // A road changes the weight and leaves the build value alone, so its cells can still be
        // walked.
        if (unit->unit_type == FIELD_ROAD)
            map->Set_Map_ATT_WEIGHT(x, z, free ? TileAttData::plain : TileAttData::road);
        else
            map->Set_Map_ATT_BUILD(x, z, free);

        // Only the corner cell holds the unit itself; the others store the corner's column and
        // row, which lead back to it.
        const bool isMain = x == area.column && z == area.row;
        const TileUnitData covered{isMain, area.column, area.row, unit->unit_type, isMain ? unit : nullptr};
        map->Set_Map_OBJ_DATA(x, z, free ? TileUnitData{} : covered);
    });
}

// Whoever leaves a cell on which a building stands, too, doesn't free it.
void FieldAreaData::Set_Field_Base_Size_1(const CellArea& area, bool buildable)
{
    const auto map = FieldMapManager::Instance();
    forEachCell(area, [&](int x, int z) {
        map->Set_Map_ATT_BASE(x, z, buildable && map->Get_Map_OBJ_DATA(x, z).object_type == FIELD_NONE);
    });
}

void FieldAreaData::Set_Field_Build_Size_1(const CellArea& area, bool walkable)
{
    const auto map = FieldMapManager::Instance();
    forEachCell(area, [&](int x, int z) {
        const FIELD_UNIT_TYPE standing = map->Get_Map_OBJ_DATA(x, z).object_type;
        map->Set_Map_ATT_BUILD(x, z, walkable && (standing == FIELD_NONE || standing == FIELD_ROAD));
    });
}

void FieldAreaData::Set_Field_Base_Size(int size_type, int x, int z, bool buildable)
{
    Set_Field_Base_Size_1(areaOfSizeType(size_type, x, z), buildable);
}

void FieldAreaData::Set_Field_Build_Size(int size_type, int x, int z, bool walkable)
{
    Set_Field_Build_Size_1(areaOfSizeType(size_type, x, z), walkable);
}

} // namespace quillhaven
