// For who asks the server what comes after a moment: a new day, other heroes. The first question leaves at once. But
// clocks never agree, and a server that has nothing new tells of the same moment again: it is asked after two seconds,
// and then ever more seldom, up to once a minute.
//
//     if (HasCome(sale.end) && nextSale.MayLeave(sale.end))
//         DBSend_GetSale();
#pragma once

#include <algorithm>
#include <utility>

#include "core/game.h"
#include "engine/time_values.h"
#include "engine/world.h"

namespace quillhaven
{

class NextQuestion
{
public:
    bool MayLeave(Instant after) // and so it does
    {
        if (std::exchange(moment, after) != after)
            pause = shortest;
        if (Time::clock < left + pause)
            return false;
        left = Time::clock;
        pause = std::min(2 * pause, longest);
        return true;
    }

private:
    static constexpr double shortest = 1, longest = 60; // seconds

    Instant moment; // that was last asked about
    double left = -shortest, pause = shortest;
};

} // namespace quillhaven
