/*
 * Answers requests about people: lists of friends, followers and helpers, search by name, adding,
 * deleting, and the card of one person. The table at the end leads each request to its handler,
 * which changes the accounts' parts in place and replies with rows whose fields are told apart by
 * position alone. A bond between two players is stored on both sides, in `added` of one and
 * `followers` of the other, so both must change together. For neighbours no such followers are
 * kept: whether they follow a player is worked out from the days since that player arrived.
 */
#include "server/social/friends.h"

#include "engine/text.h"
#include "server/guild/hall.h"
#include "server/neighbours.h"
#include "server/prices.h"
#include "server/quests/deeds.h"
#include "server/shops/orders.h"
#include "server/social/care.h"
#include "server/social/gifts.h"
#include "server/social/guest_book.h"
#include "server/social/likes.h"
#include "server/social/profiles.h"
#include "server/social/written.h"

namespace quillhaven
{

const std::set<int64_t>& friendsOf(Account& player)
{
    return player.part<Friends>().added;
}

// Clears one side only. A guid left behind in viaNetwork would mark somebody as a network friend
// who is no longer in `added`.
void forgetPerson(Friends& friends, int64_t gone)
{
    for (std::set<int64_t>* people : {&friends.added, &friends.followers, &friends.viaNetwork})
        people->erase(gone);
}

void enterTown(const Request& request, Account& host)
{
    const bool isHome = &host == &request.player;
    request.player.part<Care>().host = isHome ? 0 : host.guid;
    // Visits to neighbours are not counted, because acquaintancesOf works theirs out from the
    // days.
    if (!isHome && !findNeighbour(host.guid, request.tables))
        ++host.part<Friends>().visits;
}

// friendRow and describePerson take these fields by index, so their order must stay.
Json personRow(const Request& request, Account& who)
{
    const std::string photo = findNeighbour(who.guid, request.tables) ? "0" : photoNameOf(who);
    return {who.guid, who.level, nameFor(request.player, who, request.tables), who.profilePicture, photo};
}

namespace
{

constexpr size_t mostFriends = 30;
constexpr auto socialNetwork = "0"; // among the platforms of an account
constexpr int64_t quillasNumber = 100;

int daysSinceArrival(const Account& player)
{
    return std::max((utcNow() - readInstant(player.created, wholeTimeForm)).days(), 0);
}

// Within two weeks all neighbours have heard of the new town.
bool hasHeardOf(const Account& player, const Neighbour& who)
{
    // The remainder is at most 13 and is drawn from the two ids, not from today's date: if it is
    // 5, this neighbour follows from day 5 on.
    constexpr int latest = 14;
    return daysSinceArrival(player) >= int(chanceOf(who.guid - player.guid, {}) % latest);
}

bool hasAdded(const Request& request, int64_t who)
{
    const Neighbour* neighbour = findNeighbour(who, request.tables);
    return neighbour ? hasHeardOf(request.player, *neighbour) : request.player.part<Friends>().followers.contains(who);
}

// Neighbours are at home every day.
std::string lastSeen(const Account& who)
{
    return who.lastAccess.empty() ? toText(utcNow()) : who.lastAccess.substr(2);
}

// Withdrawn accounts count as absent here. addFriend looks accounts up itself, because it answers
// differently for unknown and withdrawn people.
Account* findPerson(const Request& request, int64_t guid)
{
    Account* who = request.accounts.byGuid(guid);
    return who && !who->isWithdrawn ? who : nullptr;
}

Json peopleRows(const Request& request, const auto& guids)
{
    Json rows = Json::array();
    for (const int64_t guid : guids)
        if (Account* who = findPerson(request, guid))
            rows.push_back(personRow(request, *who));
    return rows;
}

// --- The lists

Json friendRow(const Request& request, Account& who)
{
    const CareVisit& visit = lookAfter(request, who);
    const Trouble care = visit.byDay(), night = visit.atNight();
    const bool viaNetwork = request.player.part<Friends>().viaNetwork.contains(who.guid);
    const Json person = personRow(request, who);
    return {person[0],
            person[1],
            person[2],
            person[3],
            int(hasAdded(request, who.guid)),
            lastSeen(who),
            care.kind,
            care.state,
            night.kind,
            night.state,
            viaNetwork ? who.platforms.at(socialNetwork) : "0",
            person[4],
            int(viaNetwork),
            int(!request.player.part<Gifts>().mayGet(who.guid))};
}

// The boards where they lack something, with the time of each call.
Json callsForHelp(Account& who)
{
    Json calls = Json::array();
    const auto add = [&](int board, const BoardOrder& order) {
        for (const OrderedGoods& goods : order.goods)
            if (goods.isHelpWanted && !goods.isDelivered)
                calls.push_back({board, goods.helpTime});
    };
    const auto& orders = who.part<Orders>();
    for (const auto& [board, order] : orders.elephants)
        add(board, order);
    // The whale's order is kept apart from the map of boards, so it goes in under a board number
    // of its own.
    add(whaleBoard, orders.whale);
    return calls;
}

// Quilla, and each day four others.
std::vector<int64_t> recommendedTo(const Request& request)
{
    constexpr size_t others = 4;
    const auto& known = friendsOf(request.player);
    std::vector<int64_t> strangers;
    for (const Neighbour& who : neighbours(request.tables))
        if (!known.contains(who.guid) && who.guid != quillasNumber)
            strangers.push_back(who.guid);
    // With 12 strangers there are 3 groups of four: on day 4 after arrival 4 % 3 = 1, so the list
    // starts at index 4 and shows the fifth to the eighth. The minimum of 1 keeps the remainder
    // below defined when fewer than four are left.
    const size_t days = std::max<size_t>(strangers.size() / others, 1);
    const size_t first = size_t(daysSinceArrival(request.player)) % days * others;
    std::rotate(strangers.begin(), strangers.begin() + std::ptrdiff_t(std::min(first, strangers.size())),
                strangers.end());
    // Without std::min, resize would fill up a short list with zeros as ids.
    strangers.resize(std::min(strangers.size(), others));
    if (!known.contains(quillasNumber))
        strangers.insert(strangers.begin(), quillasNumber);
    return strangers;
}

Reply listFriends(const Request& request)
{
    const int giftsLeft = request.player.part<Gifts>().left(), videosLeft = request.player.part<Care>().videosLeft();
    Json rows = Json::array(), calls = Json::array();
    // Goes through a copy, because forgetPerson erases from the very set that friendsOf refers to.
    for (const int64_t guid : std::set(friendsOf(request.player)))
    {
        Account* who = findPerson(request, guid);
        if (!who)
        {
            forgetPerson(request.player.part<Friends>(), guid);
            continue;
        }
        rows.push_back(friendRow(request, *who));
        // Has to come before callsForHelp reads the boards, so that a call made now is already in
        // this reply.
        letNeighbourAsk(request, *who);
        if (Json theirs = callsForHelp(*who); !theirs.empty())
            calls.push_back({guid, 0, 0, 0, std::move(theirs)});
    }
    const size_t count = rows.size();
    return {.data = {mostFriends, count, std::move(rows), peopleRows(request, recommendedTo(request)), std::move(calls),
                     giftsLeft, nextMidnight(), videosLeft, nextMidnight(), Care::videosLevel}};
}

// Works on a copy, since the neighbours are put in for this reply only and must not end up among
// the stored followers. Those whom the player has added are dropped, which leaves the people to
// add back.
Reply listFollowers(const Request& request)
{
    std::set<int64_t> followers = request.player.part<Friends>().followers;
    for (const Neighbour& who : neighbours(request.tables))
        if (hasHeardOf(request.player, who))
            followers.insert(who.guid);
    for (const int64_t known : friendsOf(request.player))
        followers.erase(known);
    return {.data = peopleRows(request, followers)};
}

Reply listHelpers(const Request& request)
{
    return {.data = peopleRows(request, request.player.part<Care>().helpers)};
}

Reply findByName(const Request& request)
{
    constexpr size_t onPage = 10;
    const std::string wanted = withoutCapitals(request.data[1].AsText());
    const auto first = size_t(std::max<int64_t>(request.data[2].AsInt(), 0));
    Json page = Json::array();
    size_t found = 0;
    request.accounts.forEach([&](Account& who) {
        const std::string name = withoutCapitals(nameFor(request.player, who, request.tables));
        const bool isMeant = &who != &request.player && !who.isWithdrawn && name.find(wanted) != std::string::npos;
        // `found` goes up for each match, also beyond the page, and so tells whether more follow.
        // With 23 matches and a start of 10, the page holds the 11th to the 20th and the reply
        // names 20 as the next start; asked from 20, it names 0, the end.
        if (isMeant && found++ >= first && page.size() < onPage)
            page.push_back(personRow(request, who));
    });
    return {.data = {found > first + onPage ? first + onPage : 0, std::move(page)}};
}

// --- Changes

bool befriend(const Request& request, Account& who)
{
    auto& added = request.player.part<Friends>().added;
    // A full list still lets somebody pass who is in it already; they count as added, without a
    // second deed.
    if (added.size() >= mostFriends && !added.contains(who.guid))
        return false;
    if (!added.insert(who.guid).second)
        return true;
    countDeed(request.player, request.tables, {eMissionKind::ADD_FRIEND});
    if (!findNeighbour(who.guid, request.tables))
        who.part<Friends>().followers.insert(request.player.guid);
    return true;
}

Reply addFriend(const Request& request)
{
    constexpr int64_t tooMany = 1205;
    Account* who = request.accounts.byGuid(request.data[1].AsInt());
    if (!who || who == &request.player)
        return refused();
    if (who->isWithdrawn)
        return ended;
    if (!befriend(request, *who))
        return {.retcd = tooMany};
    const Trouble care = lookAfter(request, *who).byDay();
    return {.data = {0, who->guid, care.state == Trouble::Waits ? care.kind : 0}};
}

Reply deleteFriend(const Request& request)
{
    const int64_t guid = request.data[1].AsInt();
    auto& friends = request.player.part<Friends>();
    friends.viaNetwork.erase(guid);
    // What erase returns tells whether they were a friend at all. If not, the other side is left
    // alone, and the reply is the same.
    if (friends.added.erase(guid) && !findNeighbour(guid, request.tables))
        if (Account* who = request.accounts.byGuid(guid))
            who->part<Friends>().followers.erase(request.player.guid);
    return {};
}

// Who knows each other there is friends here, too.
Reply addFromNetwork(const Request& request)
{
    Json rows = Json::array();
    for (const Answer& id : request.data[1])
    {
        Account* who = request.accounts.byPlatform(socialNetwork, id.AsText());
        // befriend stands last because it changes both accounts. Once the list is full it fails
        // for newcomers, who are then missing from the reply, while friends added by hand earlier
        // pass and are marked as network friends below.
        if (!who || who == &request.player || who->isWithdrawn || !befriend(request, *who))
            continue;
        request.player.part<Friends>().viaNetwork.insert(who->guid);
        rows.push_back({who->guid, who->level, id.AsText()});
    }
    return {.data = std::move(rows)};
}

// --- A player's card

struct Acquaintances
{
    int friends, followers, visits;
};

// All neighbours know one another, and whoever has heard of a player has been there.
Acquaintances acquaintancesOf(const Request& request, Account& who)
{
    const auto& all = neighbours(request.tables);
    // With 20 neighbours, each has 19 friends and 19 followers, and as many visits as days since
    // their own account was created.
    if (findNeighbour(who.guid, request.tables))
        return {int(all.size()) - 1, int(all.size()) - 1, daysSinceArrival(who)};
    const Friends& friends = who.part<Friends>();
    // These neighbours count both as followers and as visitors: 3 players following, 5 visits and
    // 8 such neighbours make 11 followers and 13 visits.
    const int heard = int(std::ranges::count_if(all, [&](const Neighbour& one) { return hasHeardOf(who, one); }));
    return {int(friends.added.size()), int(friends.followers.size()) + heard, friends.visits + heard};
}

Reply describePerson(const Request& request)
{
    constexpr int unused = 0;
    Account* who = findPerson(request, request.data[1].AsInt());
    // Unknown and withdrawn people get an empty reply, not a refusal.
    if (!who)
        return {};
    const Json person = personRow(request, *who);
    const auto [friends, followers, visits] = acquaintancesOf(request, *who);
    const Neighbour* neighbour = findNeighbour(who->guid, request.tables);
    const std::string intro = neighbour ? neighbour->greeting.in(request.player.language) : who->part<Profile>().intro;
    const auto& likes = who->part<Likes>().from;
    const GuildOnCard guild = guildOf(request, *who);
    const bool isSelf = who == &request.player; // what others own is their own business
    const auto blocked = neighbour ? std::set<int64_t>() : who->part<GuestBook>().banned;
    const Json card{who->guid,
                    who->level,
                    who->exp,
                    isSelf ? who->gold : 0,
                    isSelf ? who->cash : 0,
                    isSelf ? who->socialPoint : 0,
                    lastSeen(*who),
                    person[2],
                    person[4],
                    guild.name,
                    std::to_string(guild.mark),
                    friends,
                    followers,
                    visits,
                    unused,
                    intro,
                    guild.number,
                    nicknamePrice,
                    {likes.size(), int(likes.contains(request.player.guid))},
                    blocked};
    // Json::array makes a list of one, where plain braces around a single Json might just copy it.
    return {.data = Json::array({card})};
}

} // namespace

// A player's guild is told as their account has it. A neighbour belongs to the asking player's
// guild if its members include them, otherwise to the first standing guild that lists them, and
// with neither the numbers stay 0.
GuildOnCard guildOf(const Request& request, Account& who)
{
    const Guild& own = request.player.part<Guild>();
    const bool isNeighbour = findNeighbour(who.guid, request.tables);
    const Guild& guild = isNeighbour ? own : who.part<Guild>();
    if (!isNeighbour || std::ranges::count(own.members, who.guid) > 0)
        return {guild.number, guild.mark, guild.name};
    // The standing guild with the player's own guild number is passed over, as own.members has
    // already settled who is in that one.
    for (const StandingGuild* one : guildsAround(request.player, request.tables))
        if (one->number != own.number && std::ranges::count(one->members, who.guid) > 0)
            return {one->number, one->mark, one->name.in(request.player.language)};
    return {};
}

const Modes friendModes{
    {"friends", listFriends},   {"useraddedfriend", listFollowers}, {"findbynick", findByName},
    {"addfriend", addFriend},   {"delfriend", deleteFriend},        {"addfriendsocial", addFromNetwork},
    {"fuinfo", describePerson}, {"myhelplist", listHelpers},
};

} // namespace quillhaven
