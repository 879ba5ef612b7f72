// The market: who has a stall there today, and what is bought and sold.
#include <algorithm>
#include <utility>

#include "server/game_tables.h"
#include "server/modes.h"
#include "server/prices.h"
#include "server/quests/deeds.h"
#include "server/quests/levels.h"
#include "server/rewards.h"
#include "server/social/stalls.h"
#include "server/social/written.h"

namespace quillhaven
{

namespace
{

constexpr int theMarket = 1;   // the only map
constexpr int64_t house = 100; // keeps a stall on every market

// What the player has seen there.
struct MarketVisit
{
    static constexpr auto part = "market";

    std::string until; // others have their stalls there then
    int round = 0;     // of these stalls
    std::string day;   // of the videos
    int videos = 0;
    std::string nextVideo;

    // By seller and slot: material, count and price. Nobody pays another price than the one that they have seen.
    using Terms = std::array<int, 3>;
    std::map<int64_t, std::map<int, Terms>> terms;

    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(MarketVisit, until, round, day, videos, nextVideo, terms)
};

MarketVisit::Terms termsOf(const Ware& ware)
{
    return {ware.material, ware.count, ware.gold};
}

class Market
{
public:
    explicit Market(const Request& request)
        : player_(request.player), accounts_(request.accounts), tables_(request.tables),
          visit_(player_.part<MarketVisit>())
    {}

    static constexpr int videosADay = 3, videoLevel = 8;

    bool renew(int kind, int64_t paid)
    {
        enum
        {
            ForCash = 1,
            ForVideo,
        };
        constexpr auto hour = 1h; // which they stay
        const Duration left = std::max(readInstant(visit_.until) - utcNow(), Duration());
        const bool isDue = left <= Duration();
        if (kind == ForCash && (paid < cashForTime(left, tables_) || paid > cashForTime(hour + tolerance, tables_) ||
                                !pay(player_, e_RewardType::Cash, paid)))
            return false;
        if (kind == ForVideo && !takeVideo())
            return false;
        if (isDue || kind == ForCash || kind == ForVideo)
        {
            ++visit_.round;
            visit_.until = toText(utcNow() + hour);
        }
        return true;
    }

    // [map, other stalls at, [stall], notice, videos …, [[[material, how many times its price it brings]]]]
    Json tell()
    {
        Json stalls = Json::array(), wanted = Json::array();
        visit_.terms.clear();
        for (Account* seller : sellers())
            stalls.push_back(stallOf(*seller));
        for (const int material : wantedOn(utcNow(), player_, tables_))
            wanted.push_back({material, 2});
        const int videos = videosToday();
        return {theMarket,  visit_.until, stalls,     player_.part<Stall>().notice,
                videoLevel, videosADay,   videosADay, visit_.nextVideo,
                videos,     videos,       0,          Json::array({wanted})};
    }

private:
    int videosToday() const { return visit_.day == today() ? visit_.videos : 0; }
    static std::string today() { return toText(utcNow(), "yyMMdd"); }

    bool takeVideo()
    {
        const int seen = videosToday();
        if (seen >= videosADay || player_.level < videoLevel || utcNow() + tolerance < readInstant(visit_.nextVideo))
            return false;
        visit_.day = today();
        visit_.videos = seen + 1;
        visit_.nextVideo = toText(utcNow() + 10min);
        return true;
    }

    // The player, the house, other players who have something to sell, and neighbours for the rest.
    std::vector<Account*> sellers()
    {
        const Json& map = tableRow(tableRows(tables_, "marketMap.json", "marketMap"), "index", theMarket);
        size_t places = 1;
        while (map.contains("shop" + std::to_string(places)))
            ++places;
        std::vector<std::pair<uint64_t, Account*>> others;
        accounts_.forEach([&](Account& account) {
            if (account.guid == player_.guid || account.guid == house || account.isWithdrawn)
                return;
            const bool isNeighbour = findNeighbour(account.guid, tables_);
            if (isNeighbour || hasWares(account))
                others.emplace_back(chanceOf(account.guid, {visit_.round * perRound}) / 2 + isNeighbour * afterPlayers,
                                    &account);
        });
        std::ranges::sort(others);
        std::vector<Account*> sellers{&player_, accounts_.byGuid(house)};
        for (const auto& [chance, account] : others)
            sellers.push_back(account);
        sellers.resize(std::min(sellers.size(), places));
        return sellers;
    }

