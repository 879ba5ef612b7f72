#include "tests/server/server_test.h"

namespace
{

using namespace quillhaven;

TEST_F(ServerTest, OpensAnAreaForItsPriceAlone)
{
    const std::string account = beNew();
    const auto money = [&] {
        const Json state = signIn(account);
        return std::pair<int64_t, int64_t>(state.at(3), state.at(4));
    };
    const auto [gold, cash] = money();
    const struct
    {
        const char* why;
        int level, area;
        int64_t code, cashSpent, goldAfter, cashAfter;
    } cases[] = {
        {"clear from the start", 9, 2, Reply::Refused, 0, gold, cash},
        {"no such area", 9, 99, Reply::Refused, 0, gold, cash},
        {"level too low", 1, 4, Reply::Refused, 0, gold, cash},
        {"beside no clear one", 9, 7, Reply::Refused, 0, gold, cash},
        {"in gold", 1, 3, Reply::Good, 0, gold - 100, cash},
        {"twice", 1, 3, Reply::Refused, 0, gold - 100, cash},
        {"gold and a material are missing", 6, 7, Reply::Good, 20, 0, cash - 20},
        {"only cash is left", 9, 9, Reply::Good, 53, 0, cash - 73},
        {"too little cash", 9, 8, Reply::Refused, 0, 0, cash - 73},
    };
    server.welcomeDevelopers(true);
    for (const auto& [why, level, area, code, cashSpent, goldAfter, cashAfter] : cases)
    {
        SCOPED_TRACE(why);
        ask("testlevelup", {"1", std::to_string(level)});
        const Json answer = ask("unlockfarea", {"1", "1", std::to_string(area), "1"});
        EXPECT_EQ(reply.at("retcd"), code);
        if (code == Reply::Good)
            EXPECT_EQ(answer, Json::array({cashSpent}));
        EXPECT_EQ(money(), std::pair(goldAfter, cashAfter));
    }

    const Json opened = Json::parse("[1, 2, 3, 7, 9]");
    const std::string guid = signIn(account).at(0).dump();
    EXPECT_EQ(ask("farea", {guid, "1"}), opened);
    signIn(beNew("a friend's device"));
    EXPECT_EQ(ask("farea", {guid, "1"}), opened);
    EXPECT_EQ(ask("farea", {"77777", "1"}), Json::parse("[1, 2]"));
}

} // namespace
