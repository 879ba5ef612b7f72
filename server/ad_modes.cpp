// Videos, offers and partners. What a video brings stands with its feature, see ad_gifts.h.
#include "server/modes.h"
#include "server/no_ads.h"
#include "server/rewards.h"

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
        if (const std::string today = nextMidnight(); day != today)
            *this = {.day = today, .next = toText(utcNow())};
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
    if (!isNext || request.player.level < firstLevel || utcNow() + tolerance < readInstant(videos.next))
        return refused;
    credit(request.player, gifts().at(size_t(videos.watched++)));
    videos.next = toText(utcNow() + pause);
    return {.data = {videos.watched, 0, videos.next}};
}

// --- Subscriptions

Reply showSubscriptions(const Request& request)
{
    Reply reply;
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
