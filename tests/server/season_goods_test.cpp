#include "server/events/calendar.h"
#include "server/game_tables.h"
#include "server/heroes/expeditions.h"
#include "server/heroes/heroes.h"
#include "server/town/residents.h"
#include "tests/server/server_test.h"

namespace
{

using namespace quillhaven;

// A player in the middle of a season, whose guest has come.
struct SeasonGoodsTest : ServerTest
{
    static constexpr int petal = 954, bun = 955, sugar = 956, cake = 958, bakery = 13, mill = 12, trail = 5;

    SeasonGoodsTest()
    {
        setUtcNow(start + 1h);
        me = signIn(account).at(0);
        ask("map", {"0"}); // founds the town
        const Json came = ask("buypeople", {me, kind});
        guest = came.at(0);
        ask("peopleupdate", {me, guest, 0});
        setUtcNow(start + 2h);
    }

    void change(const std::function<void(Account&)>& change) { server.change(me, change); }
    int64_t code() const { return reply.at("retcd"); }

    const Folder tables{"content/tables"};
    const Instant start = nextStart(tables, EventType::Season, 1, *parseInstant("270101000000"));
    const int kind = tableRows(tables, "SeasonEvent.json").at(0).at(5);
    const std::string account = beNew();
    int64_t me = 0, guest = 0;
};

TEST_F(SeasonGoodsTest, TheGuestWishesForTheStepsProductAndIsRankedFromTheSecondOn)
{
    struct
    {
        int grade, product, points;
    } const steps[] = {{1, bun, 0}, {2, sugar, 1}, {4, cake, 2}};
    for (const auto& [grade, product, points] : steps)
    {
        SCOPED_TRACE(grade);
        change([&, grade = grade, product = product](Account& player) {
            Resident& resident = player.part<Residents>().byId.at(guest);
            resident.grade = grade;
            resident.rested.clear();
            player.materials[product] = 5;
        });
        const Json wish = ask("mtrlpeople", {me, guest, 1});
        EXPECT_EQ(wish.at(0), product);
        ask("mtrlpeoplereward", {me, guest, 0, 1});
        EXPECT_EQ(reply.at("points"), points);
        change([&, product = product](Account& player) { EXPECT_LT(player.materials[product], 5); });
    }
}

TEST_F(SeasonGoodsTest, IsMadeWhereItsStepSays)
{
    int64_t unit = 0, other = 0;
    change([&](Account& player) {
        for (const auto& [guid, built] : player.town.units)
        {
            if (built.kind == bakery)
                unit = guid;
            if (built.kind == mill)
                other = guid;
        }
        player.materials[petal] = 10;
    });
    const auto make = [&](int64_t where, int slot, int what) {
        ask("setprodtask", {me, where, what, slot, 0, 0, 0, 0, 0});
        return code();
    };
    EXPECT_EQ(make(unit, 1, bun), Reply::Good);
    EXPECT_EQ(make(other, 1, bun), Reply::Refused);
    EXPECT_EQ(make(other, 1, sugar), Reply::Refused) << "that is the second step's";
    change([&](Account& player) { player.part<Residents>().byId.at(guest).grade = 2; });
    EXPECT_EQ(make(other, 1, sugar), Reply::Good);
    EXPECT_EQ(make(unit, 2, bun), Reply::Good) << "the game may not know yet that the guest has risen";
    change([&](Account& player) { EXPECT_EQ(player.materials[petal], 4); });
    setUtcNow(start + 8 * 24h);
    ask("collectprodtask", {me, unit, bun, 1});
    EXPECT_EQ(code(), Reply::Good) << "what was begun is the player's";
    EXPECT_EQ(make(unit, 1, bun), Reply::Ended);
}

TEST_F(SeasonGoodsTest, ItsBoardOpensAndClosesWithIt)
{
    int64_t hero = 0;
    change([&](Account& player) { hero = player.part<Heroes>().add(1, 3, true); });
    setUtcNow(start + 7 * 24h - 1h);
    ask("enterstage", {me, trail, 0, {hero}, 100, 0, 0, 0, 0, 0});
    EXPECT_EQ(code(), Reply::Ended) << "they would be home too late";
    setUtcNow(start + 1h);
    const Json stage = ask("stagelist", {me, trail}).at(4).at(0);
    EXPECT_EQ(stage.at(7).size(), 4u) << "experience, and a line for each rank";
    EXPECT_EQ(stage.at(7).at(1).at(1), petal);
    ask("enterstage", {me, trail, 0, {hero}, 100, 0, 0, 0, 0, 0});
    EXPECT_EQ(code(), Reply::Good);
    setUtcNow(start + 8 * 24h);
    EXPECT_TRUE(ask("stagelist", {me, trail}).empty());
    change([&](Account& player) { EXPECT_FALSE(player.part<Expeditions>().isOnExpedition(hero)); });
    ask("enterstage", {me, trail, 0, {hero}, 100, 0, 0, 0, 0, 0});
    EXPECT_EQ(code(), Reply::Ended);
}

TEST_F(SeasonGoodsTest, OthersAddAGiftDuringTheWeekendFair)
{
    const OperationEvent fair = operationEventAt(tables, start);
    setUtcNow(fair.start + 1h);
    constexpr int postwoman = 1;
    change([](Account& player) { player.materials = {{1, 20}}; });
    ask("mtrlpeople", {me, postwoman, 0});
    ask("mtrlpeoplereward", {me, postwoman, 0, 0});
    EXPECT_EQ(reply.at("gift"), fair.material);
    change([&](Account& player) { EXPECT_EQ(player.materials[fair.material], 1); });
}

} // namespace
