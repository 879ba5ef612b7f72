// The player runs missions for their guild.
#include "engine/text.h"
#include "guild/raid/cowork/mission_requests.h"
#include "guild/raid/cowork/ui_panel_guild_cowork_script.h"
#include "guild/raid/cowork/ui_panel_guild_miss_open_script.h"
#include "server/guild/missions.h"
#include "tests/play/in_guild.h"
#include "tests/play/told_events.h"

using namespace quillhaven;

namespace
{

constexpr int wheatForAll = 1; // the first mission

class GuildMissionsTest : public InGuild
{
protected:
    void wait(engine::Duration sinceNoon) { pass(noon() + sinceNoon - utcNow()); }

    static const s_CoworkMissionUserData& mine() { return guild()->myCoworkMissionUserData; }
    static int points() { return guild()->coworkMissionData.gm_LeaguePoint; }

    static GuildRace& raceIn(Account& account) { return ofGuild<GuildRace>(account); }

    void openRace()
    {
        OpenScreen<UIPanelGuildCoworkScript>()->StartGuildCoworkPanel();
        player->waitUntil([] { return guild()->is_LoadCoworkMissionList; });
        player->wait(1);
    }

    void takeAny()
    {
        const auto& board = guild()->coworkMissionUserDataList;
        const auto place = size_t(std::ranges::find(board, 0, &s_CoworkMissionUserData::cm_Status) - board.begin());
        const std::string columns[] = {"First", "Second", "Third", "Fourth"};
        take("Board" + std::to_string(place / 4 + 1) + "/" + columns[place % 4]);
    }

    void take(const std::string& mission)
    {
        tap(mission);
        tap("missionBtnObj");
        player->wait(0.5);
    }

    // Two fields under one finger
    void harvestWheat()
    {
        auto fields = town()->GetProductUnitListByIndex(39);
        std::erase_if(fields, [](const FieldUnitPtr& field) { return field->pMtrlData[0].material_index != wheat; });
        ASSERT_GE(fields.size(), 2u);
        engine::world().findTagged("LookObject")->setWorldPosition(fields[0]->cur_Prefab->worldPosition());
        player->wait(0.2);
        const auto placeOf = [](const FieldUnit& unit) {
            return engine::mainCamera()->worldToScreen(unit.cur_Prefab->child(size_t(0))->worldPosition());
        };
        sweep(*player, {placeOf(*fields[0])});
        player->wait(1);
        sweep(*player, {placeOf(*fields[0]), placeOf(*fields[1])});
        player->wait(1);
    }
};

TEST_F(GuildMissionsTest, CountOnTheHudAndBringAMedal)
{
    Town former;
    changeAccount([&](Account& account) { former = account.town; });
    enter();
    openRace();
    show("board");
    EXPECT_EQ(guild()->coworkMissionUserDataList.size(), 12u);
    take("Board1/First");
    show("taken");
    EXPECT_EQ(mine().cm_Index, wheatForAll);
    closeAll();
    EXPECT_TRUE(player->sees("0/24"));

    harvestWheat();
    EXPECT_TRUE(player->sees("4/24"));
    player->wait(3);
    tap("guildMissionObj");
    show("bubble");
    EXPECT_TRUE(player->sees("Wheat for all"));

    changeAccount([&](Account& account) {
        account.town = former; // with ripe fields
        raceIn(account).find(wheatForAll)->done = 20;
    });
    enter();
    EXPECT_TRUE(player->sees("20/24"));
    const ToldEvents& told = hearEvents();
    harvestWheat();
    EXPECT_EQ(mine().cm_Status, int(MissionStatus::Succeeded));
    EXPECT_EQ(told.valueOf("GUILD_MISSION_COMP", "Mission_Index"), wheatForAll);
    show("done");

    openRace();
    show("medal");
    player->wait(3);
    show("landed");
    EXPECT_EQ(points(), 10);
    EXPECT_TRUE(player->sees("10"));
    closeAll();
    EXPECT_EQ(mine().cm_MarkedUserID, 0);
    enter();
    EXPECT_EQ(mine().cm_MarkedUserID, 0);
    openRace();
    EXPECT_EQ(points(), 10);
}

TEST_F(GuildMissionsTest, AreGivenUpOrComeTooLate)
{
    openRace();
    take("Board1/First");
    tap("missionBtnObj");
    show("give_up");
    tap("okBtn");
    EXPECT_EQ(mine().cm_MarkedUserID, 0);
    EXPECT_FALSE(guild()->Is_JoinedCoworkMissionByUserID(me));

    take("Board1/Second"); // has two hours
    EXPECT_TRUE(guild()->Is_JoinedCoworkMissionByUserID(me));
    wait(119min);
    EXPECT_EQ(mine().cm_Status, int(MissionStatus::Running));
    wait(121min);
    player->wait(2);
    EXPECT_EQ(mine().cm_Status, int(MissionStatus::Seen));
    EXPECT_FALSE(guild()->Is_JoinedCoworkMissionByUserID(me));
    show("too_late");
    closeAll();
    EXPECT_EQ(mine().cm_MarkedUserID, 0);

    openRace();
    takeAny();
    closeAll();
    EXPECT_EQ(mine().cm_Status, int(MissionStatus::Running));
    wait(7h);
    EXPECT_EQ(mine().cm_Status, int(MissionStatus::Failed)) << "on the HUD";
    tap("guildMissionObj");
    show("late_bubble");
    tap("coworkBubbleObj");
    player->wait(2);
    EXPECT_EQ(mine().cm_Status, int(MissionStatus::Seen));
    closeAll();

    wait(10h);
    openRace();
    show("others");
    EXPECT_GT(points(), 0);
    EXPECT_EQ(guild()->coworkMissionData.gm_TotalMissionCnt, missionsInRace);
    for (const char* tab : {"rankTab", "rewardTab", "missionTab", "leagueTab"})
    {
        tap(tab);
        player->wait(2);
        show(tab);
    }

    wait(71h + 30s); // the race is over
    tap("missionTab");
    EXPECT_TRUE(player->sees("The points are being counted"));
    openRace();
    EXPECT_FALSE(IsOpen(e_UiPanel_GuildCowork)) << "while points are counted";
    wait(71h + 2min);
    openRace();
    show("no_race");
    EXPECT_TRUE(player->sees("putting our feet up"));
}

// Whoever takes a mission that somebody else has taken meanwhile hears of it.
TEST_F(GuildMissionsTest, GoToWhoeverIsFaster)
{
    openRace();
    closeAll();
    server.change(me, [](Account& account) {
        GuildRace& race = raceIn(account);
        const GuildPeriod period = guildPeriodAt(account.part<Guild>(), utcNow());
        race.take(*race.find(wheatForAll), account.part<Guild>().members[2], Folder("content/tables"), utcNow(),
                  period);
    });
    openRace();
    EXPECT_EQ(guild()->GetCoworkUserAllDataByIndex(wheatForAll).cm_Status, int(MissionStatus::Running));
    show("taken_by_other");
    guild()->UpdateCoworkMissinUserData({.cm_Index = wheatForAll}); // as they saw it a moment ago
    takeAny();
    EXPECT_TRUE(player->sees("Somebody was faster!"));
    EXPECT_EQ(mine().cm_MarkedUserID, 0);
    closeAll();
    guild()->OpenGameAlert();
    player->wait(1);
    show("guilds_race");
    EXPECT_TRUE(player->sees("The guilds are racing!"));
}

} // namespace
