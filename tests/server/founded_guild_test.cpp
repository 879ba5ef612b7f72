#include <algorithm>

#include "server/guild/chatter.h"
#include "tests/server/server_test.h"

using namespace quillhaven;

namespace
{

constexpr int byApproval = 1;
const Folder hallTables("content/tables");

class FoundedGuild : public testing::Test
{
protected:
    FoundedGuild() { setUtcNow(readInstant("270301120000")); }

    Guild& after(Duration time)
    {
        setUtcNow(utcNow() + time);
        letMembersTalk(founder, hallTables);
        return founder.part<Guild>();
    }

    Account founder{.guid = 1001, .nickname = "Robin"};
};

TEST_F(FoundedGuild, GrowsSlowlyAsFarAsItsDoorIsOpen)
{
    foundGuild(founder, {.name = "Ink", .joinLevel = 12});
    EXPECT_EQ(after(2min).members.size(), 2u);
    EXPECT_LT(after(24h).members.size(), 9u);
    for (int day = 0; day < 60; ++day)
        after(24h);
    const Guild& guild = founder.part<Guild>();
    EXPECT_GT(guild.members.size(), 10u);
    EXPECT_LT(int(guild.members.size()), guild.seats);
    for (const int64_t who : guild.members)
        EXPECT_GE(findNeighbour(who, hallTables)->level, 12);
}

TEST_F(FoundedGuild, LeavesItToItsMasterWhoComesIn)
{
    foundGuild(founder, {.name = "Ink", .joinType = byApproval, .joinLevel = 1});
    EXPECT_EQ(after(2min).applicants.size(), 2u);
    after(72h);
    EXPECT_EQ(after(72h).applicants.size(), 5u) << "the others have better things to do than to wait";
    EXPECT_TRUE(founder.part<Guild>().members.empty());
}

TEST_F(FoundedGuild, IsNotForcedOnWhoeverGivesItUp)
{
    foundGuild(founder, {.name = "Ink", .joinLevel = 1});
    after(24h).deeds[founder.guid].helps = 5000;
    appointMaster(founder, hallTables);
    EXPECT_NE(after(8 * 24h).master, founder.guid);
}

TEST_F(FoundedGuild, WelcomesNewcomersButNobodyWelcomesThemselves)
{
    foundGuild(founder, {.name = "Ink", .joinLevel = 1});
    const auto latest = [this] { // of what is said; some ask for goods as soon as they are in
        std::vector<GuildLine> lines = founder.part<GuildChat>().lines;
        std::erase_if(lines, [](const GuildLine& line) { return line.kind == int(eChatType::TRADE); });
        return lines.back();
    };
    after(1min);
    ASSERT_EQ(latest().kind, int(eChatType::ENTER_GUILD));
    after(6s);
    EXPECT_EQ(latest().kind, int(eChatType::ENTER_GUILD)) << "there is nobody else yet";
    after(1min);
    after(6s);
    ASSERT_EQ(latest().kind, int(eChatType::NORMAL));
    EXPECT_EQ(latest().who, founder.part<Guild>().members.front());
}

using GuildsOfPlayers = ServerTest;

TEST_F(GuildsOfPlayers, MayHaveTheSameName)
{
    const auto found = [this](const std::string& device) {
        const int64_t player = signIn(beNew(device)).at(0);
        EXPECT_EQ(ask("checkguildnm", {"Ink"}).at(0), 0);
        ask("createguild", {player, "Ink", 1, 2, 1, "EN", ""});
        return reply.at("retcd");
    };
    EXPECT_EQ(found("one"), Reply::Good);
    EXPECT_EQ(found("another"), Reply::Good);
    for (const char* taken : {"Fullhouse", "fullhouse"})
        EXPECT_EQ(ask("checkguildnm", {taken}).at(0), 1) << taken;
}

TEST_F(GuildsOfPlayers, PlayWhenDevelopersLikeIt)
{
    server.welcomeDevelopers(true);
    const int64_t me = signIn(beNew()).at(0);
    server.change(me, [](Account& account) { joinGuild(account, standingGuilds(hallTables).front()); });
    const auto isRaceOn = [&] { return !ask("guildmission", {1, me, 0}).empty(); };
    EXPECT_TRUE(isRaceOn());
    ask("guildmissionfin", {0});
    EXPECT_FALSE(isRaceOn());
    ask("guildmissioninit", {0});
    EXPECT_TRUE(isRaceOn());
}

// Whatever begins anew.
TEST_F(GuildsOfPlayers, KeepWhatTheyHaveWon)
{
    setUtcNow(readInstant("270301120000"));
    const int64_t me = signIn(beNew()).at(0);
    server.change(me, [](Account& account) { joinGuild(account, standingGuilds(hallTables).front()); });
    int64_t points = 0;
    bool hasMoved = false;
    for (int hour = 0; hour < 24 * 8; ++hour)
    {
        const Json ranks = ask("guildrank", {me, 1});
        const auto own = std::ranges::find_if(ranks, [](const Json& row) { return row.at(2) == 1; });
        ASSERT_NE(own, ranks.end());
        EXPECT_GE(own->at(3), points) << hour;
        points = own->at(3);
        hasMoved |= own->at(0) != own->at(1);
        setUtcNow(utcNow() + 1h);
    }
    EXPECT_TRUE(hasMoved) << "since the day began";
}

} // namespace
