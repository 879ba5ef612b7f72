// The inn: draws, some of them free, and heroes for sale.
#include <algorithm>

#include "engine/time_values.h"
#include "heroes/inn/gacha_price.h"
#include "server/chance.h"
#include "server/days.h"
#include "server/events/calendar.h"
#include "server/game_tables.h"
#include "server/heroes/heroes.h"
#include "server/heroes/inn.h"
#include "server/modes.h"
#include "server/prices.h"
#include "server/quests/deeds.h"
#include "server/rewards.h"

namespace quillhaven
{

namespace
{

constexpr int five = 5;
constexpr int mileageOfDraw = 5;

enum Currency
{
    InGold = 1,
    InCash,
    ForMileage,
};

// What is free comes some times a day, with a wait between. Whoever draws five for the first time gets more off.
struct Draws
{
    int one, five;
    int percentOff, firstPercentOff;
    int freeOnes;
    std::chrono::seconds wait;
    int rarePercent; // how often a hero of the better kind comes
    int commonest;   // the rarity of the others
};
constexpr Draws goldDraws{200, 1000, 25, 25, 2, 1h, 15, 1}, cashDraws{20, 100, 25, 50, 1, 0h, 25, 2};

int priceOfFive(const Draws& draws, bool isFirst)
{
    return GachaPrice{draws.five, isFirst ? draws.firstPercentOff : draws.percentOff}.Now();
}

bool beginDay(Inn& inn) // false: it has begun already
{
    if (!beginsAnew(inn.day))
        return false;
    inn.gold = inn.cash = {};
    inn.videos = 0;
    return true;
}

Inn& innOf(Account& player)
{
    Inn& inn = player.part<Inn>();
    beginDay(inn);
    return inn;
}

std::string orNever(const std::string& time)
{
    return time.empty() ? "0" : time;
}

// Events: a week each, the heroes of the season and the gardener's cart in turn. Of some draws, the last brings the
// best that there is.

constexpr int eventPrice = 30, eventPriceOfFive = 120, drawsToBest = 10;

// The best stands first.
const Json& drawProduct(Inn& inn, const Json& event)
{
    const Json &products = event.at(3), &percents = event.at(11);
    inn.eventDraws = (inn.eventDraws + 1) % drawsToBest;
    int drawn = inn.eventDraws == 0 ? 0 : chance(100);
    size_t place = 0;
    while (place + 1 < products.size() && (drawn -= std::stoi(percents.at(place).get<std::string>())) >= 0)
        ++place;
    return products.at(place);
}

// The next better one, if there is any.
const Json& otherThan(const Json& product, const Json& products)
{
    const auto place = std::ranges::find(products, product) - products.begin();
    return products.at(place > 0 ? size_t(place) - 1 : 1);
}

constexpr Duration week = 7 * 24h;

int64_t weekAt(Instant time)
{
    return time.ticks / week.ticks;
}

const Json& eventOf(int64_t number, const Folder& tables)
{
    enum Events
    {
        Spring = 1,
        Cart,
        Summer,
        Autumn,
        Winter,
    };
    constexpr std::array heroesOf{Spring, Summer, Autumn, Winter};
    const bool isCart = number % 2 != 0;
    const int wanted = isCart ? Cart : heroesOf[size_t(seasonOfYear(tables, {number * week.ticks})) - 1];
    const Json& events = tableRows(tables, "eventgacha.json");
    return *std::ranges::find_if(events, [=](const Json& event) { return event.at(0) == wanted; });
}

Json tellEvent(const Inn& inn, const Folder& tables)
{
    const int64_t number = weekAt(utcNow());
    const Json& event = eventOf(number, tables);
    return {
        event.at(0), event.at(1),      toText(Instant{number * week.ticks}), toText(Instant{(number + 1) * week.ticks}),
        eventPrice,  eventPriceOfFive, drawsToBest - inn.eventDraws};
}

Reply tellInn(const Request& request)
{
    const Json nobodyRare = {0, 0, 0, "0"};
    Inn& inn = innOf(request.player);
    const Json draws{goldDraws.one,
                     goldDraws.five,
                     cashDraws.one,
                     cashDraws.five,
                     goldDraws.freeOnes,
                     cashDraws.freeOnes,
                     inn.day,
                     inn.gold.taken,
                     inn.cash.taken,
                     orNever(inn.gold.next),
                     cashDraws.percentOff,
                     goldDraws.percentOff,
                     cashDraws.firstPercentOff,
                     orNever(inn.cash.next)};
    return {.data = {nobodyRare, draws, inn.fives, Json::array({tellEvent(inn, request.tables)})}};
}

void countHired(const Request& request, int kind)
{
    countDeed(request.player, request.tables, {eMissionKind::HERO_BUY, heroRow(request.tables, kind).value("job", 0)});
}

// Draws

// Others come first.
int drawHero(const Folder& tables, const Draws& draws, const std::set<int>& known)
{
    const int rarity = draws.commonest + (chance(100) < draws.rarePercent);
    const std::vector<int> kinds = heroesForHire(tables, rarity, rarity);
    std::vector<int> others;
    std::ranges::copy_if(kinds, std::back_inserter(others), [&](int kind) { return !known.contains(kind); });
    return anyOf(others.empty() ? kinds : others);
}

int gainMileage(Inn& inn, int draws)
{
    const int gain = std::min(draws * mileageOfDraw, mostMileage - inn.mileage);
    inn.mileage += gain;
    return gain;
}

// Around midnight the game may be in the other day. What is left of the old one goes first.
bool takeFree(Inn& inn, FreeDraws& free, const Draws& draws)
{
    const auto areGone = [&] { return free.taken >= draws.freeOnes || !isDue(free.next); };
    if (inn.day.empty() || hasEnded(inn.day) || areGone())
        beginDay(inn);
    if (areGone())
        return false;
    ++free.taken;
    free.next = draws.wait > 0s ? toText(utcNow() + draws.wait) : "";
    return true;
}

bool isTaught(const Request& request)
{
    return request.data[4].AsInt() == 1 && request.player.tutorial[0] == 1;
}

bool payDraw(const Request& request, Inn& inn, Currency currency, int count)
{
    switch (currency)
    {
    case InGold:
        return pay(request.player, e_RewardType::Gold, count == five ? priceOfFive(goldDraws, false) : goldDraws.one);
    case InCash:
        if (count == five)
            return pay(request.player, e_RewardType::Cash, priceOfFive(cashDraws, inn.fives++ == 0));
        return isTaught(request) || pay(request.player, e_RewardType::Cash, cashDraws.one);
    default:
        return count == 1 && std::exchange(inn.mileage, 0) >= mostMileage;
    }
}

void countDraw(const Request& request, Currency currency, bool isOne, int64_t gold)
{
    countDeed(request.player, request.tables,
              {currency == InGold ? eMissionKind::INN_GOLD_BUY : eMissionKind::INN_CASH_BUY, isOne ? 1 : 2});
    countDeed(request.player, request.tables, {eMissionKind::INN_GOLD_SPEND, 0, gold});
}

// The first hero whom the inn gives away, and the first of each day, is somebody new. Five are different people.
Reply draw(const Request& request)
{
    constexpr int unread = 0, grade = 1;

    Inn& inn = request.player.part<Inn>();
    auto& owned = request.player.part<Heroes>();
    const auto currency = Currency(request.data[1].AsInt());
    const int count = Number(request.data[2]);
    const bool isFree = request.data[3].AsInt() == 1;
    const int64_t before = request.player.gold;
    const Draws& draws = currency == InGold ? goldDraws : cashDraws;
    FreeDraws& free = currency == InGold ? inn.gold : inn.cash;
    if ((count != 1 && count != five) ||
        !(isFree ? count == 1 && takeFree(inn, free, draws) : payDraw(request, inn, currency, count)))
        return refused();

    const bool isNew = isTaught(request) || (isFree && inn.gold.taken + inn.cash.taken == 1);
    countDraw(request, currency, count == 1, before - request.player.gold);
    Json heroes = Json::array();
    std::set<int> known = isNew ? owned.met : std::set<int>();
    for (int i = 0; i < count; ++i)
    {
        const int kind = drawHero(request.tables, draws, known);
        known.insert(kind);
        owned.add(kind, grade);
        countHired(request, kind);
        heroes.push_back({unread, e_RewardType::Character, kind, 1, grade});
    }
    const int mileage = currency == InCash ? gainMileage(inn, count) : 0;
    return {.data = {orNever(isFree ? free.next : ""), heroes, mileage}};
}

Reply drawInEvent(const Request& request)
{
    constexpr int unread = 0;

    Inn& inn = innOf(request.player);
    const int count = Number(request.data[2]);
    const auto isAsked = [&](const Json& event) { return event[0] == request.data[1].AsInt(); };
    const Json& latest = eventOf(weekAt(utcNow()), request.tables);
    const Json& event = isAsked(latest) ? latest : eventOf(weekAt(utcNow() - tolerance), request.tables);
    if (!isAsked(event))
        return ended;
    if ((count != 1 && count != five) ||
        !pay(request.player, e_RewardType::Cash, count == five ? eventPriceOfFive : eventPrice))
        return refused();

    Json drawn = Json::array();
    for (int i = 0; i < count; ++i)
        drawn.push_back(drawProduct(inn, event));
    if (count == five && std::ranges::all_of(drawn, [&](const Json& one) { return one == drawn[0]; }))
        drawn.back() = otherThan(drawn[0], event.at(3));
    for (const Json& product : drawn)
    {
        credit(request.player, product);
        if (IsHero(e_RewardType(product.at(0).get<int>())))
            countHired(request, product.at(1));
    }
    return {.data = {unread, unread, drawn, gainMileage(inn, count)},
            .members = {{"drawsToBest", drawsToBest - inn.eventDraws}}};
}

// Heroes for sale

constexpr Duration saleTime = 4h, waitForVideo = 10min;
constexpr int mostVideos = 3, levelForVideos = 4;

void renewSale(const Request& request, Inn& inn)
{
    constexpr size_t places = 4;
    constexpr int commonest = 1, rarest = 3;
    constexpr std::array percentsOff{0, 0, 0, 20};

    inn.sale.clear();
    std::vector<int> kinds = heroesForHire(request.tables, commonest, rarest);
    while (inn.sale.size() < places && !kinds.empty())
    {
        const int kind = anyOf(kinds);
        std::erase(kinds, kind);
        inn.sale.push_back({.kind = kind, .percentOff = percentsOff[size_t(chance(int(percentsOff.size())))]});
    }
    inn.saleEnd = toText(utcNow() + saleTime);
}

// Kinds of heroes whose work in the town the player has nobody for.
std::vector<int> missingWorkers(const Request& request)
{
    constexpr int commonest = 1, rarest = 3, workers = 2, allTrades = 12;
    std::set<int> known{allTrades}; // no building waits for these
    for (const auto& [number, hero] : request.player.part<Heroes>().owned)
        known.insert(heroRow(request.tables, hero.kind).value("job", 0));
    std::vector<int> kinds = heroesForHire(request.tables, commonest, rarest);
    std::erase_if(kinds, [&](int kind) {
        const Json& row = heroRow(request.tables, kind);
        return row.value("jobGroup", 0) != workers || known.contains(row.value("job", 0));
    });
    return kinds;
}

// A building stands still without them: one is always for sale.
void offerMissingWorker(const Request& request, Inn& inn)
{
    const std::vector<int> missing = missingWorkers(request);
    const auto isWanted = [&](const ForSale& offer) {
        return !offer.isSold && std::ranges::find(missing, offer.kind) != missing.end();
    };
    if (missing.empty() || inn.sale.empty() || std::ranges::any_of(inn.sale, isWanted))
        return;
    const auto sold = std::ranges::find(inn.sale, true, &ForSale::isSold);
    (sold == inn.sale.end() ? inn.sale.back() : *sold) = ForSale{.kind = anyOf(missing)};
}

struct Wages // in one of them
{
    int64_t gold = 0, cash = 0;
};

Wages wagesOf(const ForSale& offer, const Folder& tables)
{
    const Json& row = heroRow(tables, offer.kind);
    const int percent = 100 - offer.percentOff;
    return {row.value("employGold", 0) * percent / 100, row.value("employCash", 0) * percent / 100};
}

Json tellSale(const Inn& inn, const Folder& tables)
{
    constexpr int unread = 0, grade = 1;

    Json rows = Json::array();
    for (const ForSale& offer : inn.sale)
    {
        const Json& row = heroRow(tables, offer.kind);
        const Wages wages = wagesOf(offer, tables);
        rows.push_back({offer.kind, row.at("rare"), unread, wages.gold, wages.cash, int(offer.isSold),
                        row.at("skillList"), grade, pointsOf({.kind = offer.kind}, tables), offer.percentOff});
    }
    return rows;
}

// They change when their time is over; before that for cash, or for a video.
Reply sellHeroes(const Request& request)
{
    enum
    {
        InTime,
        ForCash,
        ForVideo,
    };
    constexpr int unread = 0;

    Inn& inn = innOf(request.player);
    const int64_t reason = request.data[1].AsInt();
    int64_t price = 0;
    if (reason == ForCash && !isDue(inn.saleEnd))
        price = cashForTime(readInstant(inn.saleEnd) - utcNow(), request.tables);
    if (!pay(request.player, e_RewardType::Cash, price))
        return refused();
    if (reason == ForVideo)
    {
        if (inn.videos >= mostVideos || !isDue(inn.nextVideo))
            return refused();
        ++inn.videos;
        inn.nextVideo = toText(utcNow() + waitForVideo);
    }
    if (reason != InTime || isDue(inn.saleEnd))
        renewSale(request, inn);
    offerMissingWorker(request, inn);
    return {.data = {price, inn.saleEnd, tellSale(inn, request.tables), levelForVideos, unread, orNever(inn.nextVideo),
                     inn.videos, mostVideos}};
}

Reply buyHero(const Request& request)
{
    constexpr int grade = 1;

    Inn& inn = innOf(request.player);
    const auto place = size_t(request.data[1].AsInt());
    if (place >= inn.sale.size() || inn.sale[place].isSold)
        return refused();
    ForSale& offer = inn.sale[place];
    const auto [gold, cash] = wagesOf(offer, request.tables);
    if (!pay(request.player, cash > 0 ? e_RewardType::Cash : e_RewardType::Gold, cash > 0 ? cash : gold))
        return refused();
    offer.isSold = true;
    countHired(request, offer.kind);
    return {.data = {gold, cash, request.player.part<Heroes>().add(offer.kind, grade)}};
}

// The game draws whom its hire panel offers; others at once have their price.
Reply payOffer(const Request& request)
{
    return pay(request.player, e_RewardType::Cash, priceOfOthers) ? Reply() : refused();
}

} // namespace

const Modes innModes{
    {"inninfo", tellInn},        {"buygacha", draw},      {"buygachaevent", drawInEvent},
    {"herobuylist", sellHeroes}, {"herobuyone", buyHero}, {"guildupdate", payOffer},
};

} // namespace quillhaven
