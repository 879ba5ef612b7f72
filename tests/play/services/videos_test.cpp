// Videos for rewards, and the day's gifts that they bring.
#include "tests/play/videos.h"

#include "core/game_time_manager.h"
#include "engine/answer.h"
#include "server/modes.h"
#include "server/no_ads.h"
#include "services/ad_manager.h"
#include "services/quiet_videos.h"
#include "services/ui_panel_daily_ad.h"
#include "services/well512.h"
#include "shops/store_purchases.h"
#include "shops/store_tables.h"
#include "tests/play/last_second.h"
#include "town/people/citizen_controller.h"
#include "ui/sound_manager.h"

namespace
{

using namespace quillhaven;

class Videos : public InTown
{
protected:
    Videos() // whose day doesn't end while they watch
        : InTown([](Account& account) { account.level = 13; }, readInstant(nextMidnight()) + 9h)
    {}

    static Ref<AdManager> ads() { return AdManager::Instance(); }

    void watch()
    {
        ads()->ShowRewardBasedVideo(e_AdRewardType::DailyAd);
        player->wait(0.5);
    }

    // What the server was told of videos since the last time, with their keys.
    struct Told
    {
        std::vector<int64_t> statuses;
        std::set<std::string> keys;
        int rewards = 0;
    };
    Told told()
    {
        Told told;
        for (const auto& request : server.takeReceived())
        {
            const Answer asked = parseAnswer(request.json.empty() ? "{}" : request.json, "a request");
            told.rewards += asked["mode"].AsText() == "dailyadreward";
            if (asked["mode"].AsText() != "adstatus")
                continue;
            told.statuses.push_back(asked["data"][2].AsInt());
            told.keys.insert(asked["data"][3].AsText());
        }
        std::ranges::sort(told.statuses); // they overtake one another
        return told;
    }

