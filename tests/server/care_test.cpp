// What friends do for one another, also while the player is away.
#include "engine/time_values.h"
#include "server/game_tables.h"
#include "server/heroes/heroes.h"
#include "server/modes.h"
#include "server/neighbours.h"
#include "server/rewards.h"
#include "server/social/care.h"
#include "server/social/friends.h"
#include "server/social/gifts.h"
#include "server/town/town.h"
#include "tests/server/server_test.h"

namespace
{

using namespace quillhaven;

class CareTest : public ServerTest
{
protected:
    CareTest() { me = signIn(beNew()).at(0); }

    void change(const std::function<void(Account&)>& how) { server.change(me, how); }
    static void sleep() { setUtcNow(utcNow() + 24h); }

    int64_t me = 0;
};

constexpr int64_t ada = 115, quilla = 100;

TEST_F(CareTest, EndsWithTheLastWorkshopAndIsReturnedOnce)
{
    const Json noTraces = Json::array();
    change([](Account& player) { player.part<Care>().visits[ada] = {.care = 1, .struck = 2}; });
    EXPECT_EQ(ask("careinfo", {me, ada, 0}), Json({0, ada, 0}));
    ask("carecnt", {me, ada, 1});
    EXPECT_EQ(ask("careinfo", {me, ada, 0}), Json({0, ada, 1}));
    ask("carecnt", {me, ada, 1});
    EXPECT_EQ(reply.at("retcd"), 0);
    ask("carecnt", {me, ada, 1});
    EXPECT_EQ(reply.at("retcd"), Reply::Refused) << "all are well";

    EXPECT_EQ(ask("mycarelist"), noTraces);
    sleep();
    const Json traces = ask("mycarelist");
    ASSERT_EQ(traces.size(), 1u);
    EXPECT_EQ(traces[0][2], "Ada");
    const Json photo{me, ada, traces[0][4]};
    EXPECT_EQ(ask("mycarereward", photo)[2], 20);
    ask("mycarereward", photo);
    EXPECT_EQ(reply.at("retcd"), Reply::Refused) << "it is gone";
    EXPECT_EQ(ask("mycarelist"), noTraces);
    EXPECT_EQ(ask("helpreturnpost", {me, ada})[0][2], 2);
    ask("helpreturnpost", {me, ada});
    EXPECT_EQ(reply.at("retcd"), Reply::Refused) << "once is enough";
}

struct Towns : testing::Test
{
    Towns()
    {
        settleNeighbours(accounts, tables);
        player.level = 10;
    }

    const CareVisit& lookAt(int64_t host) { return lookAfter(request, *accounts.byGuid(host)); }
    static void sleep() { setUtcNow(utcNow() + 24h); }

