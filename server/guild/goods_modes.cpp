// What members ask one another for, a good each: the others give it, a unit at a time.
#include <algorithm>

#include "engine/text.h"
#include "guild/goods/help_amounts.h"
#include "server/game_tables.h"
#include "server/guild/hall.h"
#include "server/prices.h"
#include "server/quests/levels.h"
#include "server/rewards.h"
#include "server/social/mailbox.h"

namespace quillhaven
{

namespace
{

struct GuildWish
{
    int material = 0, asked = 0, given = 0;
    int64_t since = 0; // by which the game knows it
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(GuildWish, material, asked, given, since)

    bool isFull() const { return given >= asked; }
};

struct GuildExchange
{
    static constexpr auto part = "guildExchange";
    std::string guild;

    std::map<int64_t, GuildWish> wishes; // of the other members
    GuildWish own;                       // without a material: none
    bool isCollected = false;
    std::string next;               // when it can change for free, or after it was collected, make room for another
    std::map<int64_t, int> helpers; // of whom the player hasn't heard yet
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(GuildExchange, guild, wishes, own, isCollected, next, helpers)
};

struct GuildHelps
{
    static constexpr auto part = "guildHelps";
    static constexpr int aDay = 10;

    std::string day;
    int given = 0;
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(GuildHelps, day, given)
};

GuildHelps& helpsToday(Account& player)
{
    GuildHelps& helps = player.part<GuildHelps>();
    if (const std::string today = toText(utcNow(), "yyMMdd"); helps.day != today)
        helps = {.day = today};
    return helps;
}

const Json& goodToAskFor(const Folder& tables, int material)
{
    return tableRow(tableRows(tables, "material.json"), "material_index", material);
}

int mostToAskFor(const Json& good)
{
    return good.value("market", 0) != 0 ? MostToAskFor(good.value("category", 0)) : 0;
}

bool isMember(const Request& request)
{
    const Guild& guild = enterGuild(request);
    return guild.number != 0 && guild.number == request.data[1].AsInt();
}

// Also what was said of it since.
void forgetCall(Account& player, int64_t asker, int kind, int material, int row = -1)
{
    const std::string begin = std::to_string(material) + ",";
    std::erase_if(ofGuild<GuildChat>(player).lines, [&](const GuildLine& line) {
        const bool isCall = line.who == asker && line.kind == kind && (row < 0 || line.row == row);
        return (isCall || line.kind == int(eChatType::TRADE_HELP_DELETE)) && line.data.starts_with(begin);
    });
}

// As players' games do: with a name behind it, somebody has given one; else the call is over.
std::string newsOf(const GuildWish& wish)
{
    return formatText("{0},{1},{2}", wish.material, wish.asked, int(eChatType::TRADE));
}

void endCall(Account& player, const Folder& tables, int64_t asker, const GuildWish& wish)
{
    forgetCall(player, asker, int(eChatType::TRADE), wish.material);
    say(player, tables, asker, eChatType::TRADE_HELP_DELETE, newsOf(wish));
}

// --- What members do

// What both know, and who asks doesn't make.
GuildWish thinkOfWish(const Neighbour& who, const Account& player, const Folder& tables, Instant at)
{
    constexpr int lastMadeInTown = 2; // category
    std::vector<const Json*> goods;
    for (const Json& good : tableRows(tables, "material.json"))
        if (good.value("category", 0) <= lastMadeInTown && mostToAskFor(good) > 0 &&
            good.value("level", 0) <= std::min<int64_t>(player.level, who.level) &&
            std::ranges::count(who.wares, int(good.at("material_index"))) == 0)
            goods.push_back(&good);
    if (goods.empty())
        return {};
    const uint64_t number = chanceOf(who.guid, at);
    const Json& good = *goods[number % goods.size()];
    const int most = mostToAskFor(good);
    return {.material = good.at("material_index"),
            .asked = most - int(number / 1000 % uint64_t(most / 2 + 1)),
            .since = Duration(at.ticks).wholeSeconds()};
}

// Whoever has left takes their wish along.
void keepWishes(Account& player, const Folder& tables, Instant at)
{
    constexpr size_t atOnce = 4;
    auto& wishes = ofGuild<GuildExchange>(player).wishes;
    std::vector<int64_t> others = player.part<Guild>().members;
    std::erase_if(wishes, [&](const auto& wish) { return std::ranges::count(others, wish.first) == 0; });
    std::erase_if(others, [&](int64_t who) { return wishes.contains(who); });
    std::ranges::sort(others, {}, [&](int64_t who) { return chanceOf(who, at); });
    for (const int64_t who : others)
    {
        const Neighbour* asker = wishes.size() < atOnce ? findNeighbour(who, tables) : nullptr;
        const GuildWish wish = asker ? thinkOfWish(*asker, player, tables, at) : GuildWish();
        if (wish.material == 0)
            continue;
        wishes[who] = wish;
        say(player, tables, who, eChatType::TRADE, formatText("{0},{1}", wish.material, wish.asked));
    }
}

// They help one another now and then, and whoever has got everything takes it home.
void helpOthers(Account& player, const Folder& tables, Instant at)
{
    constexpr int seldom = 6; // minutes
    auto& wishes = ofGuild<GuildExchange>(player).wishes;
    for (auto wish = wishes.begin(); wish != wishes.end();)
    {
        auto& [asker, asked] = *wish;
        if (asked.isFull())
        {
            endCall(player, tables, asker, asked);
            wish = wishes.erase(wish);
            continue;
        }
        if (chanceOf(asker, at) % seldom == 0)
        {
            ++asked.given;
            say(player, tables, asker, eChatType::TRADE_HELP_DELETE,
                newsOf(asked) + "," + findNeighbour(asker, tables)->name.in(player.language));
        }
        ++wish;
    }
}

void helpPlayer(Account& player, const Folder& tables, Instant at)
{
    Guild& guild = player.part<Guild>();
    GuildExchange& exchange = ofGuild<GuildExchange>(player);
    const bool isTheirTurn = Duration(at.ticks).wholeSeconds() / 60 % 2 == 0; // every other minute
    if (!isTheirTurn || exchange.own.isFull() || guild.members.empty())
        return;
    const int64_t helper = guild.members[chanceOf(player.guid, at) % guild.members.size()];
    ++exchange.own.given;
    ++exchange.helpers[helper];
    ++guild.deedOf(helper).helps;
    say(player, tables, helper, eChatType::TRADE_HELP_DELETE, newsOf(exchange.own) + "," + player.nickname);
    if (exchange.own.isFull())
        endCall(player, tables, player.guid, exchange.own);
}

const MemberWorks exchangeWork{{[](Account& player, const Folder& tables, Instant at) {
    helpPlayer(player, tables, at);
    helpOthers(player, tables, at);
    keepWishes(player, tables, at);
}}};

// --- What the player asks for

// [id, name, good, asked, given, time, collected, [[name, count]]]
Reply tellOwnWish(const Request& request)
{
    const auto& [data, player, accounts, tables, ping] = request;
    constexpr int showsHelpers = 1;
    if (!isMember(request))
        return {};
    GuildExchange& exchange = ofGuild<GuildExchange>(player);
    if (exchange.isCollected && readInstant(exchange.next) <= utcNow())
    {
        exchange.own = {};
        exchange.isCollected = false;
    }
    const GuildWish& own = exchange.own;
    if (own.material == 0)
        return {};
    Json helpers = Json::array();
    for (const auto& [who, count] : exchange.helpers)
        if (const Neighbour* helper = findNeighbour(who, tables))
            helpers.push_back({helper->name.in(player.language), count});
    if (ping[1].AsInt() == showsHelpers)
        exchange.helpers.clear();
    return {.data = {player.guid, player.nickname, own.material, own.asked, own.given, exchange.next,
                     int(exchange.isCollected), helpers}};
}

Reply ask(const Request& request)
{
    const auto& [data, player, accounts, tables, ping] = request;
    const int material = Number(data[2]), count = Number(data[3]);
    const Json& good = goodToAskFor(tables, material);
    if (!isMember(request) || count < 1 || count > mostToAskFor(good) ||
        good.value("level", 0) > standingOf(player, tables).level)
        return refused();
    GuildExchange& exchange = ofGuild<GuildExchange>(player);
    const bool isFree =
        exchange.own.material == 0 || (exchange.isCollected && readInstant(exchange.next) <= utcNow() + tolerance);
    if (!isFree)
        return refused();
    exchange.own = {.material = material, .asked = count};
    exchange.isCollected = false;
    exchange.helpers.clear();
    exchange.next = toText(utcNow() + 1h);
    return {.data = {material, count, exchange.next, 0}};
}

// What the others have given already is the player's, wherever they go.
void sendWish(Account& player, const Folder&)
{
    constexpr int title = 42308, text = 42309;
    const GuildExchange& exchange = ofGuild<GuildExchange>(player);
    const GuildWish& own = exchange.own;
    if (own.given > 0 && !exchange.isCollected)
        sendMail(player, {.title = title, .text = text, .goods = {{e_RewardType::Mater, own.material, own.given}}});
}

// For cash as long as it is new. One that has been granted meanwhile stays, and costs nothing: it is there to be taken.
Reply askNoLonger(const Request& request)
{
    const bool isPaid = request.data[2].AsInt() == 1;
    if (!isMember(request))
        return refused();
    GuildExchange& exchange = ofGuild<GuildExchange>(request.player);
    if (exchange.own.material == 0 || exchange.isCollected)
        return refused();
    if (exchange.own.isFull())
        return {.data = {0, 0}};
    const Duration left = readInstant(exchange.next) - utcNow() - tolerance;
    const int64_t cash = isPaid && left > Duration() ? cashForTime(left, request.tables) : 0;
    if ((!isPaid && left > Duration()) || !pay(request.player, e_RewardType::Cash, cash))
        return refused();
    sendWish(request.player, request.tables);
    exchange.own = {};
    return {.data = {0, cash}};
}

Reply collect(const Request& request)
{
    if (!isMember(request))
        return refused();
    GuildExchange& exchange = ofGuild<GuildExchange>(request.player);
    const GuildWish& own = exchange.own;
    if (own.material == 0 || !own.isFull() || exchange.isCollected)
        return refused();
    request.player.materials[own.material] += own.asked;
    exchange.isCollected = true;
    exchange.next = toText(utcNow() + 30min);
    return {.data = {own.material, own.asked, exchange.next}};
}

// --- What the others ask for

// [[owner, name, good, asked, given, since]]
Reply tellWishes(const Request& request)
{
    const auto& [data, player, accounts, tables, ping] = request;
    Json rows = Json::array();
    if (!isMember(request))
        return {};
    keepWishes(player, tables, utcNow());
    for (const auto& [who, wish] : ofGuild<GuildExchange>(player).wishes)
        rows.push_back({who, findNeighbour(who, tables)->name.in(player.language), wish.material, wish.asked,
                        wish.given, wish.since});
    return {.data = std::move(rows)};
}

// [good, 1, experience, gold, helps left]
Reply give(const Request& request)
{
    enum Refusal
    {
        NotWanted = 77,
        AllGiven,
        TiredOfHelping = 2505,
    };
    const auto& [data, player, accounts, tables, ping] = request;
    if (!isMember(request))
        return refused();
    auto& wishes = ofGuild<GuildExchange>(player).wishes;
    const auto found = wishes.find(data[2].AsInt());
    if (found == wishes.end() || found->second.since != data[3].AsInt())
        return {.retcd = NotWanted};
    GuildWish& wish = found->second;
    if (wish.isFull())
        return {.retcd = AllGiven};
    if (helpsLeft(player) == 0)
        return {.retcd = TiredOfHelping};
    if (!take(player, wish.material, 1))
        return refused();
    ++wish.given;
    ++helpsToday(player).given;
    ++player.part<Guild>().deedOf(player.guid).helps;
    const Json& good = goodToAskFor(tables, wish.material);
    const int64_t exp = 5 + good.value("material_xp", 0), gold = 10 + good.value("max_cost", 0);
    credit(player, e_RewardType::Exp, 0, exp);
    credit(player, e_RewardType::Gold, 0, gold);
    return {.data = {wish.material, 1, exp, gold, helpsLeft(player)}};
}

// [who has asked, 0, kind of line, good, row of a board]
Reply withdrawCall(const Request& request)
{
    const Answer& data = request.data;
    enterGuild(request);
    forgetCall(request.player, data[0].AsInt(), Number(data[2]), Number(data[3]),
               data.size() > 4 ? Number(data[4]) : -1);
    return {};
}

} // namespace

int helpsLeft(Account& player)
{
    return std::max(GuildHelps::aDay - helpsToday(player).given, 0);
}

const GuildFarewells exchangeFarewell{{sendWish}};
const FloorsNews exchangeFloor{{GuildFloor::Trade, [](const Request&) { return std::pair(1, 0); }}};

const Modes guildGoodsModes{
    {"guildexchange", tellWishes},        {"guildexchangemy", tellOwnWish}, {"guildexchangeadd", ask},
    {"guildexchangecancel", askNoLonger}, {"guildexchangeaccept", give},    {"guildexchangecollect", collect},
    {"guildchathelpdel", withdrawCall},
};

} // namespace quillhaven
