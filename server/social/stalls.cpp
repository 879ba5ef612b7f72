/*
 * Works out what has happened at a market stall when somebody asks, not at the moment it happens.
 * waresOf leads neighbours to broughtBy, which draws their wares from their last delivery, and
 * players to settleStall, which books the sales that are due through sell and then ends looks and
 * clerks. changeLook empties the slots that the new look lacks and mails what was in them.
 * Customers to come are not stored but drawn anew, so a draw must come out the same each time.
 */
#include "server/social/stalls.h"

#include <algorithm>
#include <cmath>

#include "data/reward_item.h"
#include "server/game_tables.h"
#include "server/modes.h"
#include "server/social/mailbox.h"

namespace quillhaven
{

namespace
{

constexpr int lastMadeInTown = 2; // category of goods

const Json& goodOf(const Folder& tables, int material)
{
    return tableRow(tableRows(tables, "material.json"), "material_index", material);
}

const Json& clerkOf(const Folder& tables, int clerk)
{
    return tableRow(tableRows(tables, "marketEmployee.json", "marketEmployee"), "index", clerk);
}

int slotsOfLook(const Folder& tables, int look)
{
    const int always = tableRows(tables, "gamedata.json", "sellmaterial_init_slot");
    return always + tableRow(tableRows(tables, "marketShop.json", "marketShop"), "index", look).value("slot", 0);
}

// Whether it comes before the end of something that may have none.
bool isBefore(Instant moment, const std::string& end)
{
    return end.empty() || moment < readInstant(end);
}

// --- Neighbours buy what they can use and don't make themselves; what is cheap goes sooner.

struct Customer
{
    int64_t guid = 0;
    Instant comes;
};

Customer customerOf(int64_t seller, int slot, const Ware& ware, const Folder& tables)
{
    constexpr double soonest = 180, cheapest = 600, dearest = 3600; // seconds
    const Json& good = goodOf(tables, ware.material);
    const Instant since = readInstant(ware.since);
    // Drawn from the seller, the slot and the time the ware was put up, so that a later settling
    // finds the same customer for it. Two slots of a seller keep apart as long as slots stay below
    // 100.
    const uint64_t number = chanceOf(seller * 100 + slot, since);
    std::vector<int64_t> interested;
    for (const Neighbour& who : neighbours(tables))
        if (who.level >= good.value("level", 0) && std::ranges::count(who.wares, ware.material) == 0)
            interested.push_back(who.guid);
    // Nobody has a use for it: guid 0 is what settleStall takes as no customer.
    if (interested.empty())
        return {0, Instant::latest()};
    // The price as a share of the way from the lowest to the highest. Ten goods at 2 to 6 gold
    // each, offered for 40, give (40 - 20) / (60 - 20) = 0.5.
    const int least = good.value("min_cost", 0) * ware.count, most = good.value("max_cost", 0) * ware.count;
    const double price = most > least ? double(ware.gold - least) / (most - least) : 0;
    // At price 0.5 the span is 2100 seconds. Number 1500 gives patience 0.5, so the customer comes
    // after 180 + 1050 = 1230 seconds, and 1500 / 1000 = 1 picks the second of those interested.
    const double patience = double(number % 1000) / 1000;
    return {interested[number / 1000 % interested.size()],
            since + Duration::ofSeconds(soonest + patience * std::lerp(cheapest, dearest, price))};
}

// --- What neighbours sell themselves

constexpr int64_t hour = 3600 * Duration::ticksPerSecond;

Instant lastBrought(int64_t neighbour) // everybody has their own hours
{
    constexpr int64_t between = 6 * hour;
    // Neighbour 8 is shifted by two hours and a seventh of an hour, so deliveries fall at about
    // 2:09, 8:09, 14:09 and 20:09. Below, the shift is taken off before the division and added
    // again, which rounds down to the last of these.
    const int64_t shift = neighbour % 6 * hour + neighbour % 7 * hour / 7;
    return {(utcNow().ticks - shift) / between * between + shift};
}

Ware bringWare(const Neighbour& who, int slot, const Folder& tables)
{
    const Instant since = lastBrought(who.guid);
    const uint64_t number = chanceOf(who.guid * 100 + slot, since);
    const int material = who.wares[size_t(slot - 1) % who.wares.size()];
    const Json& good = goodOf(tables, material);
    const int most = mostInSale(good);
    // Number 1234 with a most of 10 gives 1 + 4 = 5 pieces. At 2 to 6 gold each, 1234 / 100 = 12
    // and 12 % 5 = 2 make the price 4, so 20 gold for all.
    const int count = 1 + int(number % uint64_t(most));
    const int cheap = good.value("min_cost", 1), dear = good.value("max_cost", 1);
    const int price = cheap + int(number / 100 % uint64_t(dear - cheap + 1));
    return {.material = material, .count = count, .gold = count * price, .since = toText(since)};
}

std::map<int, Ware> broughtBy(const Neighbour& who, Account& seller, const Folder& tables)
{
    // Four to six slots, drawn for the delivery as a whole.
    const int count = 4 + int(chanceOf(who.guid, lastBrought(who.guid)) % 3);
    std::map<int, Ware> wares;
    for (int slot = 1; slot <= count; ++slot)
        wares[slot] = bringWare(who, slot, tables);
    // What was bought replaces what was brought only if both have the same since. After the next
    // delivery the old purchase no longer fits, and the slot is on sale again.
    if (seller.parts.contains(Stall::part)) // a player has bought something there
        for (const auto& [slot, sold] : seller.part<Stall>().wares)
            if (const auto ware = wares.find(slot); ware != wares.end() && ware->second.since == sold.since)
                ware->second = sold;
    return wares;
}

} // namespace

int mostInSale(const Json& good)
{
    return good.value("category", 0) > lastMadeInTown ? 1 : good.value("marketSellCount", 1);
}

int slotsOf(const Stall& stall, const Folder& tables)
{
    return slotsOfLook(tables, stall.look) + stall.boughtSlots;
}

bool isOnSale(const Ware& ware)
{
    return ware.buyer == 0;
}

// Only neighbours pay more for what is wanted, or for a clerk's good words: two players could sell the same wheat to
// each other for ever.
void sell(Stall& stall, int slot, Ware ware, int64_t buyer, const Folder& tables, Instant when)
{
    // The clerk counts by the moment of the sale, not by now, so a sale that is settled late still
    // gets the bonus. For that, stall.clerk must not have been cleared yet.
    const bool isAttended = stall.clerk > 0 && isBefore(when, stall.clerkEnds);
    const int percent = isAttended ? clerkOf(tables, stall.clerk).value("goldbonus", 0) : 0;
    ware.buyer = buyer;
    // A wanted ware for 200 gold with a clerk of 10 percent brings 200 + 20 = 220 more from a
    // neighbour, and 0 from another player.
    ware.bonus = findNeighbour(buyer, tables) ? (ware.isWanted ? ware.gold : 0) + ware.gold * percent / 100 : 0;
    stall.wares[slot] = std::move(ware);
}

void changeLook(Account& player, int look, const std::string& ends, const Folder& tables)
{
    constexpr int title = 66000, text = 66001;
    Stall& stall = player.part<Stall>();
    stall.look = look;
    stall.lookEnds = ends;
    Json goods = Json::array();
    // The new look is set already, so slotsOf counts its slots: with 6 of them, slot 7 and those
    // above are emptied. An unsold ware goes home as goods, a sold one as its gold and bonus.
    // erase hands back the next entry, which keeps the loop valid.
    for (auto ware = stall.wares.upper_bound(slotsOf(stall, tables)); ware != stall.wares.end();)
    {
        const Ware& lost = ware->second;
        goods.push_back(isOnSale(lost) ? Json{e_RewardType::Mater, lost.material, lost.count}
                                       : Json{e_RewardType::Gold, 0, lost.gold + lost.bonus});
        ware = stall.wares.erase(ware);
    }
    if (!goods.empty())
        sendMail(player, {.title = title, .text = text, .goods = std::move(goods), .kind = ePostKind::PAYMENT});
}

void settleStall(Account& player, const Folder& tables)
{
    const Instant now = utcNow();
    Stall& stall = player.part<Stall>();
    // The slots that stay when the look has ended. In a slot beyond them, a customer must come
    // before that end to find the ware there.
    const int lasting = slotsOfLook(tables, Stall::plainLook) + stall.boughtSlots;
    // Sales are booked before the look and the clerk end, since changeLook would send home wares
    // that were sold in time, and the clerk's bonus would be lost. The loop runs over a copy, as
    // sell writes into stall.wares.
    for (const auto& [slot, ware] : std::map(stall.wares))
    {
        const Customer customer = isOnSale(ware) ? customerOf(player.guid, slot, ware, tables) : Customer();
        const bool isThere = slot <= lasting || isBefore(customer.comes, stall.lookEnds);
        if (customer.guid != 0 && customer.comes <= now && isThere)
            sell(stall, slot, ware, customer.guid, tables, customer.comes);
    }
    if (!isBefore(now, stall.lookEnds))
    {
        changeLook(player, Stall::plainLook, "", tables);
        stall.notice |= Stall::LookEnded;
    }
    if (!isBefore(now, stall.clerkEnds))
    {
        stall.clerk = 0;
        stall.clerkEnds.clear();
        stall.notice |= Stall::ClerkEnded;
    }
}

std::map<int, Ware> waresOf(Account& seller, const Folder& tables)
{
    if (const Neighbour* who = findNeighbour(seller.guid, tables))
        return broughtBy(*who, seller, tables);
    settleStall(seller, tables);
    return seller.part<Stall>().wares;
}

// Five that the player can have by now, others each day.
std::vector<int> wantedOn(Instant day, const Account& player, const Folder& tables)
{
    constexpr size_t wanted = 5;
    // Rounded down to the day, so that the draw holds from one midnight to the next.
    const Instant midnight{day.ticks / (24 * hour) * (24 * hour)};
    std::vector<std::pair<uint64_t, int>> goods;
    for (const Json& good : tableRows(tables, "material.json"))
        if (good.value("market", 0) != 0 && good.value("category", 0) <= lastMadeInTown &&
            good.value("level", 0) <= player.level)
            goods.emplace_back(chanceOf(good.at("material_index"), midnight), good.at("material_index"));
    // Sorted by their chance, the first five are a random pick. The min keeps resize from adding
    // empty pairs when fewer goods fit.
    std::ranges::sort(goods);
    goods.resize(std::min(goods.size(), wanted));
    std::vector<int> materials;
    for (const auto& [chance, material] : goods)
        materials.push_back(material);
    return materials;
}

} // namespace quillhaven