    static bool isSilent() { return HVSoundManager::Instance()->GetOneShotAudioSource().volume == 0; }
};

TEST_F(Videos, BringTheRewardOnlyToWhoWatchesThem)
{
    TestVideos& videos = bringVideos(*player);
    videos.atOnce = false;
    const struct
    {
        bool watched;
        std::vector<int64_t> statuses;
        int rewards;
    } cases[] = {{false, {0, 1}, 0}, {true, {0, 2, 3}, 1}};
    std::set<std::string> keys;
    for (const auto& [watched, statuses, rewards] : cases)
    {
        told();
        const int64_t before = gold();
        watch();
        EXPECT_FALSE(ads()->IsWaitAdState());
        EXPECT_TRUE(isSilent());
        watch(); // a second touch starts no other
        videos.end(watched);
        player->wait(1);
        EXPECT_TRUE(ads()->IsWaitAdState());
        EXPECT_FALSE(isSilent());
        const Told now = told();
        EXPECT_EQ(now.statuses, statuses);
        EXPECT_EQ(now.rewards, rewards);
        EXPECT_EQ(gold() > before, watched);
        ASSERT_EQ(now.keys.size(), 1u);
        EXPECT_EQ(now.keys.begin()->size(), 16u);
        keys.merge(std::set(now.keys));
    }
    EXPECT_EQ(videos.shown, 2);
    EXPECT_EQ(keys.size(), 2u);
    expectAgreement();
}

TEST_F(Videos, SayThatThereIsNone)
{
    const auto refuses = [this] {
        watch();
        EXPECT_TRUE(player->sees("There is no video to watch"));
        show("no-video");
        EXPECT_TRUE(ads()->IsWaitAdState());
        EXPECT_FALSE(isSilent());
        tap("okBtn");
        EXPECT_FALSE(IsOpen(e_UiPanel_ADLoadFail));
    };
    told();
    refuses();
    EXPECT_EQ(told().statuses, std::vector<int64_t>());
    bringVideos(*player).broken = true;
    refuses();
}

TEST_F(Videos, NeedNotBeWatchedWithASubscription)
{
    constexpr int all = 1, someForBattlePass = 2;
    const auto subscribe = [this](int subscription, Duration length) {
        changeAccount([=](Account& account) {
            account.part<quillhaven::NoAds>().ends = {{subscription, toText(utcNow() + length)}};
        });
        enter();
    };
    subscribe(all, 1h);
    EXPECT_TRUE(ads()->IsSkipAds(e_AdRewardType::DailyAd));
    told();
    ads()->ShowRewardBasedVideo(e_AdRewardType::DailyAd);
    player->wait(0.05);
    watch(); // a hasty second touch
    const Told now = told();
    EXPECT_EQ(now.statuses, (std::vector<int64_t>{2, 3}));
    EXPECT_EQ(now.rewards, 1);

    setUtcNow(utcNow() + 2h);
    player->wait(1);
    EXPECT_FALSE(ads()->IsSkipAds(e_AdRewardType::DailyAd));

    subscribe(someForBattlePass, 1h);
    EXPECT_FALSE(ads()->IsSkipAds(e_AdRewardType::DailyAd));
    EXPECT_TRUE(ads()->IsSkipAds(e_AdRewardType::Roulette));
    EXPECT_EQ(AdManager::GetNoAdsData(99).index, 0);
    EXPECT_EQ(AdManager::GetNoAdsPackageDataIndexByBillingIndex(-1), 0);
}

// Whoever came with the first offer stays as long as the last one.
TEST_F(Videos, AreKeptAwayByOneCompanion)
{
    constexpr int companion = 1104;
    const auto isThere = [&] {
        const auto all = CitizenManager::Instance()->GetCitizenGroup()->getBelow<CitizenController>(true);
        return std::ranges::count(all, companion, [](const auto& each) { return each->CharIndex; }) == 1;
    };
    for (const auto& ends : {std::pair<Duration, Duration>(1h, 5h), {5h, 1h}})
    {
        changeAccount([&](Account& account) {
            account.part<quillhaven::NoAds>().ends = {{1, toText(utcNow() + ends.first)},
                                                      {2, toText(utcNow() + ends.second)}};
        });
        enter();
        player->waitUntil(isThere, 10, "the companion");
        setUtcNow(utcNow() + 2h);
        player->wait(60);
        EXPECT_TRUE(isThere());
        setUtcNow(utcNow() + 4h);
        player->waitUntil([&] { return !isThere(); }, 60, "their farewell");
    }
}

TEST_F(Videos, AreGoneForAWeekOnceThatIsBought)
{
    constexpr int quietWeek = 1050;
    DeliverBoughtOffer(quietWeek);
    player->wait(3);
    EXPECT_TRUE(ads()->IsSkipAds(e_AdRewardType::DailyAd));
    tap("bottomBtn");
    player->wait(5);
    expectAgreement();
    enter();
    EXPECT_TRUE(ads()->IsSkipAds(e_AdRewardType::DailyAd));
}

TEST_F(Videos, AreAQuietMomentOfTheGamesOwn)
{
    const auto bring = [this] {
        auto& place = player->game.services.rewardedVideos;
        auto quiet = std::make_unique<QuietVideos>();
        static_cast<RewardedVideos&>(*quiet) = *place;
        place = std::move(quiet);
    };
    bring();
    const int64_t before = gold();
    watch();
    EXPECT_TRUE(player->sees("Take a breath"));
    player->pressBack(); // who leaves gets nothing
    player->wait(6);
    EXPECT_FALSE(player->sees("Take a breath"));
    EXPECT_EQ(gold(), before);

    watch();
    player->wait(2);
    show("quiet-video");
    player->wait(2);
    EXPECT_EQ(gold(), before);
    player->wait(2);
    EXPECT_FALSE(player->sees("Take a breath"));
    EXPECT_GT(gold(), before);
}

TEST_F(Videos, OpenTheDaysGiftsOneByOne)
{
    bringVideos(*player);
    tap("dailyAdObj");
    EXPECT_TRUE(IsOpen(e_UiPanel_DailyAd));
    show("daily-videos");
    const int64_t before = gold();
    tap("adBtn");
    player->wait(1);
    EXPECT_GT(gold(), before);
    EXPECT_FALSE(IsOpen(e_UiPanel_DailyAd));
    show("daily-videos-hud");

    tap("dailyAdObj"); // there is a while between two
    show("daily-videos-wait");
    told();
    tap("adBtn");
    EXPECT_EQ(told().rewards, 0);
    closeAll();

    for (int place = 1; place < 4; ++place)
    {
        EXPECT_EQ(ads()->DailyAdRewardIndex, place);
        setUtcNow(utcNow() + Duration(place < 3 ? 11min : 24h)); // the last one ends after midnight
        player->wait(3);
        tap("dailyAdObj"); // from now on, the button plays them
        player->wait(1);
    }
    EXPECT_TRUE(ads()->IsExceededLimit());
    EXPECT_EQ(ads()->GetCurrentDailyAdRewardItemData().reward_kind, e_RewardType::None);
    EXPECT_FALSE(engine::world().find("dailyAdObj"));
    expectAgreement();

    setUtcNow(utcNow() + 24h);
    player->wait(70);
    EXPECT_EQ(ads()->DailyAdRewardIndex, 0) << "a new day";
    tap("dailyAdObj");
    EXPECT_TRUE(IsOpen(e_UiPanel_DailyAd));
}

// Also when midnight comes while one is watched: the new day still has all of its own.
TEST_F(Videos, CountForTheDayOnWhichTheyBegin)
{
    constexpr double betweenQuestions = 60;
    TestVideos& videos = bringVideos(*player);
    const Purse before = purse();
    player->wait(betweenQuestions);
    videos.atOnce = false;
    watch();
    setUtcNow(readInstant(nextMidnight()) + 10s);
    player->wait(2);
    videos.end(true);
    player->wait(betweenQuestions + 2);
    EXPECT_EQ(purse(), (before + Purse{.gold = 300}));
    EXPECT_EQ(ads()->DailyAdRewardIndex, 0);
    expectAgreement();
}

TEST_F(Videos, BringNewGiftsAsADayBegins)
{
    constexpr double betweenQuestions = 60;
    player->wait(betweenQuestions);
    const Instant midnight = readInstant(nextMidnight());
    for (const Duration moment : {Duration(-500ms), Duration(10s)})
    {
        setUtcNow(midnight + moment);
        player->wait(1);
    }
    EXPECT_EQ(ads()->GetDailyAdResetTime(), midnight + 24h);
}

using VideosAtMidnight = AtTheMoment<Videos>;

TEST_P(VideosAtMidnight, BringTheGiftForWhichTheyWereWatched)
{
    TestVideos& videos = bringVideos(*player);
    const Instant midnight = readInstant(nextMidnight());
    setUtcNow(midnight - 1min);
    player->wait(1);
    videos.atOnce = false;
    watch();
    const Purse before = purse();
    press(midnight, [&] { videos.end(true); });
    EXPECT_EQ(purse(), before + Purse{.gold = 300});
}
INSTANTIATE_TEST_SUITE_P(Seconds, VideosAtMidnight, lastSeconds);

// The first numbers for the seed 1, as the generator's description has them.
TEST(Well512Test, IsTheKnownGenerator)
{
    Well512 random(1);
    std::vector<uint32_t> numbers(3);
    std::ranges::generate(numbers, [&] { return random.Next(); });
    EXPECT_EQ(numbers, (std::vector<uint32_t>{1949012718, 3615474933, 2539768312}));
}

} // namespace
