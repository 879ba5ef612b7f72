// Writes into the map which cells a thing covers: nothing else can be built there, and only roads can be walked.
#pragma once

#include "engine/field/cells.h"
#include "town/units/field_unit.h"

namespace quillhaven
{

template <class Visit>
void forEachCell(const CellArea& area, Visit visit)
{
    for (int z = area.row; z <= area.lastRow(); ++z)
        for (int x = area.column; x <= area.lastColumn(); ++x)
            visit(x, z);
}

class FieldAreaData
{
public:
    // The cells of a unit of that size as it is turned; none for an angle that is no quarter turn.
    static CellArea Footprint(const FieldUnitData_DB&, int rotate, int x, int z);
    static CellArea Footprint(const FieldUnit& unit)
    {
        return Footprint(unit._unit_DB(), unit.rotate_y, unit.pos_x, unit.pos_z);
    }

    static void Set_Field_Size(const FieldUnitPtr&, bool free); // with what the map knows of the unit

    // For things that are no units. The types are those of the map's nature.
    static void Set_Field_Base_Size_1(const CellArea&, bool buildable);
    static void Set_Field_Build_Size_1(const CellArea&, bool walkable);
    static void Set_Field_Base_Size(int size_type, int x, int z, bool buildable);
    static void Set_Field_Build_Size(int size_type, int x, int z, bool walkable);
};

} // namespace quillhaven
