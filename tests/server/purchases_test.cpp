#include "tests/server/server_test.h"

namespace
{

using namespace quillhaven;

class PurchasesTest : public ServerTest
{
protected:
    std::pair<int64_t, int64_t> money()
    {
        const Json state = signIn(account);
        return {state.at(3), state.at(4)};
    }

    const std::string account = beNew();
};

TEST_F(PurchasesTest, CostWhatTheGameShowsOrNothingHappens)
{
    const auto [gold, cash] = money();
    const struct
    {
        const char *mode, *data;
        int64_t code, goldAfter, cashAfter;
    } cases[] = {
        {"swapcashforgold", R"(["1", "250"])", Reply::Good, gold + 250, cash - 3},
        {"swapcashforgold", R"(["1", "1"])", Reply::Good, gold + 251, cash - 4},
        {"swapcashforgold", R"(["1", "-500"])", Reply::Refused, gold + 251, cash - 4},
        {"swapcashforgold", R"(["1", "100000"])", Reply::Refused, gold + 251, cash - 4},
        {"swapcashforgold", R"(["1", "9223372036854775807"])", Reply::Refused, gold + 251, cash - 4},
        {"swapcashforsp", R"(["1", "-5"])", Reply::Refused, gold + 251, cash - 4},
        {"buymtrl", R"(["1", [["1", "2"], ["2", "3"]], "1", "0"])", Reply::Good, gold + 251, cash - 9},
        {"buymtrl", R"(["1", [["1", "4"]], "1", "1"])", Reply::Good, gold + 235, cash - 9}, // in gold
        {"buymtrl", R"(["1", [["1", "1"], ["1", "-9"]], "1", "0"])", Reply::Refused, gold + 235, cash - 9},
        {"buymtrl", R"(["1", [["77777", "1"]], "1", "0"])", Reply::Refused, gold + 235, cash - 9},
        {"buymtrl", R"(["1", [["1", "1000"]], "1", "0"])", Reply::Refused, gold + 235, cash - 9},
        {"swapcashforsp", R"(["1", "90"])", Reply::Good, gold + 235, cash - 13},
    };
    for (const auto& [mode, data, code, goldAfter, cashAfter] : cases)
    {
        ask(mode, Json::parse(data));
        EXPECT_EQ(reply.at("retcd"), code) << mode << data;
        EXPECT_EQ(money(), std::pair(goldAfter, cashAfter)) << mode << data;
    }
    EXPECT_EQ(ask("mtrl", {"1"}), Json::parse("[[1, 18], [2, 6], [3, 3], [800, 2], [803, 2], [806, 2]]"));
}

TEST_F(PurchasesTest, LooksArePaidOnceAndWornByTheirOwners)
{
    server.change(signIn(account).at(0), [](Account& player) {
        player.cash = 700;
        player.parts["places"].text = // the cart's treasure is found, and with it a look may be chosen
            R"({"rows": [[5, [5, 5, 0, 0, 0, 0, 0, "", 3, 0, 1, 0, 0]]], "treasures": [5]})";
    });
    const auto [gold, cash] = money();
    const auto seen = [](int price) { return Json{"99", "0", std::to_string(price)}; }; // comes back with the answer
    const struct
    {
        const char *mode, *data;
        int64_t code, cashAfter;
        Json ping = {"99"};
    } cases[] = {
        {"buytownskin", R"(["1", "1", "0", "0"])", Reply::Refused, cash}, // the player is too young
        {"buytownskin", R"(["1", "99", "0", "1"])", Reply::Refused, cash},
        {"buytownskin", R"(["1", "1", "0", "1"])", Reply::Good, cash}, // a reward
        {"buytownskin", R"(["1", "1", "0", "1"])", Reply::Refused, cash},
        {"changetownskin", R"(["1", "3", "1"])", Reply::Refused, cash},
        {"castlesetbuy", R"(["1", "2"])", Reply::Refused, cash},          // has no castle in it
        {"castlesetbuy", R"(["1", "61"])", Reply::Ended, cash, seen(40)}, // for less than it costs
        {"castlesetbuy", R"(["1", "61"])", Reply::Good, cash - 80, seen(80)},
        {"castlesetbuy", R"(["1", "61"])", Reply::Good, cash - 160, seen(80)}, // once more, with a time of its own
        {"castlebuy", R"(["1", "62"])", Reply::Good, cash - 410},              // for ever
        {"castlebuy", R"(["1", "62"])", Reply::Refused, cash - 410},
        {"castlesetbuy", R"(["1", "62"])", Reply::Refused, cash - 410, seen(225)},
        {"castlebuy", R"(["1", "99"])", Reply::Refused, cash - 410},
        {"castleselect", R"(["1", "62", "1"])", Reply::Refused, cash - 410},
        {"castleselect", R"(["1", "61", "1"])", Reply::Good, cash - 410},
        {"castledel", R"(["1", "61", "1"])", Reply::Good, cash - 410}, // it has just begun: nothing happens
    };
    for (const auto& [mode, data, code, cashAfter, ping] : cases)
    {
        ask(mode, Json::parse(data), ping);
        EXPECT_EQ(reply.at("retcd"), code) << mode << data;
        EXPECT_EQ(money(), std::pair(gold, cashAfter)) << mode << data;
    }
    EXPECT_EQ(ask("mytownskin", {"1"}), Json::parse("[[1, 1]]"));
    EXPECT_EQ(ask("castleinfo", {"1"}).at(0).at(2), 1);
}

} // namespace
