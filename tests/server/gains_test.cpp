// What the game hands out by itself, as the server hears of it.
#include "server/rewards.h"
#include "tests/server/server_test.h"
#include "user/records/save_activity.h"

namespace
{

using namespace quillhaven;

TEST_F(ServerTest, GainsAreWhatTheTablesGive)
{
    using enum e_SaveActivityType;
    constexpr int gold = 1, cash = 2, exp = 3, material = 5, wood = 31;
    const struct
    {
        const char* what;
        e_SaveActivityType source;
        int from, kind, value, amount;
        bool isGiven;
    } cases[] = {
        {"a touched citizen", CHAR, 1, gold, 0, 10, true},
        {"the same one", CHAR, 1, gold, 0, 10, false},
        {"a richer one", CHAR, 2, gold, 0, 20, false},
        {"who doesn't live here", CHAR, 77, gold, 0, 10, false},
        {"a lab", LAB, 0, gold, 0, 50, true},
        {"a berry bush", TOUCHPLAY, 1, gold, 0, 5, true},
        {"a parcel", TOUCHPLAY, 2, material, wood, 1, true},
        {"another one", TOUCHPLAY, 2, material, wood + 1, 1, false},
        {"what nobody has seen", TOUCHPLAY, 77, gold, 0, 1, false},
        {"a night with trolls", NIGHTACTION, 1, gold, 0, 90, true},
        {"a night of a hundred years", NIGHTACTION, 1, gold, 0, 1'000'000, false},
        {"a talk", CONV, 6, gold, 0, 50, true},
        {"small talk", CONV, 1, gold, 0, 50, false},
        {"diamonds", NONE, 0, cash, 0, 5, false},
        {"a level", NONE, 0, exp, 0, 12, false},
        {"a lesson that is none", TUTORIALEXP, 0, exp, 0, 12, false},
        {"less than nothing", CHAR, 3, gold, 0, -5, true},
    };
    const std::string account = beNew();
    int64_t now = signIn(account)[3];
    for (const auto& [what, source, from, kind, value, amount, isGiven] : cases)
    {
        SCOPED_TRACE(what);
        const auto text = [](int number) { return std::to_string(number); };
        const Json gains = Json::array({{text(kind), text(amount), text(value)}});
        ask("saveactivity", {"0", gains, text(int(source)), Json::array({text(from)}), "check"});
        EXPECT_EQ(reply["retcd"], isGiven ? Reply::Good : Reply::Refused);
        now += isGiven && kind == gold ? std::max(amount, 0) : 0;
        EXPECT_EQ(signIn(account)[3], now);
    }
    server.welcomeDevelopers(true);
    ask("saveactivity", {"0", Json::array({{"2", "500", "0"}}), "0", "", "check"});
    EXPECT_EQ(signIn(account)[4], 600);
}

TEST_F(ServerTest, GainsComeAsOftenAsTheTablesLetThem)
{
    const std::string account = beNew();
    const int64_t before = signIn(account)[3];
    const auto find = [&](int berries) {
        const Json gains(size_t(berries), Json{"1", "5", "0"});
        ask("saveactivity", {"0", gains, std::to_string(int(e_SaveActivityType::TOUCHPLAY)), {"1"}, "check"});
        return reply["retcd"] == Reply::Good;
    };
    EXPECT_FALSE(find(2)) << "one at a time";
    int finds = 0;
    while (finds < 1000 && find(1))
        ++finds;
    EXPECT_EQ(finds, 24 * 30 + 5) << "one in two minutes, and those that wait";
    EXPECT_EQ(signIn(account)[3], before + finds * 5);
    setUtcNow(readInstant(nextMidnight()));
    EXPECT_TRUE(find(1));
}

TEST_F(ServerTest, PeopleGiveWhatTheNewLevelBringsAlsoBeforeItsFeast)
{
    constexpr int nextPaysMore = 5, full = 100; // experience
    server.prepareNewPlayer([](Account& account) {
        account.level = nextPaysMore;
        account.exp = full;
    });
    signIn(beNew());
    const auto people = std::to_string(int(e_SaveActivityType::CHAR));
    ask("saveactivity", {"0", Json::array({{"1", "20", "0"}}), people, Json::array({"1"}), "check"});
    EXPECT_EQ(reply["retcd"], Reply::Good);
}

} // namespace
