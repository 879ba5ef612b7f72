// What this machine knows of the time. Its clock is set by people and programs; what has passed tells another one,
// which nobody sets.
#pragma once

#include <optional>

#include "engine/time_values.h"

namespace engine
{

struct MachineTime
{
    Instant clock;
    Duration running;  // since its start, also while it slept
    std::string start; // which was that: another text after each

    static MachineTime now();
};

// How much later the machine's clock is than utcNow: somebody has set it. None while utcNow stands still.
std::optional<Duration> machineAhead();

} // namespace engine
