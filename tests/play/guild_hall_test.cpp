#include "guild/guild_requests.h"
#include "tests/play/in_guild.h"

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

} // namespace
