// Tells how far players come, and where they stop.
#pragma once

#include <string_view>

namespace quillhaven
{

void SendAllAnalyticsCustomEvent(std::string_view event);

inline void ResetAllTrackEnventKey()
{} // events that are told once an account may be told again

} // namespace quillhaven
