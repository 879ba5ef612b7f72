#include "tests/server/server_test.h"

namespace
{

using namespace quillhaven;

class ProductionTest : public ServerTest
{
protected:
    // The town's first building of this kind that makes this, or nothing yet for 0; and so on.
    std::string find(int kind, int material, int skip = 0)
    {
        for (const Json& unit : ask("map", {"0"}))
        {
            const Json& made = unit.at(11);
            if (unit.at(1) == kind && (made.empty() ? 0 : made.at(0).at(0).get<int>()) == material && skip-- == 0)
                return std::to_string(unit.at(0).get<int>());
        }
        return "none";
    }

    struct Wealth
    {
        int64_t gold, cash, exp, wheat, wood;
        bool operator==(const Wealth&) const = default;
    };
    Wealth wealth()
    {
        const Json goods = ask("mtrl", {"1"});
        const auto held = [&](int material) {
            for (const Json& row : goods)
                if (row.at(0) == material)
                    return row.at(1).get<int64_t>();
            return int64_t();
        };
        const Wealth now{0, 0, 0, held(1), held(31)};
        const Json state = signIn(account);
        return {state.at(3), state.at(4), state.at(2), now.wheat, now.wood};
    }

    const std::string account = beNew();
};

TEST_F(ProductionTest, IsPaidForOnceAndHandedOutOnce)
{
    signIn(account);
    const std::string ripe = find(39, 1), second = find(39, 1, 1), green = find(39, 6), sawmill = find(8, 0),
                      henHouse = find(42, 0);
    const auto sow = [](const std::string& field, int material, int more = 0) {
        return Json{"1", {{field, material, "1", more, "0", "0", "0", "0", "0"}}};
    };
    const Json saw{"1", sawmill, "31", "1", "0", "0", "0", "0", "0", "0"}, take{"1", sawmill, "31", "1", "6"};
    const struct
    {
        const char *what, *mode;
        Json data;
        int64_t code;
        Wealth after;
    } cases[] = {
        {"green", "collectprodtaskfield", {"1", {green}}, Reply::Refused, {1000, 100, 0, 12, 0}},
        {"ripe and green", "collectprodtaskfield", {"1", {ripe, green}}, Reply::Refused, {1000, 100, 0, 12, 0}},
        {"twice at once", "collectprodtaskfield", {"1", {ripe, ripe}}, Reply::Refused, {1000, 100, 0, 12, 0}},
        {"ripe", "collectprodtaskfield", {"1", {ripe, second}}, Reply::Good, {1000, 100, 2, 16, 0}},
        {"again", "collectprodtaskfield", {"1", {ripe}}, Reply::Refused, {1000, 100, 2, 16, 0}},
        {"of a higher level", "setprodtaskfield", sow(ripe, 2), Reply::Refused, {1000, 100, 2, 16, 0}},
        {"made up", "setprodtaskfield", sow(ripe, 1, 500), Reply::Refused, {1000, 100, 2, 16, 0}},
        {"seeds", "setprodtaskfield", sow(ripe, 1), Reply::Good, {1000, 100, 2, 16, 0}},
        {"on seeds", "setprodtaskfield", sow(ripe, 1), Reply::Refused, {1000, 100, 2, 16, 0}},
        {"in a workshop", "setprodtaskfield", sow(sawmill, 1), Reply::Refused, {1000, 100, 2, 16, 0}},
        {"nowhere", "setprodtaskfield", sow("77777", 1), Reply::Refused, {1000, 100, 2, 16, 0}},
        {"wood", "setprodtask", saw, Reply::Good, {998, 100, 2, 16, 0}},
        {"too early", "collectprodtask", take, Reply::Refused, {998, 100, 2, 16, 0}},
        {"finished for cash", "instantprodtask", {"1", sawmill, "1", "0", "0"}, Reply::Good, {998, 99, 2, 16, 0}},
        {"done", "collectprodtask", take, Reply::Good, {998, 99, 6, 16, 1}},
        {"done again", "collectprodtask", take, Reply::Refused, {998, 99, 6, 16, 1}},
        {"a later slot first", "unlockslot", {"1", henHouse, "5"}, Reply::Refused, {998, 99, 6, 16, 1}},
        {"a slot for gold", "unlockslot", {"1", henHouse, "4"}, Reply::Good, {698, 99, 6, 16, 1}},
        {"a slot for cash", "unlockslot", {"1", henHouse, "5"}, Reply::Good, {698, 89, 6, 16, 1}},
        {"no more slots", "unlockslot", {"1", henHouse, "6"}, Reply::Refused, {698, 89, 6, 16, 1}},
    };
    for (const auto& [what, mode, data, code, after] : cases)
    {
        SCOPED_TRACE(what);
        ask(mode, data);
        EXPECT_EQ(reply.at("retcd"), code);
        const Wealth now = wealth();
        EXPECT_EQ(now, after) << now.gold << ' ' << now.cash << ' ' << now.exp << ' ' << now.wheat << ' ' << now.wood;
    }
}

TEST_F(ProductionTest, FillsLevels)
{
    server.welcomeDevelopers(true);
    signIn(account);
    ask("testlevelup", {"1", "1"});
    for (const int kind : {1, 2, 3}) // what is ripe in the first town brings 2 + 2 + 6
        for (std::string field = find(39, kind); field != "none"; field = find(39, kind))
            ask("collectprodtaskfield", {"1", {field}});
    const int64_t exp = ask("checklvlup", {"1"}).at(1);
    EXPECT_EQ(ask("checklvlup", {"1"}).at(0), 1);
    const Json raised = ask("userlevelup", {"1"});
    EXPECT_EQ(raised.at(0), exp >= 12 ? 2 : 1);
    EXPECT_EQ(raised.at(1), exp >= 12 ? exp - 12 : exp);
    EXPECT_EQ(signIn(account).at(3), exp >= 12 ? 1100 : 1000);
}

} // namespace
