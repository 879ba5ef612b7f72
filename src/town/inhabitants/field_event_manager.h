// The missions of the first three days.
// The feature itself is still to come.
#pragma once

#include "core/singletons.h"
#include "town/map/field_unit.h"

namespace quillhaven
{

class FieldEventManager : public NamedManager<FieldEventManager>
{
public:
    static constexpr const char* objectName = "FieldEventManager";

    std::shared_ptr<FieldUnit> threeDayEventData; // the tree in the town, once it is planted
    Duration span;                                // left until it gives again

    void ThreeDayMissionInit() {}
};

} // namespace quillhaven
