/*
 * Compares the town's shop and its dealer with what the market wants on a day. wantedIn() works
 * that out from the stored account and the tables, and the shop is then asked over the network.
 * The date is fixed, and the tests move on from it.
 */
#include "server/game_tables.h"
#include "server/social/stalls.h"
#include "tests/server/server_test.h"

namespace
{

using namespace quillhaven;

class TownShopTest : public ServerTest
{
protected:
    TownShopTest()
    {
        setUtcNow(readInstant("270301120000"));
        change([](Account& player) {
            player.level = 11; // which brings a crop
            player.cash = 1000;
        });
    }

    void change(const std::function<void(Account&)>& how) { server.change(me, how); }

    std::set<int> wantedIn(Duration time)
    {
        std::vector<int> wanted;
        change([&](Account& player) { wanted = wantedOn(utcNow() + time, player, Folder("content/tables")); });
        return {wanted.begin(), wanted.end()};
    }

    // Signed in before the constructor's body runs, which needs it for change().
    int64_t me = signIn(beNew()).at(0);
};

TEST_F(TownShopTest, SellsNothingForWhichTheMarketPaysDouble)
{
    constexpr int own = 1, goods = 5, material = 1;
    for (int day = 0; day < 30; ++day)
    {
        const std::set<int> today = wantedIn(0h), tomorrow = wantedIn(24h);
        // The shop is kept in the head of the loop because the lines are read from inside it.
        // Tomorrow counts too, or goods could be bought a day ahead and sold for double.
        for (const Json shop = ask("npcstore", {me, 11}); const Json& line : shop.at(own).at(goods))
            EXPECT_FALSE(today.contains(line.at(material)) || tomorrow.contains(line.at(material))) << line;
        setUtcNow(utcNow() + 24h);
    }
}

TEST_F(TownShopTest, HasADealerWhoKnowsWhatThingsAreWorthAndTheNextCrop)
{
    constexpr int dealer = 236, nextCrop = 7, theOneAfter = 8;
    ask("npcstorehiredealer", {me, dealer, 0});
    // At level 11 crop 7 can be ordered already, but not crop 8.
    for (const auto& [crop, told] : {std::pair(nextCrop, Reply::Good), {theOneAfter, Reply::Refused}})
    {
        ask("npcstorefinddealeritem", {me, crop});
        EXPECT_EQ(reply.at("retcd"), told) << crop;
    }
    for (const int wanted : wantedIn(0h))
    {
        const Folder tables("content/tables");
        const Json& material = tableRow(tableRows(tables, "material.json"), "material_index", wanted);
        // Three pieces with a least cost of 4 must cost more than 24.
        for (const Json& offer : ask("npcstorefinddealeritem", {me, wanted}))
            EXPECT_GT(offer.at(2), 2 * offer.at(1).get<int>() * material.at("min_cost").get<int>()) << wanted;
    }
}

} // namespace
