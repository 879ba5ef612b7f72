#include "shops/time_left.h"

#include <algorithm>

#include "core/game_time_manager.h"
#include "engine/text.h"
#include "ui/localization_manager.h"

namespace quillhaven
{

std::string DaysLeftText(Instant end)
{
    constexpr int daysUnit = 33;
    const Duration left = end - GameTimeManager::Instance()->g_ServerTime;
    return toText(std::max(left.days(), 0)) + Text(daysUnit);
}

} // namespace quillhaven
