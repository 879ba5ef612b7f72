// Small things that turn up in the town and want to be touched.
// The feature itself is still to come.
#pragma once

#include "core/singletons.h"
#include "engine/time_values.h"

namespace quillhaven
{

class TouchPlayManager : public NamedManager<TouchPlayManager>
{
public:
    static constexpr const char* objectName = "TouchPlayManager";

    struct
    {
        Instant Complete_DateTime;
    } cur_TouchPlayWork;

    void Init_TouchPlay() {}
    void StartTouchPlayWork(bool) {}
    void ComputePassTime() {}
    void ResetAllTouchPlay() {}
};

} // namespace quillhaven
