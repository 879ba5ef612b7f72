#include "server/wardrobe.h"

#include "tests/server/server_test.h"

namespace
{

using namespace quillhaven;

class WardrobeTest : public ServerTest
{
protected:
    WardrobeTest() { me = signIn(beNew()).at(0); }

    int64_t make(const Json& costumes, const std::string& sex)
    {
        ask("charinit", {id(), "vmku", costumes, sex});
        return reply.at("retcd");
    }
    Json worn()
    {
        Json kinds = Json::array();
        const Json all = ask("charlist", {id(), "0"});
        for (const Json& costume : all.at(1))
            kinds.push_back(costume.at(0));
        return kinds;
    }
    std::string id() const { return std::to_string(me); }

    int64_t me = 0;
};

TEST_F(WardrobeTest, ANewcomerChoosesOnceWhoTheyAre)
{
    EXPECT_EQ(ask("charlist", {id(), "0"}), Json::array());
    EXPECT_EQ(make({"133", "134", "8"}, "1"), Reply::Refused) << "a man in a dress";
    EXPECT_EQ(make({"12", "134", "8"}, "2"), Reply::Refused) << "in what costs money";
    EXPECT_EQ(make({"133", "4", "8"}, "2"), Reply::Refused) << "with two heads";
    EXPECT_EQ(ask("charlist", {id(), "0"}), Json::array());

    const Json first = ask("chardefault", "[]");
    EXPECT_EQ(make({"133", "134", "8"}, "2"), Reply::Good);
    EXPECT_EQ(worn(), (Json{17, 133, 134, 8}));
    EXPECT_EQ(first.at(1), (Json{133, 134, 7}));
    EXPECT_EQ(make({"131", "132", "7"}, "1"), Reply::Good) << "asked twice";
    const Json all = ask("charlist", {id(), "1"});
    EXPECT_EQ(all.at(0), 2);
    EXPECT_EQ(all.at(1).size(), 7u) << "with all skins";
}

TEST_F(WardrobeTest, ClothesEarnByTheServersTimeAndNoMoreThanADay)
{
    constexpr int strawHat = 11; // 30 gold an hour
    int64_t key = 0;
    server.change(me, [&](Account& player) { key = player.part<Wardrobe>().add(strawHat, true); });
    const auto earned = [&] { return ask("charskillreward", {id(), {std::to_string(key)}}); };
    const auto gold = [&] {
        int64_t now = 0;
        server.change(me, [&](const Account& player) { now = player.gold; });
        return now;
    };
    const int64_t before = gold();
    EXPECT_EQ(earned(), (Json{{1, 0}}));
    setUtcNow(utcNow() + 90min);
    EXPECT_EQ(earned(), (Json{{1, 45}}));
    EXPECT_EQ(earned(), (Json{{1, 0}}));
    setUtcNow(utcNow() + 72h);
    EXPECT_EQ(earned(), (Json{{1, 720}}));
    EXPECT_EQ(gold(), before + 765);
    ask("charskillreward", {id(), {"999"}});
    EXPECT_EQ(reply.at("retcd"), Reply::Refused);
}

} // namespace
