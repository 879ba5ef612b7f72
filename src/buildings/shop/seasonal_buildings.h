// Buildings that are only sold in their season.
#pragma once

#include <functional>
#include <vector>

#include "core/session.h"

namespace quillhaven
{

std::vector<int> OpenSeasonBuildings(); // on sale

struct SeasonalBuildings
{
    int seasonBuildOpenCount = int(OpenSeasonBuildings().size()); // at the last look
    std::function<void()> SeasonBuildChkCallback;                 // the open building shop hears when that changes
};

} // namespace quillhaven
