/*
 * Loads tables from short JSON texts and checks what comes out of them: boards in a new order,
 * nested reward lists as one record for each reward, and a hero's record joined with the hero
 * table to answer what a dungeon requires. The tables are global, so a test has to fill those it
 * reads. A Runtime is started before a table is loaded.
 */
#include <gtest/gtest.h>

#include "dungeon/dungeon_tables.h"

#include "dungeon/dungeon_manager.h"
#include "engine/report.h"
#include "engine/runtime.h"
#include "heroes/hero_tables.h"
#include "user/records/user_hero.h"

namespace
{

using namespace quillhaven;

TEST(DungeonTables, BoardsOfASeasonStandFirst)
{
    Runtime game({});
    ASSERT_TRUE(dungeonBoardAllDataTable.loadText(R"([
        {"dungeonIndex": 1, "Type": 1, "Dungeon_BoardStageData": ["0,0"], "dungeonSlotText": []},
        {"dungeonIndex": 2, "Type": 5, "Dungeon_BoardStageData": [], "dungeonSlotText": []},
        {"dungeonIndex": 3, "Dungeon_BoardStageData": [], "dungeonSlotText": []},
        {"dungeonIndex": 4, "Type": 5, "Dungeon_BoardStageData": [], "dungeonSlotText": []}])"));
    std::vector<int> order;
    for (const s_DungeonBoardData& board : dungeonBoardAllDataTable)
        order.push_back(board.dungeonIndex);
    // Type 5 goes to the front. Within both groups the written order stays, and board 3, which has
    // no type, is among the rest.
    EXPECT_EQ(order, (std::vector{2, 4, 1, 3}));
}

TEST(DungeonTables, RewardsHaveTheirRangesSideBySide)
{
    Runtime game({});
    // The three lists belong together by position: the second reward is made of [4, 5, 6], [3,
    // 3.5] and [30, 35]. The fourth amount, 99, is dropped.
    ASSERT_TRUE(dgRewardRateListInfo.loadText(
        R"([[3, [[1, 2, 3, 99], [4, 5, 6]], [[[1, 1.5], [2, 2.5]], [[3, 3.5]]], [[[10, 15], [20, 25]], [[30, 35]]]]])"));
    const auto& rewards = dgRewardRateListInfo.find(3).rewardInfoList;
    ASSERT_EQ(rewards.size(), 2u);
    EXPECT_EQ(rewards[0].rewardBoxAmountList, (std::vector{1, 2, 3}));
    EXPECT_EQ(rewards[0].maxExpRateList, (std::vector{1.5f, 2.5f}));
    EXPECT_EQ(rewards[1].minRewardRateList, (std::vector{30}));

    takeReports();
    for (const char* broken : {R"([[1, [[1, 2]], [[]], [[]]]])", R"([[1, [[1, 2, 3]], [[[1, 2]]], [[]]]])"})
        EXPECT_FALSE(dgRewardRateListInfo.loadText(broken)) << broken;
    EXPECT_EQ(takeReports().size(), 2u);
}

TEST(DungeonManager, AHeroGoesAlongWhoIsBothThatIsAskedFor)
{
    using enum e_DungeonRequire;
    Runtime game({});
    // Gender, tribe and size are found here through heroIndex 9; job, grade and rarity stand in
    // the hero's own record.
    charAllDataTable.loadText(R"([{"index": 9, "gender": 2, "tribe": 3, "modelSize": 4}])");
    const s_UserHeroData hero{.heroIndex = 9, .job = 1, .grade = 2, .rare = 3};
    const struct
    {
        e_DungeonRequire kind;
        int value;
        bool isMet;
    } cases[] = {{NONE, 7, true},   {JOB, 1, true},   {JOB, 2, false},  {GENDER, 2, true}, {BODY, 4, true},
                 {TRIBE, 2, false}, {GRADE, 1, true}, {GRADE, 2, true}, {GRADE, 3, false}, {RARE, 4, false}};
    // Grade is a lower limit, so a hero of grade 2 meets 1 and 2 but not 3. Each requirement is
    // tried in both places, with the other one left unset.
    for (const auto& [kind, value, isMet] : cases)
    {
        const auto manager = DungeonManager::Instance();
        const s_DungeonRequireData first{.requireKind_1 = kind, .requireValue_1 = value};
        const s_DungeonRequireData second{.requireKind_2 = kind, .requireValue_2 = value};
        EXPECT_EQ(manager->CheckDungeonRequire(first, hero), isMet) << int(kind) << ", " << value;
        EXPECT_EQ(manager->CheckDungeonRequire(second, hero), isMet) << int(kind) << ", " << value;
    }
}

} // namespace
