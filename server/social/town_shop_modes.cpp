// The town's shop: its slots get other goods every few hours, and a hired dealer finds what the player names.
#include <algorithm>

#include "server/ad_gifts.h"
#include "server/chance.h"
#include "server/game_tables.h"
#include "server/modes.h"
#include "server/prices.h"
#include "server/quests/levels.h"
#include "server/rewards.h"
#include "server/social/stalls.h"
#include "server/statuses.h"

namespace quillhaven
{

namespace
{

constexpr int forVideo = 9999; // stands for cash among the goods
constexpr int firstLevel = 11; // of the building; from there on there are videos, too

struct ShopSlot
{
    int material = 0, count = 0;
    int currency = 0, price = 0;
    int discount = 0; // percent
    bool isSold = false;
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(ShopSlot, material, count, currency, price, discount, isSold)
};

struct FoundOffer
{
    int material = 0, count = 0, price = 0;
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(FoundOffer, material, count, price)
};

// The goods and the dealer run on clocks of their own: renewal for the slots, hiredUntil and
// restsUntil for the dealer, who can be hired and still be resting. found keeps the last offers,
// so that sellFound charges the price that was told.
struct TownShop
{
    static constexpr auto part = "townShop";

    std::vector<ShopSlot> slots;
    std::string renewal; // when there are other goods
    bool isNew = false;  // the player has not seen them
    std::string nextVideo;
    std::string videoDay; // whose cash was taken

