#include "tests/server/server_test.h"

namespace
{

using namespace quillhaven;

class UpgradesTest : public ServerTest
{
protected:
    Json unitOf(int kind)
    {
        for (const Json& unit : ask("map", {"0"}))
            if (unit.at(1) == kind)
                return unit;
        return Json();
    }
    static std::string guidOf(const Json& unit) { return std::to_string(unit.at(0).get<int>()); }

    std::array<int64_t, 3> goldExpWood()
    {
        int64_t wood = 0;
        for (const Json& row : ask("mtrl", {"1"}))
            if (row.at(0) == 31)
                wood = row.at(1);
        const Json state = signIn(account);
        return {state.at(3), state.at(2), wood};
    }

    const std::string account = beNew();
};

TEST_F(UpgradesTest, AreThereOnceTheirCostsAreCovered)
{
    constexpr int storehouse = 7, cottage = 20;
    using State = std::array<int64_t, 3>;
    server.welcomeDevelopers(true);
    signIn(account);
    const std::string store = guidOf(unitOf(storehouse)), home = guidOf(unitOf(cottage));
    const Json raise{"1", store, "0"}, buyWood = Json::parse(R"(["1", [["31", "4"]], "1", "0"])");
    const struct
    {
        const char *what, *mode;
        Json data;
        int64_t code;
        State after;
        int level;
    } cases[] = {
        {"too early", "funitlevelup", raise, Reply::Refused, {1000, 0, 0}, 1},
        {"level 3", "testlevelup", {"1", "3"}, Reply::Good, {1000, 0, 0}, 1},
        {"no wood", "funitlevelup", raise, Reply::Refused, {1000, 0, 0}, 1},
        {"wood", "buymtrl", buyWood, Reply::Good, {1000, 0, 4}, 1},
        {"as a house", "mergehouse", {"1", "7", store, "20", home}, Reply::Refused, {1000, 0, 4}, 1},
        {"what has no levels", "funitlevelup", {"1", home, "0"}, Reply::Refused, {1000, 0, 4}, 1},
        {"now", "funitlevelup", raise, Reply::Good, {800, 24, 0}, 2},
        {"twice", "funitlevelup", raise, Reply::Refused, {800, 24, 0}, 2},
    };
    for (const auto& [what, mode, data, code, after, level] : cases)
    {
        SCOPED_TRACE(what);
        ask(mode, data);
        EXPECT_EQ(reply.at("retcd"), code);
        EXPECT_EQ(goldExpWood(), after);
        EXPECT_EQ(unitOf(storehouse).at(2), level);
    }
}

// Whoever asks for it outside of one pays.
TEST_F(UpgradesTest, ARecipeCostsNoGoldWhileALessonShowsIt)
{
    constexpr int bakery = 13, price = 400;
    server.welcomeDevelopers(true);
    signIn(account);
    ask("testlevelup", {"1", "4"});
    const std::string guid = guidOf(unitOf(bakery));
    ask("settutorial", {"1", Json::parse("[[0, 1]]")});
    ask("funitlevelup", {"1", guid, "1"});
    EXPECT_EQ(unitOf(bakery).at(2), 2);
    EXPECT_EQ(goldExpWood()[0], 1000);

    const std::string other = beNew();
    signIn(other);
    ask("testlevelup", {"1", "4"});
    ask("settutorial", {"1", Json::parse("[[0, 2]]")});
    ask("funitlevelup", {"1", guidOf(unitOf(bakery)), "1"});
    EXPECT_EQ(signIn(other).at(3), 1000 - price);
}

} // namespace
