// Two players of different guilds at one server: each has a raid, a race and boxes of their own.
#include "guild/people/member_requests.h"
#include "guild/raid/cowork/mission_requests.h"
#include "guild/raid/raid_requests.h"
#include "server/guild/missions.h"
#include "server/guild/raids.h"
#include "tests/play/in_guild.h"
#include "tests/play/second_game.h"

using namespace quillhaven;

namespace
{

constexpr int mudAndMerriment = 2;

// One key for the boxes of each game.
void layBoxes(Account& account)
{
    ofGuild<Raid>(account).result = {.keys = 1};
    ofGuild<GuildRace>(account).results = {{.boxes = 1}};
}

bool hasOpenedOneEach(Account& account)
{
    return ofGuild<Raid>(account).result.opened.size() == 1 &&
           ofGuild<GuildRace>(account).results.back().opened.size() == 1;
}

// What both do
void openBoxes(Player& player)
{
    constexpr int box = 4;
    const auto guild = HVGuildManager::Instance();
    for (int tries = 0; guild->gGuildRaidRewardData.remainKeyCount == 0; ++tries)
    {
        ASSERT_LT(tries, 200);
        DBSend_GuildRaidFinalReward();
        player.wait(0.5);
    }
    DBSend_GuildRaidFinalRewardPick(box);
    player.wait(1);
    DBSend_GuildMissionReward();
    player.wait(1);
    EXPECT_TRUE(guild->IsRestCoworkRewardItem());
    DBSend_GuildMissionRewardCollect(box);
    player.wait(1);
    EXPECT_FALSE(guild->IsRestCoworkRewardItem());
}

class Racer : private AtTheHostsServer, public InTown
{
};

// A part of the next test, which starts it.
TEST_F(Racer, DISABLED_JoinsAnotherGuild)
{
    const auto guild = HVGuildManager::Instance();
    s_GuildListData wanted;
    wanted.id = mudAndMerriment;
    wanted.joinCheck = int(JoinState::Open);
    DBSend_ReqJoinGuild(wanted);
    player->waitUntil([guild] { return guild->userGuildData.guildIndex == mudAndMerriment; });
    openBoxes(*player);
    EXPECT_EQ(takeReports(), std::vector<std::string>());
}

class RacingHost : public InGuild
{
protected:
    RacingHost() : InGuild(earlyBirds, OneEvening::now()) {}
};

TEST_F(RacingHost, KeepsTheirOwnBoxes)
{
    changeAccount(layBoxes);
    enter();
    const int64_t guest = me + 1;
    bool isGuestThere = false, isGuestReady = false;
    playBeside(server, "Racer.*", [&] {
        DBSend_GuildRaidStageInfo();
        player->wait(0.2);
        isGuestThere |= asked("reqjoinguild") > 0;
        if (isGuestThere && !isGuestReady)
            server.change(guest, [&](Account& account) {
                isGuestReady = account.part<Guild>().number == mudAndMerriment;
                if (isGuestReady)
                    layBoxes(account);
            });
    });
    openBoxes(*player);
    expectAgreement();
    server.change(me, [](Account& account) { EXPECT_TRUE(hasOpenedOneEach(account)); });
    server.change(guest, [](Account& account) { EXPECT_TRUE(hasOpenedOneEach(account)); });
}

} // namespace
