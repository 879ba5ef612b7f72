// What a new day, week or month brings comes as it begins, also to those who are playing. Whatever asks the server for
// something of the day lists itself beside its requests:
//
//     const NewDays newBank{{DBSend_PiggyBankData}};
//
// All of them are asked when the day changes or, if the player is in a friend's town then, when they come home. The
// player goes on meanwhile, maybe in the middle of a game, so none of them locks the screen (`netLock`). The gifts and
// the news of the day greet the player when the town loads next.
#pragma once

#include "engine/listed.h"
#include "engine/time_values.h"
#include "net/pending_answer.h"

namespace quillhaven
{

struct NewDay
{
    PendingAnswer (*ask)();
};
using NewDays = Listed<NewDay>;

Instant MidnightBefore(Instant); // as the server's days begin
void WatchForNewDay();           // for the rest of the session, from when the game begins to ask what there is

} // namespace quillhaven
