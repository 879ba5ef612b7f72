// What buildings do for the whole town.
// The feature itself is still to come.
#pragma once

#include "core/singletons.h"

namespace quillhaven
{

class TownBuffManager : public NamedManager<TownBuffManager>
{
public:
    static constexpr const char* objectName = "TownBuffManager";

    void UpdateBuffLabWork() {}
    int Is_Active_ReduceTime_Build(int /*seconds*/) const { return 0; } // of a construction
};

} // namespace quillhaven
