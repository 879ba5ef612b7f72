// What ends with a player's session. A feature keeps what the game knows of its player in a part of its own:
//
//     struct Mailbox
//     {
//         int unread = 0;
//     };
//     ++My<Mailbox>().unread;
//
// Once the player leaves the game's world, all parts are as new: whoever comes next finds nothing of theirs. What must
// be stopped or put away then, or as the town on the screen makes room for another one, stands beside the feature, too:
//
//     const SessionEnds dealerEnds{{StopDealer}};
//     const TownEnds skipperEnds{{HideSkipper}};
//
// They come in no certain order. What goes on for the player wherever they are, as a count until the inn has others, is
// started with the session and ends with it:
//
//     WithSession().restart(My<Inn>().count, CountDown());
#pragma once

#include <utility>

#include "core/game.h"
#include "engine/listed.h"
#include "engine/object.h"

namespace quillhaven
{

struct SessionEnd
{
    void (*forget)();
};
using SessionEnds = Listed<SessionEnd>;

struct TownEnd
{
    void (*forget)();
};
using TownEnds = Listed<TownEnd>;

Component& WithSession();

void EndSession();
void EndTown();

long SessionNumber(); // another one for each session, and for each run of the game

// References hold for as long as the game runs.
template <class Part>
Part& My()
{
    static Part part;
    static long session = 0;
    if (std::exchange(session, SessionNumber()) != SessionNumber())
        part = Part();
    return part;
}

} // namespace quillhaven
