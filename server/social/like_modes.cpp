#include "server/modes.h"
#include "server/social/likes.h"

namespace quillhaven
{

namespace
{

// Answers whether it counts: once is enough.
Reply like(const Request& request)
{
    Account* liked = request.accounts.byGuid(request.data[1].AsInt());
    if (liked == &request.player)
        return refused();
    if (!liked || liked->isWithdrawn)
        return ended;
    return {.data = {int(liked->part<Likes>().from.insert(request.player.guid).second)}};
}

} // namespace

const Modes likeModes{{"friendlike", like}};

} // namespace quillhaven
