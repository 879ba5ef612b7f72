// The cells that the town shows while something is placed.
// The feature itself is still to come.
#pragma once

#include "core/singletons.h"

namespace quillhaven
{

class FieldBuildGrid : public NamedManager<FieldBuildGrid>
{
public:
    static constexpr const char* objectName = "FieldBuildGrid";

    void HideGrid() {}
};

} // namespace quillhaven
