#include "guild/guild_requests.h"
#include "guild/ui_panel_guild_main_script.h"
#include "tests/play/in_guild.h"
#include "town/views/unit_taps.h"

using namespace quillhaven;

namespace
{

using GuildHall = InGuild;

TEST_F(GuildHall, IsKnownFromTheTownOn)
{
    const s_UserGuildData& known = guild()->userGuildData;
    EXPECT_EQ(known.guildIndex, earlyBirds);
    EXPECT_EQ(known.guildName, "The Early Birds");
    EXPECT_EQ(known.guildMember, 13);
    EXPECT_EQ(known.userFloorData.size(), 4u);
    EXPECT_FALSE(known.IsLed());
    const s_UserGuildFloorData race = guild()->FloorOf(GuildFloor::Race);
    EXPECT_LE(readInstant(race.nowPlayStartTime), utcNow());
    EXPECT_FALSE(guild()->IsFloorSettling(race));

    DBSend_OutGuild();
    player->wait(1);
    EXPECT_EQ(guild()->userGuildData.guildIndex, 0);
    enter();
    EXPECT_EQ(guild()->userGuildData.guildIndex, 0);
    EXPECT_EQ(guild()->userGuildOutData.guildOutCnt, 1);
}

TEST_F(GuildHall, OpensWithItsFloors)
{
    AnswerTap(town()->GetUnitOfType(FIELD_GUILD));
    player->waitToSee("The Early Birds");
    for (s_UserGuildFloorData& floor : guild()->userGuildData.userFloorData)
        floor.floorLevel = 1;
    guild()->is_LoadMyTradeData = guild()->is_LoadCoworkMissionList = true;
    guild()->OpenGuildMainUI();
    player->wait(2);
    show("guild_hall");
    EXPECT_TRUE(player->sees("Swap counter"));
}

} // namespace
