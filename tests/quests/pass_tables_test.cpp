#include <gtest/gtest.h>

#include "quests/pass_tables.h"

#include "engine/runtime.h"

namespace
{

using namespace quillhaven;

TEST(DailyBingo, ShowsAMissionByItsKindAndValue)
{
    Runtime game({});
    ASSERT_TRUE(dailyBingoList.loadText(R"([[5, 100, "a", "", 0], [5, 300, "b", "", 0], [12, 0, "c", "", 0]])"));
    EXPECT_EQ(DailyBingoOf(5, 0).bingo_image, "a");
    EXPECT_EQ(DailyBingoOf(5, 300).bingo_image, "b");
    EXPECT_EQ(DailyBingoOf(5, 200).bingo_image, "");
    EXPECT_EQ(DailyBingoOf(12, 31).bingo_image, "c") << "materials look alike";
}

TEST(TimeAttack, OpensWithTheLevelOfItsFirstSeason)
{
    Runtime game({});
    ASSERT_TRUE(_timeAttackDataList.loadText(R"([[1, "", "", "", ["x", "y"], "", "", 0, "", 12],
                                                 [2, "", "", "", [], "", "", 0, "", 5]])"));
    EXPECT_FALSE(IsTimeAttackOpen(11));
    EXPECT_TRUE(IsTimeAttackOpen(12));
    ASSERT_TRUE(_timeAttackDataList.loadText("[]"));
    EXPECT_FALSE(IsTimeAttackOpen(12));
}

} // namespace