    static constexpr int64_t perRound = 60 * Duration::ticksPerSecond;
    static constexpr uint64_t afterPlayers = uint64_t(1) << 63;

    bool hasWares(Account& player) const
    {
        const auto isForSale = [](const auto& ware) { return isOnSale(ware.second); };
        return player.parts.contains(Stall::part) && std::ranges::any_of(waresOf(player, tables_), isForSale);
    }

    // [owner, "0", 0, look, clerk, line, photo, [[look, ends]], [[clerk, ends, what they say]], [ware], slots, name,
    // level]
    Json stallOf(Account& seller)
    {
        const std::map<int, Ware> known = waresOf(seller, tables_);
        Json wares = Json::array();
        for (const auto& [slot, ware] : known)
        {
            const Account* buyer = isOnSale(ware) ? nullptr : accounts_.byGuid(ware.buyer);
            wares.push_back({slot, ware.material, ware.count, ware.gold + ware.bonus, isOnSale(ware) ? 1 : 2,
                             buyer ? nameFor(player_, *buyer, tables_) : "", ware.buyer});
            visit_.terms[seller.guid][slot] = termsOf(ware);
        }
        const Neighbour* neighbour = findNeighbour(seller.guid, tables_);
        const Stall stall = neighbour ? stallOf(*neighbour) : seller.part<Stall>();
        const auto timed = [](int what, const std::string& ends) { return Json::array({what, ends}); };
        Json looks = Json::array(), clerks = Json::array();
        if (stall.look > Stall::plainLook)
            looks.push_back(timed(stall.look, stall.lookEnds));
        if (stall.clerk > 0)
            clerks.push_back({stall.clerk, stall.clerkEnds, stall.line});
        return {seller.guid,
                "0",
                0,
                stall.look,
                stall.clerk,
                stall.words,
                "0",
                looks,
                clerks,
                wares,
                slotsOf(stall, tables_),
                nameFor(player_, seller, tables_),
                seller.level};
    }

    // Neighbours stand behind their own counters, which go by their numbers.
    Stall stallOf(const Neighbour& who) const
    {
        const int lines = int(tableRows(tables_, "marketMent.json", "marketMent").size());
        return {.look = int(who.guid),
                .clerk = int(who.guid),
                .line = int(who.guid) % lines + 1,
                .words = who.stall.in(player_.language)};
    }

