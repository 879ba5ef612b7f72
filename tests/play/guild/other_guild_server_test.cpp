// A guild at a server that isn't the game's own and says less.
#include "data/cash_prices.h"
#include "guild/guild_requests.h"
#include "guild/raid/cowork/mission_requests.h"
#include "guild/raid/cowork/ui_panel_guild_cowork_script.h"
#include "guild/raid/ui_panel_guild_raid.h"
#include "guild/ranks/ui_panel_guild_donation.h"
#include "server/guild/raids.h"
#include "tests/play/in_guild.h"

namespace
{

using namespace quillhaven;

const Json nothing = Json::array();

class InAGuildOfAnotherServer : public InGuild
{
protected:
    static const s_CoworkMissionUserData& mission() { return guild()->myCoworkMissionUserData; }
    static bool isRunning() { return mission().cm_Status == int(MissionStatus::Running); }
};

TEST_F(InAGuildOfAnotherServer, WhatIsShownIsPaid)
{
    constexpr int halfAnHour = 1800, firstStep = 200;
    changeAccount([](Account& account) {
        ofGuild<Raid>(account).scores[account.guid] = {.points = 900, .heroes = 20, .attacks = 4};
    });
    server.faults.play({.members = {{"data", {7}}, {"cost", nullptr}}}, "instantdonate");
    server.faults.play({.members = {{"data", {1}}}}, "raidjoinreward");
    enter();
    OpenScreen<UIPanelGuildDonation>()->StartUI();
    player->wait(1);
    tap("gDonationBtn");
    tap("gRefreshCashBtn");
    tap("gRefreshCashBtn");
    closeAll();
    OpenScreen<UIPanelGuildRaid>()->StartUI({});
    player->wait(3);
    const Purse before = purse();
    EXPECT_EQ(before.cash, 1000 - Get_Instant_Cash3(halfAnHour));
    tap("gPRBtn");
    tap("gAcceptBtn");
    EXPECT_TRUE(player->sees("200"));
    EXPECT_EQ(purse(), before + Purse{.gold = firstStep});
    expectAgreement();
}

TEST_F(InAGuildOfAnotherServer, AMasterIsCongratulatedOnce)
{
    constexpr int64_t other = 102;
    const std::string news = "The guild is yours to lead";
    for (const auto& [master, isNews] : {std::pair(other, false), {me, true}, {me, false}, {other, false}, {me, true}})
    {
        server.faults.end();
        server.faults.play({.members = {{"data", {master}}}}, "checkguildmaster");
        enter();
        player->wait(3);
        EXPECT_EQ(player->sees(news), isNews);
    }
}

// It says neither until when a mission lasts nor that it is over.
TEST_F(InAGuildOfAnotherServer, AMissionEndsAllTheSame)
{
    server.faults.play({.members = {{"data", nothing}}}, "guildmissionpick");
    OpenScreen<UIPanelGuildCoworkScript>()->StartGuildCoworkPanel();
    player->wait(2);
    tap("Board1/Second");
    tap("missionBtnObj");
    const Instant end = utcNow() + 2h;
    EXPECT_NEAR((mission().cm_CompleteTime - end).totalSeconds(), 0, 5);
    const Json running{mission().cm_Index, toText(end), mission().cm_TotalCnt, 0, int(MissionStatus::Running)};
    server.faults.play({.members = {{"data", running}}}, "mymission");
    closeAll();
    EXPECT_TRUE(isRunning());
    server.takeReceived();
    pass(2h + 10s);
    player->wait(20);
    EXPECT_FALSE(isRunning());
    EXPECT_LT(asked("mymission"), 3);

    const Json endless{running[0], "", running[2], 0, int(MissionStatus::Running)};
    server.faults.end();
    server.faults.play({.members = {{"data", endless}}}, "mymission");
    DBSend_GuildMyMission();
    player->wait(10);
    EXPECT_TRUE(isRunning());
    EXPECT_LT(asked("mymission"), 3);
}

TEST_F(InAGuildOfAnotherServer, WhoDoesNotKnowTheNextPeriodIsAskedEverMoreSeldom)
{
    const auto announce = [this](Duration next, Duration end) {
        const Instant now = utcNow();
        const Json blessing{
            int(GuildFloor::Blessing), 1, {toText(now), toText(now), toText(now + next), toText(now + end)}, 5};
        const Json peers{1, 0, "Peers", 3, 5, 20, 0, "", "", 2, 10, "EN", Json::array({blessing}), 10, nothing, 0, 600};
        server.faults.end();
        server.faults.play({.members = {{"data", {peers, nothing, nothing}}}}, "myguild");
    };
    announce(5min, 5min);
    enter();
    pass(6min);
    server.takeReceived();
    player->wait(150);
    const int times = asked("myguild");
    EXPECT_GT(times, 0);
    EXPECT_LT(times, 6);

    guild()->OpenGuildMainUI(); // its floors wait, too
    player->wait(150);
    EXPECT_LT(asked("myguild"), 12);

    closeAll();
    announce(5min, 24h); // now it knows
    DBSend_GetUserGuildData(GuildDataFor::Members, false);
    player->wait(1);
    guild()->OpenGuildMainUI();
    player->wait(1);
    server.takeReceived();
    pass(5min);
    player->wait(5);
    EXPECT_GT(asked("myguild"), 0);
}

} // namespace
