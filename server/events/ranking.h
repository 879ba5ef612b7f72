// Who has done most for an event: players, and neighbours, who take part each at their own pace.
//
//     const int place = placeInRanking(request, Ranking::Rivals, event, points);
#pragma once

#include "server/events/calendar.h"
#include "server/modes.h"

namespace quillhaven
{

struct Neighbour;

enum class Ranking // as the game asks for them
{
    Rivals, // the player and some neighbours, others at each event: a place among them is paid
    World,  // everybody. The first ten are paid once more, see globalranking.json
    Friends,
    Guild,
};

// Of the player who asks and has so many points, now or when the event ended. 0: nobody has a place without points.
// What somebody had at the end is remembered for the others, who may ask later.
int placeInRanking(const Request&, Ranking, const RunningEvent&, int64_t points);

int64_t pointsOfNeighbour(const Folder& tables, const Neighbour&, const RunningEvent&, Instant);

} // namespace quillhaven
