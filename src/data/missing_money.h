// What it costs to have the rest of some money at once. The game shows it, and the server reckons with the same.
#pragma once

#include "engine/text.h"

namespace quillhaven
{

// At least one cash. Halves go to the even number, but those of the last fifty count as a whole.
inline int64_t CashForMissing(int64_t money, int64_t forOneCash)
{
    if (money < forOneCash)
        return 1;
    constexpr double upwards = 0.001;
    return engine::rounded(double(money) / double(forOneCash) + (money % 100 == 50 ? upwards : 0));
}

} // namespace quillhaven
