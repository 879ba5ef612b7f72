#include "server/timekeeper.h"

#include <algorithm>

#include "engine/json.h"
#include "engine/log.h"

namespace quillhaven
{

static constexpr auto clockFile = "clock.json";

Timekeeper::Timekeeper(const std::filesystem::path& folder) : folder_(folder)
{
    const Json known = parseJson(folder_.read(clockFile).value_or("{}"), clockFile).value_or(Json::object());
    latest_ = readInstant(known.value("latest", ""));
    ahead_ = std::chrono::seconds(known.value("ahead", int64_t()));
    startUtcAt(utcNow() + ahead_);
    look();
}

void Timekeeper::look()
{
    constexpr Duration unseen = 1s, often = 1min;
    const Instant now = utcNow(), machine = now - ahead_;
    if (ahead_ > Duration() && machine >= latest_)
        goOnFrom(machine);
    else if (now + unseen < latest_)
        goOnFrom(latest_);
    latest_ = std::max(latest_, utcNow());
    if (latest_ >= remembered_ + often)
        remember();
}

void Timekeeper::goOnFrom(Instant time)
{
    ahead_ += time - utcNow();
    startUtcAt(time);
    remembered_ = {};
    note("The machine's clock has been changed. The game's goes on from " + toText(time, "yyyy-MM-dd HH:mm:ss"));
}

void Timekeeper::remember()
{
    remembered_ = latest_;
    folder_.write(clockFile, writeJson({{"latest", toText(latest_)}, {"ahead", ahead_.wholeSeconds()}}));
}

} // namespace quillhaven
