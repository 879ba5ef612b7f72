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
};

} // namespace quillhaven
