// The missions of the first three days.
// The feature itself is still to come.
#pragma once

#include "core/singletons.h"

namespace quillhaven
{

class FieldEventManager : public NamedManager<FieldEventManager>
{
public:
    static constexpr const char* objectName = "FieldEventManager";

    void ThreeDayMissionInit() {}
};

} // namespace quillhaven
