/*
 * Tests of the 24 neighbours that come with the game, whose accounts are numbered from 100 to 123.
 * They check the written data for repeats and for references that lead nowhere, and hold each town
 * to the rules a player of that level builds by. Further tests cover when a neighbour is stored,
 * the name a reader sees, the chance that decides what neighbours do, and the stall a guest
 * visits. Wherever accounts are needed without a server, settleNeighbours has to run before byGuid
 * can find a neighbour.
 */
#include "server/neighbours.h"

#include <filesystem>
#include <sstream>

#include "engine/report.h"
#include "server/game_tables.h"
#include "server/modes.h"
#include "server/social/stalls.h"
#include "server/town/ground.h"
#include "tests/server/server_test.h"

namespace
{

using namespace quillhaven;

const Folder content("content/tables");

const Json& kindOf(int unit)
{
    return tableRow(tableRows(content, "fieldunitdata.json", "fieldunit"), "unit_index", unit);
}

// Lists the cells a thing covers, counted from its corner towards higher x and z: two columns and
// one row at (4, 7) give (4, 7) and (5, 7).
std::vector<GroundCell> cellsOf(const Json& row, GroundCell corner, const char* columns, const char* rows)
{
    std::vector<GroundCell> cells;
    for (int z = 0; z < number(row, rows); ++z)
        for (int x = 0; x < number(row, columns); ++x)
            cells.emplace_back(corner.first + x, corner.second + z);
    return cells;
}

// Says how many of a kind may stand at a level. The list holds the levels that allow one more:
// "1,3,5" at level 4 gives 2. A max_capa above 0 takes the place of that count, but only once the
// first level is reached; before that it is 0.
int mostAt(int level, const Json& offer)
{
    const int limit = number(offer, "max_capa");
    int reached = 0;
    std::istringstream levels(offer.at("build_level_arr").get<std::string>());
    for (std::string each; std::getline(levels, each, ',');)
        reached += std::stoi(each) <= level;
    return limit > 0 && reached > 0 ? limit : reached;
}

TEST(Neighbours, AreSomebody)
{
    // Empties what earlier tests have reported, so that the check at the end sees just the reports
    // from here.
    takeReports();
    std::set<std::vector<int>> people;
    std::set<std::string> words;
    int64_t guid = 100;
    for (const Neighbour& who : neighbours(content))
    {
        SCOPED_TRACE(who.name.eng);
        EXPECT_EQ(who.guid, guid++);
        EXPECT_TRUE(people.insert(who.costumes).second) << "looks like somebody else";
        for (const int costume : who.costumes)
            EXPECT_FALSE(tableRow(tableRows(content, "CharCustomData.json"), "customIndex", costume).empty())
                << costume;
        EXPECT_GE(who.talk.size(), 2u);
        std::vector<Words> all{who.name, who.trade, who.greeting, who.stall, who.thanks};
        all.insert(all.end(), who.talk.begin(), who.talk.end());
        // No text may occur twice among all neighbours and both languages. A text that reads the
        // same in English and Korean fails too, which finds one left untranslated.
        for (const Words& text : all)
            EXPECT_TRUE(words.insert(text.in("EN")).second && words.insert(text.in("KO")).second) << text.eng;
        EXPECT_FALSE(who.wares.empty());
        for (const int material : who.wares)
            EXPECT_LE(tableRow(tableRows(content, "material.json"), "material_index", material).at("level"), who.level)
                << material;
    }
    // The count went up by one per neighbour from 100, so this also says there are 24.
    EXPECT_EQ(guid, 124);
    EXPECT_EQ(takeReports(), std::vector<std::string>());
}

// Whoever sees a neighbour's town can build the same at that level.
TEST(Neighbours, HaveBuiltWhatAPlayerOfTheirLevelCanBuild)
{
    std::set<GroundCell> places;
    for (const Json& place : tableRows(content, "server/places.json"))
    {
        const Json& kind = tableRow(tableRows(content, "event_object.json"), "event_index", place.at("event"));
        if (kind.at("upgrade_max") == 0) // they have no stories left
            for (const GroundCell& cell : cellsOf(kind, {place.at("x"), place.at("z")}, "build_size_x", "build_size_z"))
                places.insert(cell);
    }

    Accounts accounts("");
    settleNeighbours(accounts, content);
    for (const Neighbour& who : neighbours(content))
    {
        SCOPED_TRACE(who.name.eng);
        Account& account = *accounts.byGuid(who.guid);
        for (const int area : account.clearAreas)
            EXPECT_LE(
                tableRow(tableRows(content, "fieldfogdata_110.json", "fieldarea"), "area_index", area).at("req_level"),
                who.level);
        const std::set<GroundCell> ground = groundOf(account, content);
        // Each town begins with a copy of the fixed places, so neighbours can't get in each
        // other's way, only in their own.
        std::set<GroundCell> taken = places;
        std::map<int, int> counts;
        for (const auto& [guid, unit] : townOf(account, content).units)
        {
            const Json& offer = tableRow(tableRows(content, "unitshop.json"), "unit_index", unit.kind);
            EXPECT_LE(++counts[unit.kind], mostAt(who.level, offer)) << offer.at("model_name");
            // A cell has to lie on ground the neighbour has cleared, and insert fails if a
            // building or a fixed place has it already.
            for (const GroundCell& cell : cellsOf(kindOf(unit.kind), {unit.x, unit.z}, "build_size_x", "build_size_z"))
                EXPECT_TRUE(ground.contains(cell) && taken.insert(cell).second)
                    << offer.at("model_name") << " at " << cell.first << ", " << cell.second;
        }
    }
}

TEST(Neighbours, AreStoredOnceAPlayerHasChangedSomething)
{
    const auto folder = std::filesystem::path(testing::TempDir()) / "neighbours_test";
    std::filesystem::remove_all(folder);
    std::filesystem::create_directory(folder);
    // One run of the server: read the folder, settle the neighbours, act, save. The player is
    // added after saving and so doesn't reach the disk, which is why the next run gives out 1001
    // again.
    const auto play = [&](const std::function<void(Accounts&)>& act) {
        Accounts accounts(folder);
        settleNeighbours(accounts, content);
        int met = 0;
        accounts.forEach([&](Account&) { ++met; });
        // It stays 24 when one of them was read from the folder: settling doesn't add that one a
        // second time.
        EXPECT_EQ(met, 24);
        act(accounts);
        EXPECT_TRUE(accounts.save());
        EXPECT_EQ(accounts.add("a player").guid, 1001);
    };
    const auto stored = [&] { return AccountStore(folder).read().size(); };
    play([](Accounts&) {});
    EXPECT_EQ(stored(), 0u);
    for (const int64_t gold : {1000, 1001})
    {
        // The first run finds 1000 and leaves 1001; the second has to find 1001, so what was
        // stored wins over what a neighbour starts with.
        play([gold](Accounts& accounts) { EXPECT_EQ(accounts.byGuid(100)->gold++, gold); });
        EXPECT_EQ(stored(), 1u);
    }
    std::filesystem::remove_all(folder);
}

TEST(Neighbours, AreCalledAsTheReaderSpeaks)
{
    Accounts accounts("");
    settleNeighbours(accounts, content);
    Account& player = accounts.add("one");
    player.nickname = "Zoë";
    const Account& quilla = *accounts.byGuid(100);
    // The first account is the reader, whose language decides. A player's nickname, as the last
    // line shows, is the same in any language.
    EXPECT_EQ(nameFor(player, quilla, content), "Quilla");
    player.language = "KO";
    EXPECT_EQ(nameFor(player, quilla, content), "퀼라");
    EXPECT_EQ(nameFor(quilla, player, content), "Zoë");
}

TEST(Neighbours, HaveDoneTheSameForWhoeverAsks)
{
    const Instant noon = *toInstant({2026, 12, 24, 12, 0, 0});
    // The chance holds for a whole minute, so whoever asks within it gets the same answer.
    EXPECT_EQ(chanceOf(100, noon), chanceOf(100, noon + 59s));
    std::map<uint64_t, int> counts;
    constexpr int sides = 6, people = 24, minutes = 1000;
    for (int who = 100; who < 100 + people; ++who)
        for (int minute = 0; minute < minutes; ++minute)
            ++counts[chanceOf(who, noon + std::chrono::minutes(minute)) % sides];
    // 24 people times 1000 minutes over 6 sides make 4000 for each. The 300 either way are about
    // five times the usual spread of such a count, so an even chance passes easily.
    for (const auto& [side, count] : counts)
        EXPECT_NEAR(count, people * minutes / sides, 300) << side;
}

TEST_F(ServerTest, GuestsSeeTheStallAsItsOwnerHasIt)
{
    constexpr int quilla = 100, look = 3, clerk = 2;
    const std::string host = std::to_string(signIn(beNew("another device")).at(0).get<int64_t>());
    server.change(std::stoll(host), [](Account& player) {
        player.part<Stall>().look = look;
        player.part<Stall>().clerk = clerk;
    });
    // Signing in again makes the second player the one who asks, so the host's stall is seen
    // through a guest's eyes.
    signIn(beNew());
    EXPECT_EQ(ask("socscinfo", {host, "1"}), Json({look, clerk}));
    EXPECT_EQ(ask("socscinfo", {std::to_string(quilla), "1"}), Json({quilla, quilla}));
}

} // namespace
