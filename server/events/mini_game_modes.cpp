// Tickets for the mini-game, its plays, and what clovers buy. What the player is told of it: season_modes.cpp.
#include <algorithm>

#include "server/events/season.h"
#include "server/game_tables.h"
#include "server/modes.h"
#include "server/prices.h"
#include "server/rewards.h"

namespace quillhaven
{

namespace
{

constexpr int cloversForCash = 10;

const Json& gameRow(const Folder& tables, const char* file, size_t column, int value)
{
    static const Json none;
    for (const Json& row : tableRows(tables, file))
        if (row.at(column) == value)
            return row;
    return none;
}

// The event that the game speaks of, unless it has ended meanwhile.
MiniGames* gamesOf(const Request& request, int event)
{
    MiniGames* games = runningMiniGames(request.player, request.tables);
    return games && games->index == event ? games : nullptr;
}

// What a play costs: a number of tickets, which are a material.
enum EventColumn
{
    TicketCount = 4,
    TicketKind = 19,
    LastThreshold = 28, // points for the last prize
};

const Json& gameEventRow(const Folder& tables, const MiniGames& games)
{
    return gameRow(tables, "MinigameEvent.json", 0, games.index);
}

// --- Tickets

constexpr int videoInstead = 9999; // of materials

Json nextTickets(const Folder& tables, size_t number, int turn)
{
    const Json& recipes = tableRows(tables, "server/tickets.json").at(number - 1);
    const Json& recipe = recipes.at(size_t(turn) % recipes.size());
    return {number, turn, recipe.at("needs"), recipe.at("minutes").get<int>() * 60, recipe.at("tickets"), ""};
}

Json* slotAt(MiniGames* games, const Answer& slot)
{
    const auto place = size_t(slot.AsInt() - 1);
    return games && place < games->slots.size() ? &games->slots[place] : nullptr;
}

Reply makeTickets(const Request& request)
{
    MiniGames* games = gamesOf(request, Number(request.data[1]));
    if (!games)
        return ended;
    Json* slot = slotAt(games, request.data[2]);
    if (!slot || slot->at(SlotEnd) != "" || slot->at(SlotSeconds) == 0)
        return refused();
    for (const Json& need : slot->at(SlotNeeds))
        if (!take(request.player, need.at(0), need.at(1)))
            return refused();
    slot->at(SlotEnd) = toText(utcNow() + std::chrono::seconds(slot->at(SlotSeconds).get<int>()));
    return {.data = {slot->at(SlotNumber), 0, slot->at(SlotNeeds), 0, slot->at(SlotTickets), slot->at(SlotEnd)}};
}

// What it costs not to wait; none when the tickets can't be had.
std::optional<int64_t> priceOf(const Request& request, const Json& slot)
{
    const bool paysNow = request.data[3].AsInt() == 1;
    const bool isTaught = request.player.tutorial[0] == 1 && request.data[4].AsInt() == 1;
    if (slot.at(SlotNeeds)[0][0] == videoInstead)
        return 0;
    const std::string end = slot.at(SlotEnd);
    if (end.empty())
        return {};
    const Duration left = readInstant(end) - utcNow();
    if (left <= Duration(tolerance) || (paysNow && isTaught))
        return 0;
    return paysNow ? std::optional(cashForTime(left, request.tables)) : std::nullopt;
}

Reply collectTickets(const Request& request)
{
    MiniGames* games = gamesOf(request, Number(request.data[1]));
    if (!games)
        return ended;
    Json* slot = slotAt(games, request.data[2]);
    const std::optional<int64_t> price = slot ? priceOf(request, *slot) : std::nullopt;
    if (!price || !pay(request.player, e_RewardType::Cash, *price))
        return refused();
    const int ticket = gameEventRow(request.tables, *games).at(TicketKind);
    const Json tickets = slot->at(SlotTickets);
    credit(request.player, e_RewardType::Mater, ticket, tickets);
    *slot = nextTickets(request.tables, slot->at(SlotNumber), slot->at(SlotTurn).get<int>() + 1);
    return {.data = {ticket, tickets, *price, *slot}};
}

Reply listOffers(const Request& request)
{
    constexpr size_t eventColumn = 1;
    const Json& offers = gameRow(request.tables, "EventTicket.json", eventColumn, Number(request.data[1]));
    return {.data = offers.is_null() ? Json::array() : Json::array({offers.at(0)})};
}

Reply sellTickets(const Request& request)
{
    const Json& offers = gameRow(request.tables, "EventTicket.json", 0, Number(request.data[1]));
    const auto place = size_t(request.data[2].AsInt());
    if (offers.is_null() || place >= offers.at(2).size())
        return refused();
    if (!gamesOf(request, offers.at(1)))
        return ended;
    const Json& offer = offers.at(2)[place];
    if (!pay(request.player, e_RewardType::Cash, offer.at(3)))
        return refused();
    credit(request.player, offer);
    return {.data = Json::array({offer.at(3)})};
}

// --- A play is over

// A play takes a minute or two: nobody finds a clover in each second of it, or wins all prizes ten times.
bool isLikely(const Json& event, int64_t points, int64_t clovers)
{
    constexpr int mostClovers = 240, mostTimes = 10;
    return points >= 0 && points <= event.at(LastThreshold).get<int64_t>() * mostTimes && clovers >= 0 &&
           clovers <= mostClovers;
}

// One that has outlasted its event counts no more: what was left of it is gold already.
Reply countPlay(const Request& request)
{
    const Answer& data = request.data;
    const int64_t points = data[3].AsInt(), clovers = data[5].AsInt();
    MiniGames* games = gamesOf(request, Number(data[2]));
    if (!takeCheckValue(request.player, data[7].AsText()))
        return refused();
    if (!games)
        return {.data = {1}};
    const Json& event = gameEventRow(request.tables, *games);
    if (!isLikely(event, points, clovers) || !take(request.player, event.at(TicketKind), event.at(TicketCount)))
        return refused();
    for (const Answer& item : data[4])
        if (--games->items[Number(item)] < 0)
            return refused();
    games->points += int(points);
    games->best = std::max(games->best, int(points));
    games->clovers += int(clovers);
    return {.data = {1}};
}

// --- Clovers, and what they buy

enum ItemColumn
{
    ItemPrice = 4,
    ItemNumber,
};

Reply tellCloverPrice(const Request&)
{
    return {.data = {cloversForCash}};
}

// Clovers are bought when some are missing for an item.
int64_t dearestItem(const Folder& tables)
{
    int64_t price = 0;
    for (const Json& row : tableRows(tables, "minigame_item.json"))
        price = std::max(price, row.at(ItemPrice).get<int64_t>());
    return price;
}

Reply sellClovers(const Request& request)
{
    const int64_t clovers = request.data[2].AsInt(), price = (clovers + cloversForCash - 1) / cloversForCash;
    MiniGames* games = gamesOf(request, Number(request.data[1]));
    if (!games)
        return ended;
    if (clovers < 1 || clovers > dearestItem(request.tables) || !pay(request.player, e_RewardType::Cash, price))
        return refused();
    games->clovers += int(clovers);
    return {.data = {clovers, price}};
}

Reply sellItem(const Request& request)
{
    const int item = Number(request.data[2]);
    const int64_t amount = request.data[3].AsInt();
    const Json& row = gameRow(request.tables, "minigame_item.json", ItemNumber, item);
    MiniGames* games = gamesOf(request, Number(request.data[1]));
    if (!games)
        return ended;
    if (row.is_null() || amount < 1 || amount > games->clovers / row.at(ItemPrice).get<int>())
        return refused();
    const int price = row.at(ItemPrice).get<int>() * int(amount);
    games->clovers -= price;
    games->items[item] += int(amount);
    return {.data = {item, amount, price, 0}};
}

} // namespace

Json firstTicketSlots(const Folder& tables)
{
    Json slots = Json::array();
    for (size_t number = 1; number <= tableRows(tables, "server/tickets.json").size(); ++number)
        slots.push_back(nextTickets(tables, number, 0));
    return slots;
}

const Modes miniGameEventModes{
    {"ticketprodtask", makeTickets}, {"ticketcollect", collectTickets},
    {"ticketbuylist", listOffers},   {"ticketbuy", sellTickets},
    {"minigamepoint", countPlay},    {"exchangeclover", tellCloverPrice},
    {"buyclover", sellClovers},      {"buyitem", sellItem},
};

} // namespace quillhaven
