/*
 * Works out which cells a unit covers and marks them on the map as taken or free.
 */
#include "town/map/field_area_data.h"

#include "town/map/field_map_manager.h"

namespace quillhaven
{

// A quarter turn swaps the sides: 2 by 3 becomes 3 by 2 at 90, and is 2 by 3 again at 180.
CellArea FieldAreaData::Footprint(const FieldUnitData_DB& kind, int rotate, int x, int z)
{
    return rotate % 180 == 0 ? CellArea{x, z, kind.build_size_x, kind.build_size_z}
                             : CellArea{x, z, kind.build_size_z, kind.build_size_x};
}

// The area comes from the unit's present state, so free its cells before moving or turning it.
void FieldAreaData::Set_Field_Size(const FieldUnitPtr& unit, bool free)
{
    const auto map = FieldMapManager::Instance();
    const CellArea area = Footprint(*unit);
    for (int z = area.row; z <= area.lastRow(); ++z)
        for (int x = area.column; x <= area.lastColumn(); ++x)
            map->Set_Map_OBJ_DATA(x, z, free ? TileUnitData{} : TileUnitData{.object_type = unit->unit_type});
}

} // namespace quillhaven
