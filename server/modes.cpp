#include "server/modes.h"

#include <mutex>

#include "engine/report.h"

namespace quillhaven
{

namespace
{

constexpr int64_t unknownMode = 404;
constexpr int64_t failedMode = 500;

Reply ask(const Mode& mode, const Request& request)
{
    Reply reply{.retcd = failedMode};
    guarded("Server mode " + std::string(mode.name), [&] { reply = mode.reply(request); });
    return reply;
}

Reply ask(std::string_view name, const Request& request)
{
    for (const auto* modes : {&clockModes})
        for (const Mode& mode : *modes)
            if (mode.name == name)
                return ask(mode, request);
    report("Server: no such mode: \"", name, '"');
    return {.retcd = unknownMode};
}

} // namespace

std::string answer(const Request& request)
{
    // One at a time, so that modes can share what they know.
    static std::mutex turn;
    std::lock_guard lock(turn);

    const std::string mode = request["mode"].AsText();
    Reply reply = ask(mode, request);
    Json pong = Json::array(); // the game's own numbers, by which it finds who asked
    for (const Answer& number : request["ping"])
        pong.push_back(number.AsInt());
    return toMessagePack({{"mode", mode}, {"pong", pong}, {"retcd", reply.retcd}, {"data", std::move(reply.data)}});
}

} // namespace quillhaven
