#include "server/timekeeper.h"

#include <algorithm>

#include "engine/answer.h"
#include "engine/json.h"
#include "engine/log.h"

namespace quillhaven
{

namespace
{

constexpr auto clockFile = "clock.json", timeForm = "yyyy-MM-dd HH:mm:ss";

void goOnFrom(Instant time)
{
    startUtcAt(time);
    note("The machine's clock has been changed. The game's goes on from " + toText(time, timeForm));
}

Instant timeIn(const Answer& known, const char* name)
{
    const std::string text = known[name].AsText();
    const auto time = parseInstant(text, timeForm);
    return time ? *time : readInstant(text); // as it was written before
}

// While the machine is off, its clock is all there is. One that has jumped was wrong then or is now: it tells nothing.
Duration offFor(const Answer& known, const MachineTime& machine)
{
    constexpr Duration jump = 30 * 24h;
    const Duration off = machine.clock - timeIn(known, "clock");
    return off > Duration() && off < jump ? off : Duration();
}

} // namespace

Timekeeper::Timekeeper(const std::filesystem::path& folder, const MachineTime& machine) : folder_(folder)
{
    const Answer known = parseAnswer(folder_.read(clockFile).value_or("{}"), clockFile);
    if (const Instant latest = timeIn(known, "latest"); machine.clock < latest)
    {
        const bool hasRun = known["start"].AsText() == machine.start;
        goOnFrom(hasRun ? std::max(latest, timeIn(known, "startedAt") + machine.running)
                        : latest + offFor(known, machine));
    }
}

void Timekeeper::look(const MachineTime& machine)
{
    constexpr Duration unseen = 1s, often = 1min;
    const bool isLater = machine.clock > utcNow() + unseen;
    if (isLater)
        goOnFrom(machine.clock);
    if (isLater || utcNow() >= remembered_ + often)
        remember(machine);
}

void Timekeeper::remember(const MachineTime& machine)
{
    remembered_ = utcNow();
    folder_.write(clockFile, writeJson({{"latest", toText(remembered_, timeForm)},
                                        {"clock", toText(machine.clock, timeForm)},
                                        {"start", machine.start},
                                        {"startedAt", toText(remembered_ - machine.running, timeForm)}}));
}

} // namespace quillhaven
