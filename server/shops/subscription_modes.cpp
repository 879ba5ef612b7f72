// Subscriptions: somebody comes to town for a while and brings a gift each day.
#include <algorithm>

#include "server/game_tables.h"
#include "server/modes.h"
#include "server/quests/levels.h"
#include "server/rewards.h"
#include "server/shops/purchases.h"
#include "server/social/mailbox.h"

namespace quillhaven
{

namespace
{

constexpr int subscriptionPackage = 4, subscribersLevel = 5;

struct Subscription
{
    int package = 0;
    std::string end, lastGift; // "yyyyMMddHHmmss"
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Subscription, package, end, lastGift)
};

struct Subscriptions
{
    static constexpr auto part = "subscriptions";
    std::map<int, Subscription> list; // by their own numbers
    int next = 1;
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Subscriptions, list, next)
};

const Json& packageOf(const Request& request, const char* column, int64_t value)
{
    return tableRow(tableRows(request.tables, "packageData.json"), column, value);
}

// One that runs already lasts longer.
Reply subscribe(const Request& request, int billingIndex)
{
    const Json& package = packageOf(request, "billing_index", billingIndex);
    if (package.value("package_type", 0) != subscriptionPackage ||
        standingOf(request.player, request.tables).level < package.value("start_lv", 0))
        return refused();
    if (!request.player.part<Purchases>().takeToday(billingIndex))
        return cameToday;
    Subscriptions& all = request.player.part<Subscriptions>();
    const int index = package.at("index");
    auto known = std::ranges::find_if(all.list, [&](const auto& one) { return one.second.package == index; });
    if (known == all.list.end())
        known = all.list.emplace(all.next++, Subscription{.package = index}).first;
    std::string& end = known->second.end;
    const Instant from = std::max(utcNow(), end.empty() ? Instant() : readInstant(end, wholeTimeForm));
    end = toText(from + std::chrono::seconds(package.value("package_time", 0)), wholeTimeForm);
    if (const Json& gifts = package.at("package_product"); !gifts.empty())
        sendMail(request.player, {.title = textNumber(package.at("post_name")),
                                  .text = textNumber(package.at("post_desc")),
                                  .goods = gifts,
                                  .kind = ePostKind::PAYMENT});
    return {};
}

Reply tellSubscriptions(const Request& request)
{
    constexpr int buys = 1;
    if (Number(request.ping[1]) == buys)
        if (Reply reply = subscribe(request, Number(request.ping[2])); reply.retcd != Reply::Good)
            return reply;
    Json running = Json::array(), gifts = Json::array();
    for (const auto& [id, one] : request.player.part<Subscriptions>().list)
    {
        const Json& package = packageOf(request, "index", one.package);
        running.push_back({id, one.package, one.end, package.value("package_character", 0), one.lastGift});
        gifts.push_back(package.value("Daily_package_product", Json::array()));
    }
    return {.data = {subscribersLevel, nextMidnight(wholeTimeForm), running, gifts}};
}

Reply giveGift(const Request& request)
{
    auto& all = request.player.part<Subscriptions>().list;
    const auto one = all.find(Number(request.data[1]));
    if (one == all.end())
        return refused();
    std::string& lastGift = one->second.lastGift;
    const auto isTaken = [&](Instant time) { return lastGift >= toText(time, "yyyyMMdd"); };
    const Instant now = utcNow(), soon = now + tolerance; // tomorrow's may come a little early
    if (hasEnded(one->second.end) || isTaken(soon))
        return ended;
    lastGift = toText(isTaken(now) ? soon : now, wholeTimeForm);
    for (const Json& gift : packageOf(request, "index", one->second.package).at("Daily_package_product"))
        credit(request.player, gift);
    return {.members = {{"taken", lastGift}}};
}

} // namespace

const Modes subscriptionServerModes{{"mpackinfo", tellSubscriptions}, {"mpackreward", giveGift}};

} // namespace quillhaven
