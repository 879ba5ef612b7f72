// What the server gives to those who come back each day, and on the wheel of fortune.
#include "engine/time_values.h"
#include "server/game_tables.h"
#include "server/social/mailbox.h"
#include "services/ad_reward_type.h"
#include "tests/server/server_test.h"

namespace
{

using namespace quillhaven;

class DailyGiftsTest : public ServerTest
{
protected:
    DailyGiftsTest() { me = signIn(beNew()).at(0); }

    void sleep(int days = 1) { setUtcNow(utcNow() + days * 24h); }
    int64_t refusal() const { return reply.at("retcd"); }

    template <class Value>
    Value of(Value Account::*what)
    {
        Value value{};
        server.change(me, [&](Account& account) { value = account.*what; });
        return value;
    }
    size_t letters()
    {
        size_t count = 0;
        server.change(me, [&](Account& account) { count = account.part<Mailbox>().letters.size(); });
        return count;
    }

    int64_t me = 0;
};

TEST_F(DailyGiftsTest, GrowForThreeDaysInARow)
{
    const struct
    {
        int sleeps, day;
        size_t gifts;
    } visits[] = {{0, 1, 1}, {0, 1, 0}, {1, 2, 1}, {1, 3, 4}, {1, 1, 1}, {1, 2, 1}, {2, 1, 1}};
    for (const auto& [sleeps, day, gifts] : visits)
    {
        sleep(sleeps);
        const size_t before = letters();
        const Json data = ask("dailybonusinfo", {me, "EN"});
        EXPECT_EQ(data.at(0), day);
        EXPECT_EQ(data.at(3).size(), gifts);
        EXPECT_EQ(letters(), before + (gifts > 0));
    }
}

TEST_F(DailyGiftsTest, WelcomeNewcomersForFourDays)
{
    for (int day = 1; day <= 5; ++day, sleep())
    {
        const Json data = ask("dailynewinfo", {me, "EN"});
        EXPECT_EQ(data.at(1), std::min(day, 4));
        EXPECT_EQ(data.at(2).size(), day <= 4 ? 1u : 0u);
        EXPECT_TRUE(ask("dailynewinfo", {me, "EN"}).at(2).empty()) << "once a day";
    }
}

// Both lie in the mailbox. The day's own has a window only for those who ask for it.
TEST_F(DailyGiftsTest, OpenOneWindowForNewcomers)
{
    for (const bool isAsked : {false, true})
    {
        ask("dailynewinfo", {me, "EN"});
        const size_t before = letters();
        EXPECT_EQ(ask("dailybonusinfo", {me, "EN"}, {"1", int(isAsked)}).at(3).empty(), !isAsked);
        EXPECT_EQ(letters(), before + 1);
        sleep();
    }
}

TEST_F(DailyGiftsTest, KeepTheNoticesForAStartWithoutANewcomersGift)
{
    const std::string id = beNew("another device");
    const size_t all = tableRows(engine::Folder("content/tables"), "noticepopup.json").size();
    const auto areNoticesNew = [&] {
        signIn(id);
        return reply.at("knownNotices").size() < all;
    };
    me = signIn(id).at(0);
    server.change(me, [](Account& account) { account.level = 7; });
    EXPECT_FALSE(areNoticesNew());
    ask("dailynewinfo", {me, "EN"});
    EXPECT_TRUE(areNoticesNew());
    sleep();
    EXPECT_FALSE(areNoticesNew());
    ask("dailynewinfo", {me, "EN"});
    EXPECT_FALSE(areNoticesNew()) << "they were read yesterday";
}

TEST_F(DailyGiftsTest, TurnTheWheelForWhatItCosts)
{
    constexpr int cash = 2, star = 17, video = int(e_AdRewardType::Roulette);
    EXPECT_EQ(ask("rouletteinfo", {me, 3}).at(0), 1);
    ask("roulettereward", {me});
    EXPECT_EQ(refusal(), 0);
    ask("roulettereward", {me});
    EXPECT_EQ(refusal(), Reply::Refused) << "it was the free one";
    ask("roulettecash", {me, star});
    EXPECT_EQ(refusal(), Reply::Refused) << "there are no stars yet";

    for (const bool isFirst : {true, false})
    {
        ask("adreward", {me, video, 0});
        EXPECT_EQ(refusal() == 0, isFirst);
    }
    EXPECT_EQ(ask("roulettereward", {me}).at(2).at(8), 0);

    int turns = 0;
    for (const int price : {5, 10, 15, 20, 20})
    {
        const int64_t before = of(&Account::cash);
        EXPECT_EQ(ask("roulettecash", {me, cash}).at(0), ++turns);
        EXPECT_EQ(of(&Account::cash), before - price);
    }
    server.change(me, [](Account& account) { account.cash = 3; });
    ask("roulettecash", {me, cash});
    EXPECT_EQ(refusal(), Reply::Refused);
    sleep();
    const Json tomorrow = ask("rouletteinfo", {me, 3});
    EXPECT_EQ(tomorrow.at(0), 5) << "what was paid for stays";
    EXPECT_EQ(tomorrow.at(4), 0);
}

// All that it gives arrives, and the star empties the pot.
TEST_F(DailyGiftsTest, TheWheelKeepsWhatItPromises)
{
    constexpr int gold = 1, star = 17;
    server.change(me, [](Account& account) { account.cash = 100'000; });
    int stars = 0;
    for (int turn = 0; turn < 150; ++turn)
    {
        const Json before = ask("roulettecash", {me, 2});
        const int64_t had = of(&Account::gold);
        const Json won = ask("roulettereward", {me});
        const Json& prize = won.at(1);
        EXPECT_EQ(prize, before.at(1).at(won.at(0).get<size_t>()));
        const bool isStar = prize.at(0) == star;
        stars += isStar;
        EXPECT_EQ(of(&Account::gold) - had, isStar || prize.at(0) == gold ? prize.at(2).get<int64_t>() : 0);
        EXPECT_EQ(won.at(2).at(2), stars);
        EXPECT_EQ(won.at(2).at(3), isStar ? Json(300) : Json(before.at(3).get<int64_t>() + 50));
    }
}

} // namespace
