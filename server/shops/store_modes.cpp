#include <algorithm>

#include "server/days.h"
#include "server/game_tables.h"
#include "server/quests/levels.h"
#include "server/rewards.h"
#include "server/shops/purchases.h"
#include "server/social/mailbox.h"

namespace quillhaven
{

namespace
{

enum OfferType // as the game counts purchases
{
    Gold = 1,
    Package = 3,
    OfPeriod,
    OfCondition,
    LevelPass = 20,
};

// --- Gold and gems

int64_t goldOfGood(int good, int64_t level, const Folder& tables)
{
    for (const Json& amount : tableRowUpTo(tableRows(tables, "CashStore_GoldData.json"), level).at(1))
        if (amount.at(0) == good)
            return amount.at(1);
    return 0;
}

std::optional<Reply> sellGood(const Request& request, int billingIndex)
{
    const Json& row = tableRow(tableRows(request.tables, "CashStoreData.json"), "billing_index", billingIndex);
    if (row.empty())
        return {};
    if (!request.player.part<Purchases>().takeToday(billingIndex))
        return cameToday;
    const int type = row.at("type");
    const auto kind = type == Gold ? e_RewardType::Gold : e_RewardType::Cash;
    const int64_t amount = amountOfGood(row, request.player, request.tables);
    credit(request.player, kind, 0, amount);
    ++request.player.part<Purchases>().count(type, row.at("index"));
    return sold(Json::array({{kind, 0, amount}}));
}

// --- Packages: what is in them comes by mail

bool isOpen(const Json& package, int64_t level)
{
    if (level < package.value("start_lv", 0) || level > package.value("end_lv", 0))
        return false;
    if (package.value("limit", 0) <= 0)
        return true;
    const auto time = [&](size_t end) { return package.at("limit_time").at(end).get<std::string>() + "00"; };
    return isDue(time(0)) && !hasEnded(time(1));
}

std::optional<Reply> sellPackage(const Request& request, int billingIndex)
{
    constexpr int inStore[] = {3, 13, 20}; // package types
    Account& player = request.player;
    const Json& package = tableRow(tableRows(request.tables, "packageData.json"), "billing_index", billingIndex);
    if (package.empty() || std::ranges::count(inStore, package.value("package_type", 0)) == 0)
        return {};
    const int type = package.value("package_type", 0) == LevelPass ? LevelPass : Package;
    int& bought = player.part<Purchases>().count(type, package.at("index"), package.value("sub_index", 0));
    const int most = package.value("buy_count", 0);
    const auto currency = e_RewardType(package.value("cost_type", 0));
    const int64_t price = package.value("cost_value", 0);
    const bool hasPrice = currency == e_RewardType::Gold || currency == e_RewardType::Cash;
    if (!isOpen(package, standingOf(player, request.tables).level))
        return ended;
    if ((most > 0 && bought >= most) || (hasPrice && !pay(player, currency, price)))
        return refused();
    if (!hasPrice && most != 1 && !player.part<Purchases>().takeToday(billingIndex))
        return cameToday;
    ++bought;
    const Json goods = withFreeCash(package.at("package_product"), package.value("cash_amount_free", 0));
    sendMail(player, {.title = textNumber(package.at("post_name")),
                      .text = textNumber(package.at("post_desc")),
                      .goods = goods,
                      .kind = ePostKind::PAYMENT});
    return sold(goods, hasPrice ? currency : e_RewardType::None, price);
}

// --- What is offered for a while: each row once

struct OfferTable
{
    const char* file;
    OfferType type;
    size_t products; // its column; the billing index, the letter's texts and free cash follow
};
constexpr OfferTable offerTables[] = {{"ConditionalPeriod.json", OfPeriod, 13},
                                      {"ConditionalType.json", OfCondition, 14}};

Reply sellRow(const Request& request, const OfferTable& table, const Json& row)
{
    Account& player = request.player;
    int& bought = player.part<Purchases>().count(table.type, row.at(0), row.at(1));
    if (bought > 0)
        return refused();
    if (!isOffered(request, row))
        return ended;
    ++bought;
    Json goods = Json::array();
    for (const Json& product : row.at(table.products))
        if (product.at(1).at(0) != 0)
            goods.push_back(product.at(1));
    goods = withFreeCash(goods, row.at(table.products + 4));
    sendMail(player, {.title = textNumber(row.at(table.products + 2)),
                      .text = textNumber(row.at(table.products + 3)),
                      .goods = goods,
                      .kind = ePostKind::PAYMENT});
    return sold(goods);
}

std::optional<Reply> sellOffer(const Request& request, int billingIndex)
{
    for (const OfferTable& table : offerTables)
        for (const Json& row : tableRows(request.tables, table.file))
            if (row.at(table.products + 1) == billingIndex)
                return sellRow(request, table, row);
    return {};
}

Reply sell(const Request& request)
{
    const int billingIndex = Number(request.data[1]);
    for (const StoreSale& sale : StoreSales::all())
        if (auto reply = billingIndex > 0 ? sale.sell(request, billingIndex) : std::nullopt)
        {
            reply->data.insert(reply->data.begin(), billingIndex);
            return *reply;
        }
    return refused();
}

Reply tellPurchases(const Request& request)
{
    const auto& purchases = request.player.part<Purchases>();
    Json bought = Json::array(), resting = Json::array();
    for (const CountedPurchase& one : purchases.list)
        if (one.count > 0)
            bought.push_back({one.type, one.index, one.subIndex, one.count});
    for (const auto& [billingIndex, until] : purchases.resting)
        if (!isDue(until))
            resting.push_back({billingIndex, until});
    return {.data = std::move(bought), .members = {{"resting", std::move(resting)}}};
}

} // namespace

int& Purchases::count(int type, int index, int subIndex)
{
    const auto known = std::ranges::find_if(list, [&](const CountedPurchase& one) {
        return one.type == type && one.index == index && one.subIndex == subIndex;
    });
    return known != list.end() ? known->count : list.emplace_back(CountedPurchase{type, index, subIndex}).count;
}

bool Purchases::takeToday(int billingIndex)
{
    return beginsAnew(resting[billingIndex]);
}

Json withFreeCash(Json goods, int64_t freeCash)
{
    for (Json& line : goods)
        if (line.at(0) == int(e_RewardType::Cash))
            line.at(2) = line.at(2).get<int64_t>() + freeCash;
    return goods;
}

int textNumber(const Json& cell)
{
    const std::string text = cell.is_string() ? cell.get<std::string>() : "";
    return text.starts_with('@') ? std::stoi(text.substr(1)) : 0;
}

Reply sold(const Json& goods, e_RewardType currency, int64_t price)
{
    return {.data = Json::array({goods, Json::array({currency, price})})};
}

int64_t amountOfGood(const Json& row, Account& player, const Folder& tables)
{
    const int type = row.at("type"), index = row.at("index");
    const bool isFirst = player.part<Purchases>().count(type, index) == 0 && row.value("event_kind_first", 0) != 0;
    const int event = row.value(isFirst ? "event_kind_first" : "event_kind", 0);
    const int64_t bonus = event >= 2 ? row.value(isFirst ? "event_bonus_amount_first" : "event_bonus_amount", 0) : 0;
    const int64_t amount =
        type == Gold ? goldOfGood(index, standingOf(player, tables).level, tables) : row.at("amount").get<int64_t>();
    return amount + (amount * bonus + 99) / 100;
}

const Modes storeModes{{"storeoffer", sell}, {"mygoodscnt", tellPurchases}};
const StoreSales storeSales{{sellGood}, {sellPackage}, {sellOffer}};

} // namespace quillhaven
