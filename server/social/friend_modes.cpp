#include "server/modes.h"

namespace quillhaven
{

namespace
{

// Counts and three lists; then, for gifts and for thanks, how many were sent today and when the next day begins.
Reply friends(const Request&)
{
    constexpr int mostFriends = 30;
    const auto none = Json::array();
    return {.data = {mostFriends, 0, none, none, none, 0, nextMidnight(), 0, nextMidnight(), 0}};
}

} // namespace

const Modes friendModes{{"friends", friends}};

} // namespace quillhaven
