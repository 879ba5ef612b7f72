/*
 * Loads a raid stage from text and checks how its monsters are spread over lists that run side by
 * side. Entry 0 of each list belongs to the first monster and entry 1 to the second. A row that
 * breaks off early must be refused with a single report.
 */
#include <gtest/gtest.h>

#include "guild/guild_tables.h"

#include "engine/report.h"
#include "engine/runtime.h"

namespace
{

using namespace quillhaven;

TEST(GuildTables, EachMonsterHasItsPlaceInAllLists)
{
    Runtime game({});
    ASSERT_TRUE(gGuildRaidMonsterDataList.loadText(R"([[7, [120, -40, 55], [
        [101, "Slime", [1, 2, 3], ["Idle", "Bite", "Fall"], [0, 90, 0], 1.5, "Smoke", [0, 1, 0], [0, 0, 45], 2],
        [102, "Wolf", [4, 5, 6], ["Sit", "Howl", "Lie"], [0, 180, 0], 1, "", [0, 0, 0], [0, 0, 0], 1]]]])"));
    const sGuildRaidMonsterData& stage = gGuildRaidMonsterDataList.find(7);
    // The third number is not taken from the row: 55 becomes -1000.
    EXPECT_EQ(stage.uiPos, vec3(120, -40, -1000));
    EXPECT_EQ(stage.monsterIdxList, (std::vector{101, 102}));
    EXPECT_EQ(stage.attackAniList, (std::vector<std::string>{"Bite", "Howl"}));
    EXPECT_EQ(stage.deathAniList, (std::vector<std::string>{"Fall", "Lie"}));
    // One number scales all three axes.
    EXPECT_EQ(stage.monsterScaleList, (std::vector{vec3(1.5f), vec3(1)}));
    EXPECT_EQ(stage.particleRotList[0], vec3(0, 0, 45));

    takeReports();
    EXPECT_FALSE(gGuildRaidMonsterDataList.loadText(R"([[8, [0, 0], [[101, "Slime", [1, 2, 3], ["Idle", "Bite"]]]]])"));
    EXPECT_EQ(takeReports().size(), 1u);
    EXPECT_EQ(gGuildRaidMonsterDataList.size(), 1u);
}

} // namespace
