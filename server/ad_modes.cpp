// Videos, offers and partners. What a video brings stands with its feature, see ad_gifts.h.
#include <algorithm>

#include "server/days.h"
#include "server/game_tables.h"
#include "server/modes.h"
#include "server/no_ads.h"
#include "server/quests/levels.h"
#include "server/rewards.h"
#include "server/shops/purchases.h"

namespace quillhaven
{

namespace
{

// --- A gift for each of the day's videos

constexpr int firstLevel = 13;
constexpr auto pause = 10min; // from one to the next

const Json& gifts()
{
    using enum e_RewardType;
    constexpr int hammer = 801;
    static const Json all{{Gold, 0, 300}, {Stamina, 0, 5}, {Mater, hammer, 3}, {Cash, 0, 5}};
    return all;
}

struct DailyVideos
{
    static constexpr auto part = "dailyVideos";

    std::string day; // when it ends
    std::string next;
    int watched = 0;

    void turnPage()
    {
        if (beginsAnew(day, size_t(watched) >= gifts().size()))
            *this = {.day = day, .next = toText(utcNow())};
    }

    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(DailyVideos, day, next, watched)
};

Reply showDailyVideos(const Request& request)
{
    auto& videos = request.player.part<DailyVideos>();
    videos.turnPage();
    return {.data = {videos.watched, gifts(), videos.next, videos.day, firstLevel}};
}

// Also over midnight: there are new ones once the game has asked for them.
Reply payDailyVideo(const Request& request)
{
    auto& videos = request.player.part<DailyVideos>();
    const bool isNext = request.data[1].AsInt() == videos.watched && size_t(videos.watched) < gifts().size();
    if (!isNext)
        return ended; // a new day has begun
    if (standingOf(request.player, request.tables).level < firstLevel || !isDue(videos.next))
        return refused();
    credit(request.player, gifts().at(size_t(videos.watched++)));
    videos.next = toText(utcNow() + pause);
    return {.data = {videos.watched, 0, videos.next}};
}

// --- Subscriptions

// One that runs already lasts longer.
void subscribe(Account& player, int subscription, const Folder& tables)
{
    enum
    {
        Number = 0,
        Seconds = 4,
    };
    const Json& all = tableRows(tables, "NoAds.json");
    const auto row = std::ranges::find_if(all, [&](const Json& each) { return each.at(Number) == subscription; });
    if (row == all.end())
        return;
    std::string& end = player.part<NoAds>().ends[subscription];
    const Instant from = std::max(utcNow(), end.empty() ? Instant() : readInstant(end));
    end = toText(from + std::chrono::seconds(row->at(Seconds)));
}

Reply buySubscription(const Request& request, int billingIndex)
{
    constexpr int withoutVideos = 11;
    const Json& package = tableRow(tableRows(request.tables, "packageData.json"), "billing_index", billingIndex);
    if (package.value("package_type", 0) != withoutVideos ||
        standingOf(request.player, request.tables).level < package.value("start_lv", 0))
        return refused();
    if (!request.player.part<Purchases>().takeToday(billingIndex))
        return cameToday;
    for (const Json& good : package.at("package_product"))
        if (e_RewardType(good.at(0)) == e_RewardType::NoAds)
            subscribe(request.player, good.at(1), request.tables);
        else
            credit(request.player, good);
    return {};
}

// Which run. A game that has just sold one names it, and the player gets it.
Reply showSubscriptions(const Request& request)
{
    const int bought = Number(request.ping[1]);
    Reply reply = bought > 0 ? buySubscription(request, bought) : Reply();
    if (reply.retcd != Reply::Good)
        return reply;
    for (const auto& [subscription, end] : request.player.part<NoAds>().ends)
        reply.data.push_back({subscription, end});
    return reply;
}

} // namespace

const Modes adModes{
    {"adstatus", "[]"},
    {"adinfo", showSubscriptions},
    {"dailyadinfo", showDailyVideos},
    {"dailyadreward", payDailyVideo},

    // No partner offers anything here, and none counts points.
    {"offerwallalert", R"([""])"},
    {"offerwallreward", "[]"},
    {"rewardad", R"([1, 2, 5, "", "", "", 0, 1])"},
    {"rewardadlog", "[]"},
};

} // namespace quillhaven
