#include "tests/server/server_test.h"

namespace
{

using namespace quillhaven;

class LevelsTest : public ServerTest
{
protected:
    LevelsTest() { server.welcomeDevelopers(true); }

    struct State
    {
        int64_t level, exp, gold, cash;
        bool operator==(const State&) const = default;
    };
    State state()
    {
        const Json told = signIn(account);
        return {told.at(1), told.at(2), told.at(3), told.at(4)};
    }
    void gainExp(int amount)
    {
        ask("saveactivity", {"1", Json::array({{"3", std::to_string(amount), "0"}}), "0", "", "check"});
    }

    const std::string account = beNew();
};

std::ostream& operator<<(std::ostream& out, const auto& state) requires requires
{
    state.level;
}
{
    return out << state.level << ' ' << state.exp << ' ' << state.gold << ' ' << state.cash;
}

TEST_F(LevelsTest, PayEachRewardOnce)
{
    signIn(account);
    gainExp(12 + 24 + 28); // the mark of level 3 waits at 18
    EXPECT_EQ(ask("checklvlup", {"1"}), Json({1, 64}));
    EXPECT_EQ(ask("userlevelup", {"1"}).at(4),
              Json::parse("[[1, 0, 100], [2, 0, 1], [1, 0, 150], [2, 0, 1], [5, 810, 1]]"));
    EXPECT_EQ(ask("userlevelup", {"1"}).at(4), Json::array());
    EXPECT_EQ(state(), (State{3, 28, 1250, 102}));

    EXPECT_EQ(ask("userlevelupmid", {"1", "2", "1"}), Json::array()); // a level that is over
    EXPECT_EQ(ask("userlevelupmid", {"1", "3", "0"}), Json::array()); // its feast is still to come
    EXPECT_EQ(ask("userlevelupmid", {"1", "3", "1"}), Json::parse("[[1, 0, 140]]"));
    EXPECT_EQ(ask("userlevelupmid", {"1", "3", "1"}), Json::array());
    EXPECT_EQ(signIn(account).at(16), 1);

    gainExp(45); // past the mark of level 4
    EXPECT_EQ(ask("userlevelup", {"1"}).at(0), 4);
    gainExp(100);
    EXPECT_EQ(ask("userlevelup", {"1"}).at(4).at(0), Json::parse("[5, 800, 2]")); // what nobody has asked for
    EXPECT_EQ(signIn(account).at(16), 0);
}

TEST_F(LevelsTest, TeachTheWorkersOfAKindAStep)
{
    constexpr int henHouse = 42;
    signIn(account);
    const auto houses = [&] {
        std::vector<Json> found;
        for (const Json& unit : ask("map", {"0"}))
            if (unit.at(1) == henHouse)
                found.push_back(unit);
        return found;
    };
    const std::string guid = std::to_string(houses().at(0).at(0).get<int>());
    const auto learn = [&](const std::string& kind) {
        ask("funitgradeupdate", {"1", guid, kind, "100", Json::array(), "1"});
        return reply.at("retcd");
    };
    EXPECT_EQ(learn("42"), Reply::Refused); // it takes 2 eggs
    ask("buymtrl", Json::parse(R"(["1", [["101", "10"]], "1", "0"])"));
    EXPECT_EQ(learn("41"), Reply::Refused);
    EXPECT_EQ(learn("42"), Reply::Good);
    EXPECT_EQ(learn("42"), Reply::Good);
    EXPECT_EQ(learn("42"), Reply::Refused);
    for (const Json& house : houses())
        EXPECT_EQ(house.at(14), 2);
    const Json told = signIn(account);
    EXPECT_EQ(told.at(3), 1000 - 100 - 200);
    EXPECT_EQ(told.at(15), 2);
}

} // namespace
