#include "server/modes.h"
#include "server/social/likes.h"

namespace quillhaven
{

namespace
{

// Answers whether it counts: once is enough, and who is gone hears of none.
Reply like(const Request& request)
{
    Account* liked = request.accounts.byGuid(request.data[1].AsInt());
    if (liked == &request.player)
        return refused();
    if (!liked || liked->isWithdrawn)
        return {.data = {0}};
    return {.data = {int(liked->part<Likes>().from.insert(request.player.guid).second)}};
}

} // namespace

const Modes likeModes{{"friendlike", like}};

} // namespace quillhaven
