// The trade house: what the player has for what they need. Whoever has traded in a slot waits there for the next offer.
#include <algorithm>

#include "server/chance.h"
#include "server/game_tables.h"
#include "server/modes.h"
#include "server/prices.h"
#include "server/rewards.h"

namespace quillhaven
{

namespace
{

// After a trade the slot already holds its next offer, together with the time from which that one
// counts.
struct TradeSlot
{
    int offer = 0;      // by its number in the table
    std::string begins; // a wait is over, or there was none: empty
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(TradeSlot, offer, begins)
};

struct TradeHouse
{
    static constexpr auto part = "tradeHouse";
    std::vector<TradeSlot> slots;
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(TradeHouse, slots)
};

const Json& offers(const Folder& tables)
{
    return tableRows(tables, "server/trades.json");
}

Duration waitOf(const TradeSlot& slot)
{
    // Without a wait this is zero, and once the time has passed it falls below zero, so callers
    // ask whether it is greater than something and not whether it is zero.
    return slot.begins.empty() ? Duration() : readInstant(slot.begins) - utcNow();
}

// One that the player's level has opened and that no slot has.
int drawOffer(const Account& player, const std::vector<TradeSlot>& slots, const Folder& tables)
{
    // A slot that is being replaced still holds its old offer, so that one is not drawn again.
    // With three slots filled, the level must have opened at least a fourth offer, or nothing is
    // left to draw.
    std::vector<int> free;
    for (const Json& offer : offers(tables))
        if (const int index = offer.at("index");
            offer.at("level") <= player.level && !std::ranges::count(slots, index, &TradeSlot::offer))
            free.push_back(index);
    return free.at(size_t(chance(int(free.size()))));
}

TradeHouse& houseOf(Account& player, const Folder& tables)
{
    constexpr size_t places = 3;
    auto& house = player.part<TradeHouse>();
    if (house.slots.empty())
        house.slots.push_back({.offer = offers(tables).at(0).at("index")}); // which the first harvest can pay
    // Filled one by one, so that drawOffer sees the slots before it and gives no offer twice. Once
    // there are three, this does nothing.
    while (house.slots.size() < places)
        house.slots.push_back({.offer = drawOffer(player, house.slots, tables)});
    return house;
}

Json told(const TradeHouse& house, const TradeSlot& slot, const Folder& tables, const std::string& until)
{
    const Json& offer = tableRow(offers(tables), "index", slot.offer);
    // The place is counted from the slot's address, so the slot must be an element of house.slots
    // itself and not a copy of one.
    return {&slot - house.slots.data() + 1, slot.offer, {offer.at("gold"), offer.at("gets"), offer.at("gives")}, until};
}

Reply tellOffers(const Request& request)
{
    const TradeHouse& house = houseOf(request.player, request.tables);
    Reply reply;
    // A begins that has passed is still stored, but told as empty, which means that the offer is
    // open.
    for (const TradeSlot& slot : house.slots)
        reply.data.push_back(told(house, slot, request.tables, waitOf(slot) > Duration() ? slot.begins : ""));
    return reply;
}

TradeSlot* slotOf(TradeHouse& house, const Answer& number)
{
    // Number 0 wraps to a huge place and finds no slot, as does one that is too high.
    const auto place = size_t(number.AsInt() - 1);
    return place < house.slots.size() ? &house.slots[place] : nullptr;
}

// The slot as it waits, and what it will offer then.
Reply replace(const Request& request, TradeHouse& house, TradeSlot& slot)
{
    constexpr auto wait = 30min;
    slot.begins = toText(utcNow() + wait);
    // Told before the draw, while the slot still has its old offer. After the draw both lines
    // would show the new one.
    const Json waiting = told(house, slot, request.tables, slot.begins);
    slot.offer = drawOffer(request.player, house.slots, request.tables);
    return {.data = {waiting, told(house, slot, request.tables, "")}};
}

Reply trade(const Request& request)
{
    Account& player = request.player;
    TradeHouse& house = houseOf(player, request.tables);
    TradeSlot* slot = slotOf(house, request.data[1]);
    // A request may come up to tolerance before the wait ends and still counts.
    if (!slot || waitOf(*slot) > tolerance)
        return refused();
    // What the offer gives is handed over by the player, and what it gets goes to them, both as
    // pairs of material and count. The gold is paid besides.
    const Json& offer = tableRow(offers(request.tables), "index", slot->offer);
    if (!pay(player, e_RewardType::Gold, offer.at("gold")))
        return refused();
    for (const Json& line : offer.at("gives"))
        if (!take(player, line[0], line[1]))
            return refused();
    for (const Json& line : offer.at("gets"))
        credit(player, e_RewardType::Mater, line[0], line[1]);
    return replace(request, house, *slot);
}

Reply decline(const Request& request)
{
    TradeHouse& house = houseOf(request.player, request.tables);
    TradeSlot* slot = slotOf(house, request.data[1]);
    // The slot is checked first, as waitOf needs one. Declining costs nothing but the same half
    // hour of waiting that a trade brings.
    return slot && waitOf(*slot) <= tolerance ? replace(request, house, *slot) : refused();
}

// The wait is over, or the player pays for the rest of it.
Reply renewOffer(const Request& request)
{
    TradeHouse& house = houseOf(request.player, request.tables);
    TradeSlot* slot = slotOf(house, request.data[1]);
    if (!slot)
        return refused();
    const bool isAtOnce = request.data[2].AsInt() == 1, isWaiting = waitOf(*slot) > Duration();
    // Only a wait that is still running costs cash. If it has ended by the time the player pays,
    // the price is 0, and pay is asked for nothing.
    const int64_t price = isAtOnce && isWaiting ? cashForTime(waitOf(*slot), request.tables) : 0;
    if ((!isAtOnce && waitOf(*slot) > tolerance) || !pay(request.player, e_RewardType::Cash, price))
        return refused();
    // replace has drawn the offer already, so only the wait is cleared, and the player gets the
    // one that was announced.
    slot->begins.clear();
    return {.data = {price, told(house, *slot, request.tables, "")}};
}

} // namespace

const Modes tradeHouseModes{
    {"tradeblockinfo", tellOffers},
    {"tradeblockslot", trade},
    {"tradeblockslotdel", decline},
    {"tradeblockslotrefresh", renewOffer},
};

} // namespace quillhaven
