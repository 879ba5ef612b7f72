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
    int Is_Active_ReduceTime_Build(int /*seconds*/) const { return 0; } // of a construction. Still to come

    // What research adds to the products of a group of buildings, see FieldUnitData_DB::group. Still to come.
    bool Is_Active_DoubleProduct(int /*group*/, int /*unit*/, int /*hero*/) { return false; }
    int Is_Active_ReduceTime_Pro(int /*group*/, int /*time*/, int /*unit*/, int /*hero*/) { return 0; } // seconds
    int Is_Active_ExpAdd(int /*group*/, int /*unit*/, int /*hero*/, int /*exp*/) { return 0; }
    int Is_Active_ReduceCost(int /*group*/, int /*cost*/) { return 0; }
};

} // namespace quillhaven
