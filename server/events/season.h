// How far players have come in the events of the calendar. What they have won and not taken when one is over is kept
// until they do.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "server/account.h"
#include "server/events/calendar.h"

namespace quillhaven
{

struct Season
{
    static constexpr auto part = "season";
    static constexpr EventType type = EventType::Season;

    int index = 0;
    std::string start, end;
    int points = 0; // by which players are ranked
    int paidSteps = 0;
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Season, index, start, end, points, paidSteps)
};

struct MiniGames
{
    static constexpr auto part = "miniGames";
    static constexpr EventType type = EventType::MiniGame;

    int index = 0;
    std::string start, end;
    int points = 0;
    int best = 0; // of a single play
    int paidSteps = 0;
    Json slots = Json::array(); // where tickets are made, as "eventinfo" lists them
    std::map<int, int> items;   // that help in a play
    int clovers = 0;            // that buy them
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(MiniGames, index, start, end, points, best, paidSteps, slots, items,
                                                clovers)
};

// The player's part of the one that is on, new when it has just begun; null while none of its type is on. One that has
// just ended still takes what was on its way.
Season* runningSeason(Account&, const Folder& tables);
MiniGames* runningMiniGames(Account&, const Folder& tables);

// The places where tickets are made, as "eventinfo" lists them.
Json firstTicketSlots(const Folder& tables);

enum TicketSlotEntry
{
    SlotNumber,
    SlotTurn, // the game doesn't read it: which of its recipes comes next
    SlotNeeds,
    SlotSeconds,
    SlotTickets,
    SlotEnd, // empty: it is idle
};

} // namespace quillhaven
