#include "server/social/friends.h"

#include <algorithm>

#include "server/guild/hall.h"
#include "server/shops/orders.h"
#include "tests/server/server_test.h"

namespace
{

using namespace quillhaven;

class FriendsTest : public ServerTest
{
protected:
    enum Place // in the answer to "friends"
    {
        Limit,
        Count,
        Known,
        Recommended
    };

    int64_t enter(const std::string& socialId) { return signIn(socialId).at(0); }
    int64_t befriend(int64_t who)
    {
        ask("addfriend", {me, who});
        return reply.at("retcd");
    }
    static std::vector<int64_t> idsOf(const Json& rows)
    {
        std::vector<int64_t> ids;
        for (const Json& row : rows)
            ids.push_back(row.at(0));
        return ids;
    }

    const std::string first = beNew("one device"), second = beNew("another");
    int64_t other = enter(second), me = enter(first);
};

using Ids = std::vector<int64_t>;

TEST_F(FriendsTest, AreKnownToBothSides)
{
    EXPECT_EQ(befriend(other), Reply::Good);
    EXPECT_EQ(befriend(other), Reply::Good) << "the answer was lost";
    EXPECT_EQ(befriend(me), Reply::Refused);
    EXPECT_EQ(befriend(77), Reply::Refused) << "nobody";
    const Json list = ask("friends", {me, 0});
    EXPECT_EQ(list.at(Count), 1);
    EXPECT_EQ(list.at(Known).at(0).at(4), 0) << "only one has asked";

    std::swap(me, other);
    enter(second);
    EXPECT_EQ(std::ranges::count(idsOf(ask("useraddedfriend", {me})), other), 1);
    EXPECT_EQ(befriend(other), Reply::Good);
    EXPECT_EQ(ask("friends", {me, 0}).at(Known).at(0).at(4), 1) << "now both have";
    EXPECT_EQ(std::ranges::count(idsOf(ask("useraddedfriend", {me})), other), 0);

    ask("delfriend", {me, other});
    EXPECT_EQ(ask("friends", {me, 0}).at(Count), 0);
    EXPECT_EQ(std::ranges::count(idsOf(ask("useraddedfriend", {me})), other), 1) << "the other has not parted";
}

TEST_F(FriendsTest, AreRecommendedUntilTheyAreKnown)
{
    EXPECT_EQ(idsOf(ask("friends", {me, 0}).at(Recommended)), (Ids{100, 101, 102, 103, 104}));
    befriend(100);
    befriend(102);
    EXPECT_EQ(idsOf(ask("friends", {me, 0}).at(Recommended)), (Ids{101, 103, 104, 105}));
}

TEST_F(FriendsTest, LackSomethingNowAndThenAndHelpersArePaid)
{
    constexpr int calls = 4, elephant = firstElephantBoard;
    for (int64_t guid = 100; guid < 124; ++guid)
        befriend(guid);
    const Json asking = ask("friends", {me, 0}).at(calls);
    ASSERT_EQ(asking.size(), 8u) << "one of three";
    const int64_t asker = asking.at(0).at(0);
    BoardOrder order;
    server.change(asker, [&](Account& who) { order = who.part<Orders>().elephants.at(elephant); });
    const OrderedGoods& wanted = order.goods.front();
    server.change(me, [&](Account& player) { player.materials[wanted.material] = wanted.amount; });
    ask("npcshoprewardone", {me, elephant, 0, asker, order.stamp, 0, {"0", "0", "0"}});
    EXPECT_EQ(reply.at("retcd"), Reply::Good);
    EXPECT_EQ(reply.at("data").at(2).at(0), wanted.gold);
    EXPECT_EQ(ask("friends", {me, 0}).at(calls).size(), 7u);
}

TEST_F(FriendsTest, AreInAGuild)
{
    constexpr int name = 9, number = 16;
    for (int64_t guid = 100; guid < 124; ++guid)
    {
        const Json card = ask("fuinfo", {me, guid}).at(0);
        EXPECT_EQ(card.at(number) == 0, card.at(name) == "") << guid;
    }
    EXPECT_EQ(ask("fuinfo", {me, 102}).at(0).at(name), "The Early Birds") << "its master";
    EXPECT_EQ(ask("fuinfo", {me, other}).at(0).at(name), "");

    int64_t sentAway = 0;
    server.change(me, [&](Account& player) {
        joinGuild(player, standingGuilds(Folder("content/tables")).front());
        sentAway = player.part<Guild>().members.back();
        sendAway(player.part<Guild>(), sentAway);
    });
    EXPECT_EQ(ask("fuinfo", {me, 102}).at(0).at(name), "The Early Birds") << "it is the player's own by now";
    EXPECT_NE(ask("fuinfo", {me, sentAway}).at(0).at(name), "The Early Birds");
}

TEST_F(FriendsTest, LeaveTheirPlaceToOthersWhenTheyGoForGood)
{
    befriend(other);
    const std::string key = sessionKey;
    enter(second);
    leaveForGood(other, second);
    sessionKey = key;
    const auto places = [this] {
        size_t taken = 0;
        server.change(me, [&](Account& player) { taken = friendsOf(player).size(); });
        return taken;
    };
    EXPECT_EQ(places(), 0u);
    EXPECT_EQ(befriend(other), Reply::Ended);
    ask("spgift", {me, other});
    EXPECT_EQ(reply.at("retcd"), Reply::Ended);

    server.change(me, [&](Account& player) { player.part<Friends>().added = {other}; }); // as it once was
    EXPECT_EQ(ask("friends", {me, 0}).at(Count), 0);
    EXPECT_EQ(places(), 0u);
}

TEST_F(FriendsTest, HaveALimit)
{
    constexpr int64_t tooMany = 1205;
    server.change(me, [](Account& player) {
        for (int64_t i = 0; i < 30; ++i)
            player.part<Friends>().added.insert(5000 + i);
    });
    EXPECT_EQ(befriend(100), tooMany);
}

TEST_F(FriendsTest, AreFoundByAPartOfTheirNamePageByPage)
{
    const Json page = ask("findbynick", {me, "LIN", 0});
    EXPECT_EQ(page.at(0), 0);
    EXPECT_EQ(idsOf(page.at(1)), Ids{101});
    Ids all;
    int64_t next = 0, pages = 0;
    do
    {
        const Json some = ask("findbynick", {me, "i", next});
        next = some.at(0);
        for (const int64_t id : idsOf(some.at(1)))
            all.push_back(id);
        ++pages;
    } while (next != 0 && pages < 9);
    EXPECT_GT(pages, 1);
    EXPECT_EQ(std::set(all.begin(), all.end()).size(), all.size()) << "nobody comes twice";
    EXPECT_EQ(std::ranges::count(all, me), 0);
}

TEST_F(FriendsTest, KeepTheirMoneyToThemselves)
{
    const Json mine = ask("fuinfo", {me, me, 0}).at(0), theirs = ask("fuinfo", {me, other, 0}).at(0);
    EXPECT_GT(mine.at(3), 0);
    EXPECT_EQ(theirs.at(3), 0);
    EXPECT_EQ(theirs.at(0), other);
    EXPECT_EQ(ask("fuinfo", {me, 77, 0}), Json::array()) << "nobody";
}

} // namespace
