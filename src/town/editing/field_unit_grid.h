// The squares on which the town's things stand, while the player edits it. The things themselves are out of the
// finger's way, and only shimmer through.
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

    void MakeUnitGrid(const CellArea&, const Object& thing);
    void MakeBushGrid(vec3 corner);
    void RemoveUnitGrid();
};

} // namespace quillhaven
