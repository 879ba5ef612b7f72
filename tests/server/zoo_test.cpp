#include "server/animal_board.h"
#include "services/ad_reward_type.h"
#include "tests/server/server_test.h"

namespace
{

using namespace quillhaven;

class ZooTest : public ServerTest
{
protected:
    ZooTest()
    {
        server.change(signIn(account).at(0), [](Account& player) {
            townOf(player, Folder("content/tables"));
            player.town.units[9000] = {.guid = 9000, .kind = rabbits};
            player.materials = {{carrot, 100}, {track, 60}};
        });
    }

    int64_t codeOf(const char* mode, const Json& data)
    {
        ask(mode, data);
        return reply.at("retcd");
    }
    int64_t feed() { return codeOf("feedanimal", {"1", std::to_string(rabbits)}); }

    static constexpr int rabbits = 356, carrot = 3, track = 901;
    const std::string account = beNew();
};

TEST_F(ZooTest, AFullAnimalEatsNothing)
{
    EXPECT_EQ(feed(), Reply::Good);
    EXPECT_EQ(feed(), Reply::Refused);
    setUtcNow(utcNow() + 17min);
    EXPECT_EQ(feed(), Reply::Good);
    EXPECT_EQ(reply.at("data"), Json({2, 0}));
}

TEST_F(ZooTest, FondnessEndsWhereTheRankDoesAndGoesOnWithTheNext)
{
    const auto feedOften = [&](int times) {
        for (int i = 0; i < times; ++i, setUtcNow(utcNow() + 17min))
            ASSERT_EQ(feed(), Reply::Good);
    };
    feedOften(40);
    EXPECT_EQ(reply.at("data"), Json({5, 80})) << "as fond as its rank allows";
    EXPECT_EQ(codeOf("levelupanimal", {"1", "356"}), Reply::Good);
    feedOften(1);
    EXPECT_EQ(reply.at("data").at(0), 6);
    EXPECT_EQ(codeOf("levelupanimal", {"1", "356"}), Reply::Good);
    EXPECT_EQ(codeOf("levelupanimal", {"1", "356"}), Reply::Refused) << "it has grown up";
}

TEST_F(ZooTest, ABoardHasFreeKeysAndThenItsPrice)
{
    const Json board = ask("animaldungeon", {"1", "1"});
    const auto tiles = int(board.at(7).size());
    EXPECT_EQ(board.at(2), AnimalBoard::freeKeys);
    EXPECT_GT(tiles, AnimalBoard::freeKeys);
    EXPECT_EQ(board.at(10), 1);
    const auto open = [&](int tile, bool inCash) {
        return codeOf("animalstage", {"1", std::to_string(tile), inCash ? "1" : "0", "0", "-1"});
    };
    EXPECT_EQ(open(0, true), Reply::Refused) << "there are keys";
    for (int tile = 0; tile < AnimalBoard::freeKeys; ++tile)
        EXPECT_EQ(open(tile, false), Reply::Good);
    EXPECT_EQ(open(0, true), Reply::Refused) << "it is open";
    EXPECT_EQ(open(AnimalBoard::freeKeys, false), Reply::Refused);
    EXPECT_EQ(open(AnimalBoard::freeKeys, true), Reply::Good);
    EXPECT_EQ(reply.at("data"), Json({board.at(6).at(0), 0, AnimalBoard::freeKeys + 1}));
    const auto watch = [&] {
        return codeOf("adreward", {"1", std::to_string(int(e_AdRewardType::AnimalDungeon)), "0"});
    };
    EXPECT_EQ(watch(), Reply::Good);
    EXPECT_EQ(watch(), Reply::Refused) << "there is one video a day";
    EXPECT_EQ(open(AnimalBoard::freeKeys + 1, false), Reply::Good) << "with the key for the video";
    EXPECT_EQ(ask("animaldungeon", {"1", "1"}).at(10), 0) << "the legend introduces itself once";
}

TEST_F(ZooTest, ABoardLastsUntilTheNextOneIsShown)
{
    setUtcNow(*parseInstant("270130235900"));
    const Json shown = ask("animaldungeon", {"1", "1"});
    setUtcNow(utcNow() + 2min);
    EXPECT_EQ(codeOf("animalstage", {"1", "0", "0", "0", "-1"}), Reply::Good);
    EXPECT_EQ(reply.at("data"), Json({0, AnimalBoard::freeKeys - 1, 1}));

    const Json next = ask("animaldungeon", {"1", "1"});
    EXPECT_NE(next.at(1), shown.at(1)) << "at the end of a month, too";
    EXPECT_EQ(next.at(4), Json::array());
}

} // namespace
