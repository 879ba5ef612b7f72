#include "server/events/calendar.h"

#include <algorithm>
#include <atomic>

#include "server/game_tables.h"

namespace quillhaven
{

namespace
{

std::atomic_bool eventsAreHeld = true;

const Json& calendar(const Folder& tables, const char* entry)
{
    return tableRows(tables, "server/calendar.json", entry);
}

Duration days(const Json& count)
{
    return count.get<int>() * 24h;
}

// Of those that all take as long
Span spanAt(const Folder& tables, Duration length, Instant now)
{
    const Instant first = readInstant(calendar(tables, "begins").get<std::string>());
    const int64_t number = (now - first).ticks / length.ticks;
    const Instant start = first + Duration(number * length.ticks);
    return {int(number), start, start + length};
}

Span roundAt(const Folder& tables, Instant now)
{
    Duration length;
    for (const Json& part : calendar(tables, "round"))
        length += days(part.at("days"));
    return spanAt(tables, length, now);
}

int turnOf(const Json& part, int round)
{
    const Json& turns = part.at("turns");
    return turns[size_t(round) % turns.size()];
}

} // namespace

int seasonOfYear(const Folder& tables, Instant now)
{
    return calendar(tables, "seasonOfMonth").at(size_t(toDateTime(now).month) - 1);
}

RunningEvent eventAt(const Folder& tables, Instant now)
{
    const Span round = roundAt(tables, now);
    RunningEvent event{.end = round.start};
    for (const Json& part : calendar(tables, "round"))
    {
        const EventType type = part.at("type");
        const int index = type == EventType::Season ? seasonOfYear(tables, event.end) : turnOf(part, round.number);
        event = {type, index, event.end, event.end + days(part.at("days"))};
        if (now < event.end)
            break;
    }
    return event;
}

void holdEvents(bool on)
{
    eventsAreHeld = on;
}

bool areEventsHeld()
{
    return eventsAreHeld;
}

std::vector<RunningEvent> comingEvents(const Folder& tables, Instant from)
{
    constexpr int rounds = 2; // after these they come in turn again
    std::vector<RunningEvent> events;
    const Span round = roundAt(tables, from);
    const Instant latest = from + Duration(rounds * (round.end - round.start).ticks);
    for (RunningEvent event = eventAt(tables, from); event.start < latest; event = eventAt(tables, event.end))
    {
        const auto isSame = [&](const RunningEvent& other) {
            return other.type == event.type && other.index == event.index;
        };
        if (event.type != EventType::Always && std::ranges::none_of(events, isSame))
            events.push_back(event);
    }
    return events;
}

Instant nextStart(const Folder& tables, EventType type, int index, Instant from)
{
    const Instant latest = from + 366 * 24h;
    for (RunningEvent event = eventAt(tables, from); event.start < latest; event = eventAt(tables, event.end))
        if (event.type == type && event.index == index && event.start >= from)
            return event.start;
    return {};
}

OperationEvent operationEventAt(const Folder& tables, Instant now)
{
    const Json& event = calendar(tables, "operation");
    const Duration every = days(event.at("everyDays")), before = days(event.at("afterDays"));
    const Duration length = days(event.at("days"));
    Span turn = spanAt(tables, every, now);
    if (now >= turn.start + before + length)
        turn = spanAt(tables, every, turn.end);
    const Instant start = turn.start + before;
    return {start, start + length, event.at("material")};
}

Span passSeasonAt(const Folder& tables, Instant now)
{
    return spanAt(tables, days(calendar(tables, "passDays")), now);
}

Span timeAttackAt(const Folder& tables, Instant now)
{
    const Duration ahead = days(calendar(tables, "timeAttackDaysAhead"));
    const Span season = spanAt(tables, days(calendar(tables, "timeAttackDays")), now + ahead);
    return {season.number, season.start - ahead, season.end - ahead};
}

SeasonStep stepOf(const Folder& tables, int season, int grade)
{
    const auto at = [step = size_t(grade) - 1](const Json& list) {
        return step < list.size() ? list[step].get<int>() : 0;
    };
    for (const Json& row : tableRows(tables, "SeasonEvent.json"))
        if (row.at(0) == season)
            return {.find = at(row.at(6)), .product = at(row.at(8)), .building = at(row.at(7))};
    return {};
}

} // namespace quillhaven
