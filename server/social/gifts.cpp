/*
 * Sends, lists and opens gifts between friends. A gift to another player goes straight into their
 * `waiting`, while one to a neighbour becomes a debt in `owed`, which letNeighboursSend turns into
 * a waiting gift on a later day. That happens only when the player lists their gifts, so opening
 * relies on a list asked for before.
 */
#include "server/social/gifts.h"

#include "server/days.h"
#include "server/modes.h"
#include "server/neighbours.h"
#include "server/rewards.h"
#include "server/social/friends.h"

namespace quillhaven
{

// Clears `sent` first if a new day has begun, so the count is today's: after 3 gifts, 7 are left.
int Gifts::left()
{
    constexpr int most = 10;
    if (beginsAnew(day, int(sent.size()) >= most))
        sent.clear();
    return most - int(sent.size());
}

bool Gifts::mayGet(int64_t friendOne)
{
    if (beginsAnew(day, sent.contains(friendOne)))
        sent.clear();
    return !sent.contains(friendOne);
}

namespace
{

Reply sendGift(const Request& request)
{
    constexpr int points = 1;
    const int64_t to = request.data[1].AsInt();
    Account* receiver = request.accounts.byGuid(to);
    Gifts& gifts = request.player.part<Gifts>();
    if (receiver && receiver->isWithdrawn)
        return ended;
    if (!receiver || !friendsOf(request.player).contains(to) || gifts.left() < 1 || !gifts.mayGet(to))
        return refused();
    gifts.sent.insert(to);
    credit(request.player, e_RewardType::SocialPoint, 0, points);
    // The debt carries the day of the gift, which keeps it from being returned on that same day.
    if (findNeighbour(to, request.tables))
        gifts.owed[to] = gifts.day;
    else
        receiver->part<Gifts>().waiting.push_back(request.player.guid);
    return {.data = {0, points}};
}

// Once a day: those who owe one, and now and then another friend.
void letNeighboursSend(const Request& request)
{
    Account& player = request.player;
    Gifts& gifts = player.part<Gifts>();
    const std::string today = nextMidnight();
    if (gifts.received == today)
        return;
    // emplace leaves an existing debt as it is, so a gift sent today is not returned early. A new
    // entry carries the earlier day from `received` and therefore goes out in the next loop.
    for (const int64_t one : friendsOf(player))
        if (findNeighbour(one, request.tables) && chanceOf(one - player.guid, readInstant(today)) % 6 == 0)
            gifts.owed.emplace(one, gifts.received);
    for (const auto& [one, got] : gifts.owed)
        if (got != today)
            gifts.waiting.push_back(one);
    std::erase_if(gifts.owed, [&](const auto& debt) { return debt.second != today; });
    gifts.received = today;
}

Reply listGifts(const Request& request)
{
    letNeighboursSend(request);
    Json rows = Json::array();
    for (const int64_t from : request.player.part<Gifts>().waiting)
        if (const Account* giver = request.accounts.byGuid(from))
            rows.push_back({from, nameFor(request.player, *giver, request.tables), "0"});
    return {.data = std::move(rows)};
}

// Neighbours give what they are proudest of.
Reply openGift(const Request& request)
{
    const int64_t from = request.data[1].AsInt();
    // Taken out before anything is credited, so each waiting gift pays once; several from one
    // friend are opened one by one.
    if (!takeOne(request.player.part<Gifts>().waiting, from))
        return refused();
    const Neighbour* neighbour = findNeighbour(from, request.tables);
    const Json gift = neighbour && !neighbour->wares.empty() ? Json{e_RewardType::Mater, neighbour->wares.front(), 2}
                                                             : Json{e_RewardType::Gold, 0, 30};
    credit(request.player, gift);
    return {.data = gift};
}

} // namespace

const Modes giftModes{{"spgift", sendGift}, {"spgiftlist", listGifts}, {"spgiftget", openGift}};

} // namespace quillhaven
