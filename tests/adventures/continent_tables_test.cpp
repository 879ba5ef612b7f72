#include <algorithm>
#include <map>
#include <set>

#include <gtest/gtest.h>

#include "adventures/continent/ctnt_path.h"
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

bool CanBeCleared(const s_ContLocData& tile)
{
    return ContObjectDataList.find(tile.objectIndex).objectType > 0;
}

// Clears whatever can be reached, until nothing more can.
std::set<CtntAdvPoint> ClearAll(const s_ContStageData& stage)
{
    const auto placeOf = [](vec2 tile) { return CtntAdvPoint{int(tile.x), int(tile.y)}; };
    std::map<CtntAdvPoint, const s_ContLocData*> tiles;
    std::set<CtntAdvPoint> hidden, cleared;
    for (const s_ContLocData& tile : ContLocDataList)
    {
        tiles[placeOf(tile.tileLoc)] = &tile;
        if (!tile.acCloud.empty())
            hidden.insert(placeOf(tile.tileLoc));
    }
    const auto isOpen = [&](CtntAdvPoint at) {
        const auto tile = tiles.find(at);
        return tile != tiles.end() && !hidden.contains(at) && tile->second->roadState == 1 &&
               (tile->second->objectIndex == 0 || cleared.contains(at));
    };
    for (size_t before = size_t(-1); before != cleared.size();)
    {
        before = cleared.size();
        for (const auto& [place, tile] : tiles)
            if (CanBeCleared(*tile) && !hidden.contains(place) && !cleared.contains(place) &&
                !FindCtntPath(placeOf(stage.stageCharPos), place, isOpen).empty())
            {
                cleared.insert(place);
                for (const vec2 seen : tile->deleteFogList)
                    hidden.erase(placeOf(seen));
            }
    }
    return cleared;
}

TEST(Continent, EverythingOnEachStageCanBeCleared)
{
    Runtime game({});
    for (const s_ContStageData& stage : ContStageDataDic.rows())
    {
        GetContLocData(stage.stageLocIndex);
        EXPECT_EQ(ClearAll(stage).size(), size_t(std::ranges::count_if(ContLocDataList.rows(), CanBeCleared)))
            << stage.stageIndex;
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
