#include "server/modes.h"

namespace quillhaven
{

namespace
{

// From which level on there are subscriptions, when the day's rewards come, and the player's own: none.
Reply subscriptions(const Request&)
{
    return {.data = {0, nextMidnight(wholeTimeForm), Json::array(), Json::array()}};
}

} // namespace

const std::vector<Mode> shopModes{
    {"mpackinfo", subscriptions}, {"mygoodscnt", "[]"},        {"mybank", "[[], []]"}, {"adinfo", "[]"},
    {"dailyadinfo", "[]"},        {"seasonshophistory", "[]"},
};

} // namespace quillhaven
