// The piece of fog that the player looks at to open it.
// The feature itself is still to come.
#pragma once

#include "core/singletons.h"

namespace quillhaven
{

class FieldFogManager : public NamedManager<FieldFogManager>
{
public:
    static constexpr const char* objectName = "FieldFogManager";

    void ClearFogBox() {}
};

} // namespace quillhaven
