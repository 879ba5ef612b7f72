// The cells on which a thing stands, while the player moves it.
// The feature itself is still to come.
#pragma once

#include "core/singletons.h"

namespace quillhaven
{

class FieldUnitGrid : public NamedManager<FieldUnitGrid>
{
public:
    static constexpr const char* objectName = "FieldUnitGrid";

    void RemoveUnitGrid() {}
};

} // namespace quillhaven
