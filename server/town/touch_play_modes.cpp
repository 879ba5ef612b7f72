// When the player last took one of the small things that turn up in the town.
#include "engine/time_values.h"
#include "server/modes.h"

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

Reply checkStatus(const Request& request)
{
    constexpr int everything = 0, touchPlay = 2; // other kinds have nothing to tell yet
    const int64_t kind = request.data[1].AsInt();
    auto& last = request.player.part<TouchPlay>();
    if (kind == touchPlay)
        last.taken = toText(utcNow());
    if ((kind != everything && kind != touchPlay) || last.taken.empty())
        return {};
    return {.data = Json::array({{touchPlay, {last.taken}}})};
}

} // namespace

const Modes touchPlayModes{{"checkstatus", checkStatus}};

} // namespace quillhaven
