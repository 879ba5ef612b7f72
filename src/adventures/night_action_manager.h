// What happens in the town at night.
// The feature itself is still to come.
#pragma once

#include "core/singletons.h"

namespace quillhaven
{

class NightActionManager : public HVSingleton<NightActionManager>
{
public:
    void ClearNightActionList() {}
};

} // namespace quillhaven