    int dealer = 0;
    std::string hiredUntil, restsUntil, nextDealerVideo;
    std::vector<FoundOffer> found;
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(TownShop, slots, renewal, isNew, nextVideo, videoDay, dealer,
                                                hiredUntil, restsUntil, nextDealerVideo, found)
};

const Json& terms(const Folder& tables, const char* member)
{
    return tableRows(tables, "server/town_shop.json", member);
}

std::string inHours(const Folder& tables, const char* what)
{
    return toText(utcNow() + std::chrono::hours(terms(tables, "hours").at(what).get<int>()));
}

// --- Goods

// What the player knows and a building or a workbench makes, but nothing twice, and nothing that brings more at the
// market before the next day is over.
const Json& drawMaterial(Account& player, const Folder& tables)
{
    constexpr int crops = 1, products = 2, tools = 5;
    std::vector<const Json*> materials;
    // restock fills the slots one by one, so what it has drawn already stands among them here and
    // is not drawn again.
    std::set<int> notSold;
    for (const ShopSlot& slot : player.part<TownShop>().slots)
        notSold.insert(slot.material);
    for (const Instant day : {utcNow(), utcNow() + 24h})
        for (const int wanted : wantedOn(day, player, tables))
            notSold.insert(wanted);
    for (const Json& material : tableRows(tables, "material.json"))
    {
        const int category = material.at("category"), number = material.at("material_index");
        const bool isSold = category == crops || category == products || category == tools;
        if (isSold && material.at("level") <= player.level && !notSold.contains(number))
            materials.push_back(&material);
    }
    // At least one material must be left by now. The player's level has to open more kinds than
    // the slots and the wanted lists of both days take away.
    return *materials.at(size_t(chance(int(materials.size()))));
}

// Tools cost diamonds, all else gold.
ShopSlot drawSlot(Account& player, const Folder& tables)
{
    constexpr int tools = 5;
    const Json& material = drawMaterial(player, tables);
    const bool isTool = material.at("category") == tools;
    // One to three tools, or three to eight of anything else. Five goods with a max_cost of 6 cost
    // 30 gold.
    const int count = isTool ? 1 + chance(3) : 3 + chance(6);
    return {.material = material.at("material_index"),
            .count = count,
            .currency = int(isTool ? e_RewardType::Cash : e_RewardType::Gold),
            .price = count * material.at(isTool ? "cash" : "max_cost").get<int>()};
}

void restock(Account& player, const Folder& tables)
{
    auto& shop = player.part<TownShop>();
    const Json& places = terms(tables, "slots");
    // Slots that the player has bought stay: with 8 slots and a first of 6, eight are filled
    // again. The number has to be taken before the slots are cleared.
    const size_t count = std::max(shop.slots.size(), places.at("first").get<size_t>());
    shop.slots.clear();
    while (shop.slots.size() < count)
        shop.slots.push_back(drawSlot(player, tables));
    ShopSlot& reduced = shop.slots.front();
    // It is 20, 30 or 40 percent. A price of 50 less 30 percent is 35. A price of 1 would come to
    // 0 in whole numbers, so 1 is the least.
    reduced.discount = 10 * (2 + chance(3));
    reduced.price = std::max(1, reduced.price * (100 - reduced.discount) / 100);
    // The third slot gives cash for a video in place of the goods drawn for it, unless that day's
    // cash was taken. The table's first must therefore be 3 or more. The reduced slot is another
    // one, so its discount is not overwritten.
    if (isDue(shop.videoDay))
        shop.slots[2] = {.material = forVideo, .count = terms(tables, "cashForVideo").at(0)};
    shop.renewal = inHours(tables, "goods");
    shop.isNew = true;
}

Json lineOf(const TownShop& shop, size_t place)
{
    const ShopSlot& slot = shop.slots.at(place);
    // Places are told from 1, and slotOnSale counts them back. The client reads the values by
    // position; shelfOf adds two more, when the discount ends and its percentage.
    return {place + 1, slot.material, slot.count, slot.currency, slot.price, int(slot.discount > 0), int(slot.isSold)};
}

Json shelfOf(const TownShop& shop)
{
    Json lines = Json::array();
    for (size_t place = 0; place < shop.slots.size(); ++place)
    {
        const int discount = shop.slots[place].discount;
        lines.push_back(lineOf(shop, place));
        lines.back().push_back(discount > 0 ? shop.renewal : "");
        lines.back().push_back(discount);
    }
    return lines;
}

Reply openShop(const Request& request)
{
    auto& shop = request.player.part<TownShop>();
    // However long the player was away, the goods are drawn once, and the next renewal is counted
    // from this visit.
    if (isDue(shop.renewal))
        restock(request.player, request.tables);
    // With dealer at 0, both of the dealer's times go out empty below, though the stored ones stay
    // as they are.
    if (hasEnded(shop.hiredUntil))
        shop.dealer = 0;
    const Json& places = terms(request.tables, "slots");
    const bool isHired = shop.dealer > 0;
    return {.data = {
                {places.at("first"), places.at("most"), places.at("prices"), 0, 0, 0, terms(request.tables, "dealers")},
                {0, shop.renewal, shop.dealer, isHired ? shop.hiredUntil : "", isHired ? shop.restsUntil : "",
                 shelfOf(shop), int(shop.isNew)},
                {{firstLevel, shop.nextVideo}, {firstLevel, shop.nextDealerVideo}}}};
}

// Answers what it has cost, too.
Reply renewGoods(const Request& request)
{
    auto& shop = request.player.part<TownShop>();
    // A third value in the request means that a video pays instead of cash.
    const bool isForVideo = request.data.size() > 2;
    // The price follows from the time that is left, so it must be worked out before restock sets a
    // new renewal. Goods that are due already cost nothing.
    const Duration left = shop.renewal.empty() ? Duration() : readInstant(shop.renewal) - utcNow();
    const int64_t price = isForVideo || left <= Duration() ? 0 : cashForTime(left, request.tables);
    // The wait for the next video is checked before pay, so that nothing is taken for a request
    // that is refused.
    if ((isForVideo && !isDue(shop.nextVideo)) || !pay(request.player, e_RewardType::Cash, price))
        return refused();
    if (isForVideo)
        shop.nextVideo = inHours(request.tables, "goodsForVideo");
    restock(request.player, request.tables);
    // restock has marked the goods as new, but the player sees them in this very answer.
    shop.isNew = false;
    return {.data = {shop.renewal, shelfOf(shop), {firstLevel, shop.nextVideo}}, .members = {{"cost", price}}};
}

ShopSlot* slotOnSale(Account& player, const Answer& place)
{
    auto& slots = player.part<TownShop>().slots;
    // Place 0 wraps to the largest size_t, so the one comparison turns away numbers that are too
    // low as well as too high. The pointer returned is good only until slots are added or drawn
    // anew.
    const auto number = size_t(place.AsInt() - 1);
    return number < slots.size() && !slots[number].isSold ? &slots[number] : nullptr;
}

Reply sellSlot(const Request& request)
{
    ShopSlot* slot = slotOnSale(request.player, request.data[1]);
    // The video slot has a price of 0 and would be handed out here as a material, so it is left to
    // payCashForVideo. pay comes last, once nothing else can refuse.
    if (!slot || slot->material == forVideo || !pay(request.player, e_RewardType(slot->currency), slot->price))
        return refused();
    credit(request.player, e_RewardType::Mater, slot->material, slot->count);
    slot->isSold = true;
    return {};
}

Reply payCashForVideo(const Request& request)
{
    ShopSlot* slot = slotOnSale(request.player, request.data[2]);
    if (!slot || slot->material != forVideo)
        return refused();
    credit(request.player, e_RewardType::Cash, 0, slot->count);
    slot->isSold = true;
    // Until then restock puts out no more cash for a video.
    request.player.part<TownShop>().videoDay = nextMidnight();
    return {};
}

Reply addSlot(const Request& request)
{
    auto& shop = request.player.part<TownShop>();
    const Json &places = terms(request.tables, "slots"), &prices = places.at("prices");
    const size_t count = shop.slots.size(), first = places.at("first");
    // Fewer than first means that the shop was never stocked, as restock fills at least that many.
    if (count < first || count >= places.at("most"))
        return refused();
    // With a first of 6 and 8 slots it costs prices[2]. Past the end of the list, its last price
    // goes on.
    if (!pay(request.player, e_RewardType::Cash, prices.at(std::min(count - first, prices.size() - 1))))
        return refused();
    shop.slots.push_back(drawSlot(request.player, request.tables));
    // count was taken before the new slot came, so it is now that slot's index. The 0 after it is
    // the discount, which only restock gives.
    Json line = lineOf(shop, count);
    line.push_back(0);
    return {.data = {0, 0, std::move(line)}};
}

Reply seeGoods(const Request& request)
{
    if (StatusKind(request.data[1].AsInt()) == StatusKind::NpcShop)
        request.player.part<TownShop>().isNew = false;
    return {};
}

// --- Dealers

bool isLesson(const Request& request, const Answer& told)
{
    return request.player.tutorial[0] == 1 && told.AsInt() == 1;
}

Reply hireDealer(const Request& request)
{
    // Each row holds the dealer's number, the price in cash and the days of the hire.
    const Json& dealers = terms(request.tables, "dealers");
    const auto dealer =
        std::ranges::find_if(dealers, [&](const Json& row) { return row[0] == request.data[1].AsInt(); });
    auto& shop = request.player.part<TownShop>();
    // While a hire runs, no other dealer can take its place.
    if (dealer == dealers.end() || (shop.dealer > 0 && !isDue(shop.hiredUntil)))
        return refused();
    const int64_t price = isLesson(request, request.data[2]) ? 0 : dealer->at(1).get<int64_t>();
    if (!pay(request.player, e_RewardType::Cash, price))
        return refused();
    shop.dealer = dealer->at(0);
    shop.hiredUntil = toText(utcNow() + std::chrono::days(dealer->at(2).get<int>()));
    // A new dealer can search at once, whatever rest the one before had left.
    shop.restsUntil.clear();
    return {.data = {0, 0, shop.hiredUntil}};
}

bool hasDealer(const TownShop& shop)
{
    return shop.dealer > 0 && !hasEnded(shop.hiredUntil);
}

// The dealer also finds the crop that the fields will bring next.
bool isKnown(const Json& material, int64_t level, const Folder& tables)
{
    const Json& crops = tableRows(tables, "Fieldlevel.json"); // [level, crop]
    // This finds the next crop only if the rows rise by level. At level 7, with rows for 5, 8 and
    // 10, it is the crop of 8.
    const auto next = std::ranges::find_if(crops, [level](const Json& row) { return row.at(0) > level; });
    return material.at("level") <= level || (next != crops.end() && next->at(1) == material.at("material_index"));
}

// Three offers, each for another number and at another price: double for what the market pays double for.
Reply findMaterial(const Request& request)
{
    constexpr int offers = 3;
    auto& shop = request.player.part<TownShop>();
    const Json& material =
        tableRow(tableRows(request.tables, "material.json"), "material_index", request.data[1].AsInt());
    if (!hasDealer(shop))
        return ended;
    if (!isDue(shop.restsUntil) || material.value("market", 0) != 1 ||
        !isKnown(material, standingOf(request.player, request.tables).level, request.tables))
        return refused();
    const int number = material.at("material_index"), least = material.at("min_cost"), most = material.at("max_cost");
    const bool isWanted = std::ranges::count(wantedOn(utcNow(), request.player, request.tables), number) > 0;
    // A new search replaces the offers of the last one, which can no longer be bought.
    shop.found.clear();
    Json told = Json::array();
    for (int offer = 0; offer < offers; ++offer)
    {
        // The counts are 2 to 4, 5 to 7 and 8 to 10, so no two offers share one, and sellFound can
        // tell them apart by it.
        const int count = 2 + 3 * offer + chance(3);
        // A piece costs from least + 1 up to most. With 2 and 6, six pieces at 5 gold come to 30,
        // or to 60 if the market wants them.
        const int price = count * (least + chance(most - least) + 1) * (isWanted ? 2 : 1);
        shop.found.push_back({number, count, price});
        told.push_back({number, count, price});
    }
    return {.data = std::move(told)};
}

Reply sellFound(const Request& request)
{
    auto& shop = request.player.part<TownShop>();
    const auto offer = std::ranges::find_if(shop.found, [&](const FoundOffer& found) {
        return found.material == request.data[1].AsInt() && found.count == request.data[2].AsInt();
    });
    // A dealer whose time is over is told apart from a plain refusal, as in findMaterial.
    if (!hasDealer(shop))
        return ended;
    if (offer == shop.found.end() || !isDue(shop.restsUntil))
        return refused();
    const bool isFree = request.player.tutorial[0] == 1 && request.data[3].AsInt() == 0;
    if (!pay(request.player, e_RewardType::Gold, isFree ? 0 : offer->price))
        return refused();
    // The offer must be used before the clear, which leaves the iterator invalid. Buying one offer
    // also ends the other two, and the dealer's rest begins.
    credit(request.player, e_RewardType::Mater, offer->material, offer->count);
    shop.found.clear();
    shop.restsUntil = inHours(request.tables, "restOfDealer");
    return {.data = {0, 0, 0, shop.restsUntil}};
}

Reply wakeDealer(const Request& request)
{
    auto& shop = request.player.part<TownShop>();
    if (!isDue(shop.nextDealerVideo))
        return refused();
    // The rest ends at this moment, while the video gets a wait of its own, so the next rest can
    // be cut short only once that is over.
    shop.restsUntil = toText(utcNow());
    shop.nextDealerVideo = inHours(request.tables, "dealerForVideo");
    return {.data = {shop.restsUntil, {firstLevel, shop.nextDealerVideo}}};
}

} // namespace

const AdGifts townShopGifts{{e_AdRewardType::NpcShop, payCashForVideo}};
const Statuses townShopStatuses{{StatusKind::NpcShop, seeGoods}};
const Modes townShopModes{
    {"npcstore", openShop},
    {"npcstorerefresh", renewGoods},
    {"npcstorebuyslotitem", sellSlot},
    {"npcstoreexpandslot", addSlot},
    {"npcstorehiredealer", hireDealer},
    {"npcstorefinddealeritem", findMaterial},
    {"npcstorebuydealeritem", sellFound},
    {"adrewarddealer", wakeDealer},
};

} // namespace quillhaven
