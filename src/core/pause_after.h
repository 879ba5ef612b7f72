// For who asks the server what comes after a moment. Clocks never agree, and a server that has nothing new tells of the
// same moment again: the later it is, the more seldom it is asked.
#pragma once

#include <algorithm>

#include "core/game_time_manager.h"

namespace quillhaven
{

inline double PauseAfter(Instant moment) // seconds
{
    constexpr double toBeSure = 2, longest = 60;
    return std::clamp((GameTimeManager::Instance()->g_ServerTime - moment).totalSeconds(), toBeSure, longest);
}

} // namespace quillhaven
