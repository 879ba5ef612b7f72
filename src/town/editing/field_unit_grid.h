// The squares on which the town's things stand, while the player lays roads and the things themselves are out of the
// finger's way.
#pragma once

#include "core/singletons.h"
#include "engine/field/cells.h"
#include "engine/object.h"

namespace quillhaven
{

class FieldUnitGrid : public NamedManager<FieldUnitGrid>
{
public:
    static constexpr const char* objectName = "FieldUnitGrid";

    void MakeUnitGrid(const CellArea&);
    void MakeBushGrid(vec3 corner);
    void RemoveUnitGrid();
};

} // namespace quillhaven