    const Folder tables{"content/tables"};
    Accounts accounts{""};
    Account& player = accounts.add("player");
    const Answer nothing;
    const Request request{nothing, player, accounts, tables, nothing};
};

// The game asks for them once it has shown them.
TEST_F(Towns, ThankWithAHeroWhoComesOnce)
{
    const auto folder = std::filesystem::temp_directory_path() / "care_tables";
    std::filesystem::copy("content/tables", folder, std::filesystem::copy_options::recursive);
    Folder edited(folder);
    Json cares = Json::parse(edited.read("social/friend_care.json").value());
    cares["friend_care"][0].update({{"care_reward_kind", 9}, {"care_reward_value", 2}});
    edited.write("social/friend_care.json", cares.dump());

    const auto ask = [&](std::string_view mode, const std::string& data) {
        const Answer asked = parseAnswer(data, "test");
        const auto known = std::ranges::find(Modes::all(), mode, &Mode::name);
        return std::get<1>(known->reply)({asked, player, accounts, edited, nothing}).retcd;
    };
    const std::string hero = R"([0, 2, -1, 0, 1, "", 0])";
    player.part<Care>().visits[ada] = {.care = 1, .struck = 1};
    const size_t before = player.part<Heroes>().owned.size();
    EXPECT_EQ(ask("buyhero", hero), Reply::Ended);
    EXPECT_EQ(ask("carecnt", "[0, 115, 1]"), Reply::Good);
    EXPECT_EQ(ask("buyhero", hero), Reply::Good);
    EXPECT_EQ(ask("buyhero", hero), Reply::Ended);
    EXPECT_EQ(player.part<Heroes>().owned.size(), before + 1);
    std::filesystem::remove_all(folder);
}

// Two of five towns each day, if anything there can be struck.
TEST_F(Towns, HaveTroubleEveryDay)
{
    for (int day = 0; day < 5; ++day)
    {
        int cares = 0, nights = 0;
        for (const Neighbour& host : neighbours(tables))
        {
            const CareVisit& visit = lookAt(host.guid);
            cares += visit.byDay().state == Trouble::Waits;
            nights += visit.atNight().state == Trouble::Waits;
        }
        EXPECT_GE(cares, 2) << day;
        EXPECT_GE(nights, 1) << day;
        sleep();
    }
}

TEST_F(Towns, HaveNoTroubleWithWhatIsStillBeingBuilt)
{
    for (const Neighbour& host : neighbours(tables))
    {
        for (auto& [guid, unit] : townOf(*accounts.byGuid(host.guid), tables).units)
            unit.built = toText(utcNow() + 1h);
        EXPECT_EQ(lookAt(host.guid).struck, 0);
    }
}

TEST_F(Towns, StayAsTheyAreWhileThePlayerIsThere)
{
    Care& care = player.part<Care>();
    const std::string today = lookAt(ada).day;
    care.host = ada;
    sleep();
    EXPECT_EQ(lookAt(ada).day, today);
    care.host = 0;
    EXPECT_NE(lookAt(ada).day, today);

    care.host = quilla;
    EXPECT_EQ(lookAt(quilla).day, lookAt(ada).day) << "they become friends in her town";
}

// The day ends while their town loads, and the list of friends is told again before anybody looks around there.
TEST_F(CareTest, WaitsForWhoeverIsOnTheWay)
{
    const auto answerTo = [this](const char* mode, int count) {
        ask(mode, {me, ada, count});
        return reply.at("retcd");
    };
    change([](Account& player) {
        player.part<Friends>().added = {ada};
        player.part<Care>().visits[ada] = {.day = nextMidnight(), .care = 1, .struck = 2, .monsters = 1};
    });
    ask("map", {ada});
    sleep();
    ask("friends", {me, 0});
    EXPECT_EQ(answerTo("carecnt", 1), Reply::Good);
    EXPECT_EQ(answerTo("unexpectcnt", 1), Reply::Good);

    change([](Account& player) { player.part<Care>().visits[ada] = {}; });
    EXPECT_EQ(answerTo("carecnt", 1), Reply::Ended);
    EXPECT_EQ(answerTo("unexpectcnt", 1), Reply::Ended);
}

TEST_F(CareTest, PlayersFindEachOtherAtHome)
{
    const int64_t first = me;
    const int64_t second = signIn(beNew("another device")).at(0);
    server.change(second, [=](Account& player) { player.part<Care>().visits[first] = {.care = 1, .struck = 1}; });
    ask("carecnt", {second, first, 1});
    server.change(first, [=](Account& player) {
        EXPECT_EQ(player.part<Care>().traces, (std::vector<Trace>{{second, false}}));
    });
}

TEST_F(CareTest, GiftsAreReturnedInKind)
{
    change([](Account& player) { player.part<Gifts>().owed[ada] = nextMidnight(); });
    EXPECT_EQ(ask("spgiftlist"), Json::array());
    sleep();
    EXPECT_EQ(ask("spgiftlist"), Json::array({{ada, "Ada", "0"}}));
    const Json gift = ask("spgiftget", {me, ada});
    EXPECT_EQ(gift[0], int(e_RewardType::Mater));
    change([&](Account& player) { EXPECT_EQ(player.materials[gift[1]], gift[2]); });
    ask("spgiftget", {me, ada});
    EXPECT_EQ(reply.at("retcd"), Reply::Refused) << "it is open";
}

TEST_F(CareTest, HeartsCountOnce)
{
    EXPECT_EQ(ask("friendlike", {me, quilla}), Json::array({1}));
    EXPECT_EQ(ask("friendlike", {me, quilla}), Json::array({0}));
}

} // namespace
