#include "tests/server/server_test.h"

namespace
{

using namespace quillhaven;

class PlacingTest : public ServerTest
{
protected:
    PlacingTest() { signIn(account); }

    // A unit of this kind, for nothing.
    int64_t place(int kind, int x, int z, bool isReward, int from = 0)
    {
        const auto text = [](int number) { return std::to_string(number); };
        ask("place", {"1",
                      "0",
                      {{"buy", Json::array({{text(kind), text(x), x < 0 ? "-1" : "0", text(z), x < 0 ? "-1" : "0", "0",
                                             "0", "0", text(from), "0", text(isReward)}})}}});
        return reply.at("retcd");
    }

    const std::string account = beNew();
};

TEST_F(PlacingTest, AnAnimalsHouseCostsWhatStandsForTheAnimal)
{
    constexpr int rabbits = 356;
    server.welcomeDevelopers(true);
    ask("testlevelup", {"1", "8"});
    EXPECT_EQ(place(rabbits, 20, 45, false), Reply::Refused);
    ask("buymtrl", Json::parse(R"(["1", [["901", "5"]], "1", "0"])"));
    ASSERT_EQ(reply.at("retcd"), Reply::Good);
    EXPECT_EQ(place(rabbits, 20, 45, false), Reply::Good);
    for (const Json& material : ask("mtrl", {"1"}))
        EXPECT_FALSE(material.at(0) == 901 && material.at(1) > 0);
}

TEST_F(PlacingTest, OneOfEachOfferIsFree)
{
    constexpr int fountain = 70, statue = 68;
    EXPECT_EQ(place(fountain, 20, 45, true), Reply::Refused) << "nobody has offered it";
    EXPECT_EQ(place(fountain, 20, 45, false, -1), Reply::Refused) << "nothing becomes a fountain";
    server.change(signIn(account).at(0), [](Account& player) {
        player.parts["places"].text = // the treasures of the gate and the well are found
            R"({"rows": [[1, [1, 1, 0, 0, 0, 0, 0, "", 2, 0, 1, 0, 0]],
                         [3, [3, 3, 0, 5, 0, 5, 0, "", 2, 0, 1, 0, 0]]], "treasures": [1, 3]})";
    });
    EXPECT_EQ(place(fountain, 20, 45, false), Reply::Refused);
    EXPECT_EQ(place(fountain, 20, 45, true), Reply::Good);
    EXPECT_EQ(place(fountain, 20, 40, true), Reply::Refused);
    EXPECT_EQ(place(statue, -1, -1, true), Reply::Good);
    EXPECT_EQ(ask("inven", {"1", "1"}).at(0).at(1), statue) << "that one went into storage";
}

TEST_F(PlacingTest, ABlueprintHasToBeFoundFirst)
{
    constexpr int pond = 86;
    server.change(signIn(account).at(0), [](Account& player) { player.gold = 5000; });
    EXPECT_EQ(place(pond, 20, 45, false), Reply::Refused);
}

} // namespace
