// What is on, and when. All of it is counted from one day, as the table "server/calendar" says, so there is nothing to
// keep. A round of 28 days brings the season's festival and then six mini-games, each time the next ones in turn. Each
// fortnight has a quiet day.
#pragma once

#include <vector>

#include "core/game.h"
#include "engine/files.h"
#include "engine/time_values.h"
#include "events/season/season_events.h"

namespace quillhaven
{

struct RunningEvent
{
    EventType type = EventType::Always; // which is none: a day between two of them
    int index = 0;                      // of the season or the mini-game
    Instant start, end;
};

int seasonOfYear(const Folder& tables, Instant); // 1: spring. Its festival has the same number, and its notice, too
RunningEvent eventAt(const Folder& tables, Instant);
std::vector<RunningEvent> comingEvents(const Folder& tables, Instant from); // each once, the one that is on first

inline constexpr std::chrono::seconds seasonExpedition = 90min; // that heroes are away for a season's finds

void holdEvents(bool); // for tests: or players never hear of a season or a mini-game
bool areEventsHeld();

// When that one begins next, `from` or later. Not set when it isn't in the calendar.
Instant nextStart(const Folder& tables, EventType, int index, Instant from);

// Every second weekend, around a quiet day.
struct OperationEvent
{
    Instant start, end;
    int material = 0; // that it is about
};
OperationEvent operationEventAt(const Folder& tables, Instant); // or the next one

// Of those that follow one another all the time
struct Span
{
    int number = 0;
    Instant start, end;
};
Span passSeasonAt(const Folder& tables, Instant);
Span timeAttackAt(const Folder& tables, Instant); // begins between two of the pass: not everything is new at once

// What a season is about while its guest is of this grade. Zeros: there is no such season or grade.
struct SeasonStep
{
    int find = 0;                  // what heroes bring home
    int product = 0, building = 0; // what is made of it, and where
};
SeasonStep stepOf(const Folder& tables, int season, int grade);

} // namespace quillhaven