    Account& player_;
    Accounts& accounts_;
    const Folder& tables_;
    MarketVisit& visit_;
};

// The game has paid what it has seen last, and the price sinks with the time.
Reply visitMarket(const Request& request)
{
    const int renewal = request.data.size() > 2 ? Number(request.data[2]) : 0;
    const int64_t paid = request.ping.size() > 2 ? request.ping[2].AsInt() : 0;
    Market market(request);
    if (!market.renew(renewal, paid))
        return refused();
    return {.data = market.tell()};
}

// [[0, 0, other stalls at, map, [[material, count, gold, bonus, 1 on sale / 2 sold, buyer, 0, name, photo]]]]
Reply ownWares(const Request& request)
{
    const auto& [data, player, accounts, tables, ping] = request;
    Json wares = Json::array();
    for (const auto& [slot, ware] : waresOf(player, tables))
    {
        const Account* buyer = isOnSale(ware) ? nullptr : accounts.byGuid(ware.buyer);
        wares.push_back({ware.material, ware.count, ware.gold, ware.bonus, isOnSale(ware) ? 1 : 2, ware.buyer, 0,
                         buyer ? nameFor(player, *buyer, tables) : "", "0"});
    }
    return {.data = Json::array({Json{0, 0, player.part<MarketVisit>().until, theMarket, wares}})};
}

// At the market of the town that is shown. Neighbours have a stall of their own, which goes by their number.
Reply lookAndClerk(const Request& request)
{
    Account& host = request.host();
    if (findNeighbour(host.guid, request.tables))
        return {.data = {host.guid, host.guid}};
    settleStall(host, request.tables);
    const Stall& stall = host.part<Stall>();
    return {.data = {stall.look, stall.clerk}};
}

// --- The player's own stall

Reply putUp(const Request& request)
{
    const auto& [data, player, accounts, tables, ping] = request;
    const int slot = Number(data[1]), material = Number(data[2]), count = Number(data[3]), gold = Number(data[4]);
    const Json& good = tableRow(tableRows(tables, "material.json"), "material_index", material);
    settleStall(player, tables);
    Stall& stall = player.part<Stall>();
    if (slot > slotsOf(stall, tables) && (stall.notice & Stall::LookEnded)) // it had more room
        return ended;
    const bool isPossible = slot >= 1 && slot <= slotsOf(stall, tables) && !stall.wares.contains(slot) &&
                            good.value("market", 0) != 0 && count >= 1 && count <= mostInSale(good) &&
                            gold >= count * good.value("min_cost", 0) && gold <= count * good.value("max_cost", 0);
    if (!isPossible || !take(player, material, count))
        return refused();
    stall.wares[slot] = {.material = material,
                         .count = count,
                         .gold = gold,
                         .isWanted = std::ranges::count(wantedOn(utcNow(), player, tables), material) > 0,
                         .since = toText(utcNow())};
    countDeed(player, tables, {eMissionKind::MARKET_MAP_REGISTER, material});
    return {};
}

// For a fee. [1]: somebody has just bought it.
Reply withdraw(const Request& request)
{
    const auto& [data, player, accounts, tables, ping] = request;
    settleStall(player, tables);
    auto& wares = player.part<Stall>().wares;
    const auto ware = wares.find(Number(data[1]));
    if (ware == wares.end() || !isOnSale(ware->second))
        return {.data = {1}};
    const int fee = tableRows(tables, "gamedata.json", "goblin_cancel_cash");
    if (!pay(player, e_RewardType::Cash, fee))
        return refused();
    player.materials[ware->second.material] += ware->second.count;
    wares.erase(ware);
    return {.data = {0}};
}

Reply collect(const Request& request)
{
    const auto& [data, player, accounts, tables, ping] = request;
    auto& wares = player.part<Stall>().wares;
    const auto found = wares.find(Number(data[1]));
    if (found == wares.end() || isOnSale(found->second))
        return refused();
    const Ware ware = found->second;
    wares.erase(found);
    player.gold += ware.gold + ware.bonus;
    countDeed(player, tables, {eMissionKind::MARKET_MAP_SELL_GOLD, 0, ware.gold + ware.bonus});
    return {.data = {ware.gold, ware.bonus}};
}

Reply buySlot(const Request& request)
{
    const auto constant = [&](const char* name) -> int { return tableRows(request.tables, "gamedata.json", name); };
    Stall& stall = request.player.part<Stall>();
    if (slotsOf(stall, request.tables) >= constant("sellmaterial_max_slot") ||
        !pay(request.player, e_RewardType::Cash, constant("sellmaterial_slot_cash")))
        return refused();
    ++stall.boughtSlots;
    return {.data = {slotsOf(stall, request.tables)}};
}

// A look or a clerk, for a while. What a lesson has the player buy for gold is free.
const Json* rent(const Request& request, const char* table)
{
    const auto& [data, player, accounts, tables, ping] = request;
    const Json& row =
        tableRow(tableRows(tables, (std::string(table) + ".json").c_str(), table), "index", data[1].AsInt());
    const bool isTaught = player.tutorial[0] == 1 && Number(data[3]) == 1;
    const int gold = row.value("gold", 0), cash = row.value("cash", 0);
    if (row.value("market", 0) != theMarket || gold + cash == 0)
        return nullptr;
    settleStall(player, tables);
    const bool isPaid =
        gold > 0 ? isTaught || pay(player, e_RewardType::Gold, gold) : pay(player, e_RewardType::Cash, cash);
    return isPaid ? &row : nullptr;
}

std::string endOf(const Json& rented)
{
    return toText(utcNow() + std::chrono::seconds(rented.value("time", 0)));
}

Reply buyLook(const Request& request)
{
    const Json* look = rent(request, "marketShop");
    if (!look)
        return refused();
    changeLook(request.player, look->at("index"), endOf(*look), request.tables);
    countDeed(request.player, request.tables, {eMissionKind::MARKET_MAP_MARKET_BUY});
    return {.data = {look->at("index"), endOf(*look)}};
}

Reply hireClerk(const Request& request)
{
    const Json* clerk = rent(request, "marketEmployee");
    if (!clerk)
        return refused();
    Stall& stall = request.player.part<Stall>();
    stall.clerk = clerk->at("index");
    stall.clerkEnds = endOf(*clerk);
    stall.line = std::max(stall.line, 1);
    countDeed(request.player, request.tables, {eMissionKind::MARKET_MAP_EMPLOY});
    return {.data = {stall.clerk, stall.clerkEnds, stall.line}};
}

Reply chooseLine(const Request& request)
{
    const auto lines = tableRows(request.tables, "marketMent.json", "marketMent").size();
    request.player.part<Stall>().line = int(std::clamp<int64_t>(request.data[1].AsInt(), 1, int64_t(lines)));
    return {};
}

Reply writeWords(const Request& request)
{
    constexpr size_t longest = 20 * 4; // letters of four bytes at most
    const std::string words = readable(request.data[2].AsText());
    if (words.size() > longest)
        return refused();
    request.player.part<Stall>().words = words;
    return {};
}

Reply forgetNotice(const Request& request)
{
    request.player.part<Stall>().notice = 0;
    return {};
}

// --- Those of others

Reply buy(const Request& request)
{
    enum Outcome
    {
        Bought,
        Changed,
        Sold,
        Gone,
    };
    const auto& [data, player, accounts, tables, ping] = request;
    Account* seller = accounts.byGuid(data[1].AsInt());
    if (!seller || seller->guid == player.guid)
        return refused();
    const int slot = Number(data[2]);
    const std::map<int, Ware> wares = waresOf(*seller, tables);
    const auto found = wares.find(slot);
    const Ware ware = found != wares.end() ? found->second : Ware();
    const auto tell = [&](Outcome outcome) -> Reply {
        return {
            .data = {ware.material, ware.count, ware.gold, nameFor(request.player, *seller, request.tables), outcome}};
    };
    if (found == wares.end())
        return tell(Gone);
    if (!isOnSale(ware))
        return tell(Sold);
    if (std::exchange(player.part<MarketVisit>().terms[seller->guid][slot], termsOf(ware)) != termsOf(ware))
        return tell(Changed);
    const Json& good = tableRow(tableRows(tables, "material.json"), "material_index", ware.material);
    if (standingOf(player, tables).level < good.value("level", 0) || !pay(player, e_RewardType::Gold, ware.gold))
        return refused();
    player.materials[ware.material] += ware.count;
    sell(seller->part<Stall>(), slot, ware, player.guid, tables);
    countDeed(player, tables, {eMissionKind::MARKET_MAP_BUY, ware.material});
    countDeed(player, tables, {eMissionKind::MARKET_MAP_BUY_GOLD, ware.material, ware.gold});
    return tell(Bought);
}

// The player thanks a neighbour who has bought something, and gets a little more for it: once for each sale.
Reply thank(const Request& request)
{
    const auto& [data, player, accounts, tables, ping] = request;
    if (findNeighbour(data[0].AsInt(), tables))
        for (auto& [slot, ware] : player.part<Stall>().wares)
            if (const int64_t paid = ware.gold + ware.bonus;
                !ware.isThanked && ware.buyer == data[0].AsInt() && paid == data[4].AsInt())
            {
                ware.isThanked = true;
                player.gold += std::max<int64_t>(paid / 20, 1);
                return {};
            }
    return refused();
}

} // namespace

const Modes marketModes{
    {"soclist", visitMarket},
    {"socmyshop", ownWares},
    {"socscinfo", lookAndClerk},
    {"socaddsale", putUp},
    {"socdelsale", withdraw},
    {"socrewardsale", collect},
    {"socbuyslot", buySlot},
    {"socshopbuy", buyLook},
    {"socclerkbuy", hireClerk},
    {"socclerkment", chooseLine},
    {"socshopment", writeWords},
    {"socdelalert", forgetNotice},
    {"socbuy", buy},
    {"socbuyeralert", thank},
};

} // namespace quillhaven
