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
    };
    for (const auto& [mode, data, code, goldAfter, cashAfter] : cases)
    {
        ask(mode, Json::parse(data));
        EXPECT_EQ(reply.at("retcd"), code) << mode << data;
        EXPECT_EQ(money(), std::pair(goldAfter, cashAfter)) << mode << data;
    }
    EXPECT_EQ(ask("mtrl", {"1"}), Json::parse("[[1, 18], [2, 6], [3, 3], [800, 2], [803, 2], [806, 2]]"));
}

} // namespace
