// When the player last took one of the small things that turn up in the town.
#include "engine/time_values.h"
#include "server/statuses.h"

namespace quillhaven
{

namespace
{

struct TouchPlay
{
    static constexpr auto part = "touchPlay";
    std::string taken; // "yyMMddHHmmss"
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(TouchPlay, taken)
};

Reply tellLastFind(const Request& request)
{
    const bool isTaken = request.data[2][0].AsInt() == 1;
    auto& last = request.player.part<TouchPlay>();
    if (isTaken)
        last.taken = toText(utcNow());
    return {.data = Json::array({last.taken})};
}

} // namespace

const Statuses touchPlayStatuses{{StatusKind::TouchPlay, tellLastFind}};

} // namespace quillhaven
