#include <algorithm>

#include <gtest/gtest.h>

#include "adventures/continent_tables.h"

#include "engine/runtime.h"

namespace
{

using namespace quillhaven;

TEST(Continent, EachStageHasAMapOfItsOwn)
{
    Runtime game({});
    GetContLocData(2);
    EXPECT_EQ(ContLocDataList.asset(), "cont_loc_2");
    const auto& tiles = ContLocDataList.rows();
    ASSERT_FALSE(tiles.empty());
    for (size_t i = 0; i < tiles.size(); ++i)
        EXPECT_EQ(tiles[i].locIndex, int(i));
}

// The map shows what the goal then pays.
TEST(Continent, EachStagePaysWhatItPromises)
{
    Runtime game({});
    for (const s_ContStageData& stage : ContStageDataDic.rows())
    {
        GetContLocData(stage.stageLocIndex);
        const auto& tiles = ContLocDataList.rows();
        const auto goal = std::ranges::find_if(
            tiles, [](const auto& tile) { return ContObjectDataList.find(tile.objectIndex).objectType == 2; });
        ASSERT_NE(goal, tiles.end()) << stage.stageIndex;
        EXPECT_EQ(goal->objectReward, stage.stageRewardIndex) << stage.stageIndex;
    }
}

TEST(Continent, ThemesAreTheNumbersInTheirNames)
{
    Runtime game({});
    ASSERT_TRUE(ContStageDataDic.loadText(
        R"([[4, "", 1, 1, [4, 5], [1, 1], 0, "", "", 1, 1, 0, ["t05a", "none", 7], [31, 32, 31], ""]])"));
    EXPECT_EQ(ContStageDataDic.find(4).stageTheme, (std::vector{5, 0, 7}));
    EXPECT_EQ(ContStageDataDic.find(4).stageUseItem, (std::set{31, 32}));
}

} // namespace
