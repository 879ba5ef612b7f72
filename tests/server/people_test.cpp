#include "server/coupons.h"
#include "server/town/residents.h"
#include "tests/server/server_test.h"

namespace
{

using namespace quillhaven;

class PeopleTest : public ServerTest
{
protected:
    enum Column
    {
        Id,
        Kind,
        Grade,
        Served,
        Rested,
        Wish,
        TaskDone,
        Place,
    };

    static constexpr int wheat = 1;

    void SetUp() override { signIn(account); }

    Json people() { return ask("mypeople", {"0"}).at(0); }

    void change(const std::function<void(Account&)>& how) { server.change(guid, how); }

    const std::string account = beNew();
    const int64_t guid = signIn(account).at(0);
};

TEST_F(PeopleTest, AWishTakesGoodsAndPaysOnce)
{
    ASSERT_EQ(people().size(), 1u) << "somebody lives here from the first day";
    change([](Account& player) { player.materials[wheat] = 9; });
    const Json wish = ask("mtrlpeople", {"1", "1", "0"});
    EXPECT_EQ(people()[0].at(Wish), wish);
    ASSERT_EQ(wish.at(0), wheat) << "nothing else is known yet";
    const int amount = wish.at(1), exp = wish.at(2), gold = wish.at(3);

    ask("mtrlpeoplereward", {"1", "1", "0", "0"});
    EXPECT_EQ(reply.at("retcd"), Reply::Good);
    change([&](Account& player) {
        EXPECT_EQ(player.materials[wheat], 9 - amount);
        EXPECT_EQ(player.gold, 1000 + gold);
        EXPECT_EQ(player.exp, exp);
    });
    EXPECT_EQ(people()[0].at(Served), 1);
    EXPECT_TRUE(people()[0].at(Wish).empty());
    for (const auto* again : {"mtrlpeoplereward", "mtrlpeople"})
    {
        ask(again, {"1", "1", "0", "0"});
        EXPECT_EQ(reply.at("retcd"), Reply::Refused) << again;
    }
}

TEST_F(PeopleTest, AWishThatHadItsTimeCostsNothing)
{
    ask("mtrlpeople", {"1", "1", "0"});
    ask("mtrlpeoplereward", {"1", "1", "1", "0"});
    EXPECT_EQ(reply.at("retcd"), Reply::Good);
    EXPECT_EQ(people()[0].at(Served), 0);
    EXPECT_TRUE(people()[0].at(Wish).empty());
    EXPECT_FALSE(people()[0].at(Rested).get<std::string>().empty());
}

TEST_F(PeopleTest, AreInvitedPlacedAndRaisedForTheirPrice)
{
    constexpr int gardener = 1, price = 200, firstRise = 100;
    const Json bought = ask("buypeople", {"1", gardener});
    const std::string id = bought.at(0).dump();
    EXPECT_EQ(people()[1].at(Place), 1) << "she waits for a place";
    ask("peopleupdate", {"1", id, "0"});
    EXPECT_EQ(people()[1].at(Place), 0);

    ask("peoplegradeup", {"1", id});
    EXPECT_EQ(reply.at("retcd"), Reply::Refused) << "nobody has done her a favour yet";
    change([&](Account& player) { player.part<Residents>().byId.at(bought.at(0)).served = 3; });
    EXPECT_EQ(ask("peoplegradeup", {"1", id}), Json({bought.at(0), 2}));
    EXPECT_EQ(people()[1].at(Served), 0);

    ask("buypeople", {"1", gardener});
    EXPECT_EQ(reply.at("retcd"), Reply::Refused) << "there is only one of her";
    change([&](Account& player) { EXPECT_EQ(player.gold, 1000 - price - firstRise); });
}

TEST_F(PeopleTest, BringSomethingNowAndThen)
{
    int64_t before = 0;
    change([&](Account& player) { before = player.materials[wheat]; });
    EXPECT_EQ(ask("peopletimetask", {"1", "1"}).size(), 1u);
    ask("peopletimetask", {"1", "1"});
    EXPECT_EQ(reply.at("retcd"), Reply::Refused) << "not so soon";
    change([=](Account& player) { EXPECT_EQ(player.materials[wheat], before + 1); });
}

TEST_F(PeopleTest, TakeACouponForGoods)
{
    constexpr int corn = 2, coupon = Coupons::ForResidents;
    int64_t before = 0;
    change([&](Account& player) {
        before = player.materials[corn];
        player.part<Coupons>().held[coupon] = 1;
    });
    const Json goods = Json::parse(R"(["1", [["2", "4"]], "1", "0", "3", ["8", "1"], "8"])");
    for (const auto expected : {Reply::Good, Reply::Refused})
    {
        ask("buymtrl", goods);
        EXPECT_EQ(reply.at("retcd"), expected);
    }
    change([=](Account& player) {
        EXPECT_EQ(player.materials[corn], before + 4);
        EXPECT_EQ(player.cash, 100);
    });
}

TEST_F(PeopleTest, OfOtherTownsAreTheirMayors)
{
    const std::string host = std::to_string(guid);
    ask("peoplenewmarks", {"1", {"4", "2"}});
    ask("buypeople", {"1", "1"});
    signIn(beNew("another device"));
    EXPECT_EQ(people().size(), 1u);
    const Json theirs = ask("mypeople", {host});
    EXPECT_EQ(theirs.at(0).size(), 2u);
    EXPECT_EQ(theirs.at(1), Json({2, 4}));
}

} // namespace
