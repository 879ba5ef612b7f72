#include "social/guest_book/time_ago.h"

#include "core/game_time_manager.h"
#include "ui/localization_manager.h"

namespace quillhaven
{

std::string TimeAgo(Instant moment)
{
    constexpr int justNow = 1767, minutesAgo = 1768, hoursAgo = 1769, daysAgo = 1770;
    const Duration time = GameTimeManager::Instance()->g_ServerTime - moment;
    if (time.days() >= 1)
        return Text(daysAgo, time.days());
    if (time.hours() >= 1)
        return Text(hoursAgo, time.hours());
    return time.minutes() >= 1 ? Text(minutesAgo, time.minutes()) : Text(justNow);
}

} // namespace quillhaven
