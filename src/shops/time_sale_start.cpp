#include "shops/time_sale_start.h"

#include <algorithm>

namespace quillhaven
{

bool MayTimeSaleStart(int package, const s_TimeSaleTimeCheck& last, const std::vector<s_TimeSaleTimeCheck>& known,
                      Instant now)
{
    const auto isAhead = [now](Instant time) { return (time - now).wholeSeconds() > 0; };
    const bool isRunning = last._state == 1 && isAhead(last.timesale_endTime);
    if (isRunning || isAhead(last.timesale_realAgainTime))
        return false;
    const auto former = std::ranges::find(known, package, &s_TimeSaleTimeCheck::_index);
    if (former == known.end())
        return true;
    return isAhead(last.timesale_againTime) ? former->_isBuy == 0 : !isAhead(former->timesale_againTime);
}

} // namespace quillhaven
