// A guild at a server that isn't the game's own and says less.
#include "data/cash_prices.h"
#include "guild/raid/ui_panel_guild_raid.h"
#include "guild/ranks/ui_panel_guild_donation.h"
#include "server/guild/raids.h"
#include "tests/play/in_guild.h"

namespace
{

using namespace quillhaven;

class InAGuildOfAnotherServer : public InGuild
{
protected:
    InAGuildOfAnotherServer()
    {
        changeAccount([](Account& account) {
            ofGuild<Raid>(account).scores[account.guid] = {.points = 900, .heroes = 20, .attacks = 4};
        });
        const Json done{1};
        server.faults.play({.members = {{"ours", 0}}}, "uinfo");
        for (const char* mode : {"instantdonate", "raidjoinreward"})
            server.faults.play({.members = {{"data", done}}}, mode);
    }
};

TEST_F(InAGuildOfAnotherServer, WhatIsShownIsPaid)
{
    constexpr int halfAnHour = 1800, firstStep = 200;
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
    for (const auto& [master, isNews] : {std::pair(me, false), {other, false}, {me, true}, {me, false}})
    {
        server.faults.end();
        server.faults.play({.members = {{"ours", 0}}}, "uinfo");
        server.faults.play({.members = {{"data", {master}}}}, "checkguildmaster");
        enter();
        player->wait(3);
        EXPECT_EQ(player->sees(news), isNews);
    }
}

} // namespace
