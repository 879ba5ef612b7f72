// How the road to cross is laid out: whatever comes, there is a way on.
#include <gtest/gtest.h>

#include "engine/files.h"
#include "engine/json.h"
#include "engine/random.h"
#include "engine/runtime.h"
#include "events/season/season_event_manager.h"
#include "minigames/crossing/cross_map_tile_controller.h"

namespace
{

using namespace quillhaven;

class CrossingRows : public testing::Test
{
protected:
    CrossingRows()
    {
        seedRandom(5);
        EXPECT_TRUE(gCrossGameData.loadText(*Folder("content/tables").read("minigames/CrossRoad.json")));
        road = instantiate("MiniGame/Cross/CrossMiniGame", nullptr)->getBelow<CrossMapTileController>().at(0);
    }

    void walk(int rows, const std::function<void(const CrossMapTile& behind, const CrossMapTile& row)>& look)
    {
        road->SetGameStart(false, false);
        for (int step = 0; step < rows; ++step)
        {
            const auto& all = road->Rows();
            look(*all[all.size() - 2], *all.back());
            road->RetrieveBehind(all.front()->Z() + 1);
        }
        road->ExitGame();
        EXPECT_TRUE(road->Rows().empty());
    }

    bool isOpen(const CrossMapTile& row, int column) const
    {
        const int half = int(row.Blocks().size()) / 2, side = half - gCrossGameData.first().deathZoneOffset;
        return column > side && column < 2 * half - side && !row.Blocks()[size_t(column)].gIsHasBlockObj;
    }

    Runtime game{{}};
    Ref<CrossMapTileController> road;
};

TEST_F(CrossingRows, LeaveAWayOnWhereverOneStands)
{
    for (const int step : {1, 3, 6})
    {
        SeasonEventManager::Instance()->CurrentMiniGameStep = step;
        walk(300, [&](const CrossMapTile& behind, const CrossMapTile& row) {
            bool stands = false, goesOn = false;
            for (int column = 0; column < int(row.Blocks().size()); ++column)
            {
                if (!isOpen(behind, column))
                    EXPECT_EQ(std::exchange(goesOn, false), std::exchange(stands, false)) << row.Z() << ", " << column;
                else
                    stands = true;
                goesOn |= stands && isOpen(row, column);
            }
        });
    }
}

TEST_F(CrossingRows, ChangeAndTravelAgainstOneAnother)
{
    int alike = 0;
    std::map<int, int> kinds;
    walk(300, [&](const CrossMapTile& behind, const CrossMapTile& row) {
        alike = row.gMapType == behind.gMapType ? alike + 1 : 1;
        EXPECT_LE(alike, 3);
        ++kinds[row.gMapType];
        if (row.MoveObjDir() != eObjDir::NONE)
        {
            EXPECT_NE(row.MoveObjDir(), behind.MoveObjDir());
            EXPECT_FALSE(row.Travellers().empty()) << "it is busy from the beginning";
        }
    });
    for (const int kind : {0, 1, 2})
        EXPECT_GT(kinds[kind], 60);
}

// Carts come one by one and rafts in groups, each group out of the way of the next one.
TEST_F(CrossingRows, NeverCrowdTheirTraffic)
{
    road->SetGameStart(false, false);
    const s_CrossGameData& numbers = gCrossGameData.first();
    const float level = numbers.crossGameLevel.levelDifferValueArr.front();
    const int rafts = numbers.crossMapTileDataList.at(CrossMapTile::WATER_FOOT).modelMaxMakeCountArr.front();
    for (int frame = 0; frame < 3000; ++frame)
    {
        road->Travel(0.02f, 0);
        for (const auto& row : road->Rows())
        {
            const auto& all = row->Travellers();
            const size_t most = row->gMapType == CrossMapTile::WATER_FOOT ? 4 * size_t(float(rafts) * level + 0.5f) : 4;
            ASSERT_LE(all.size(), most);
            for (size_t i = 1; i < all.size(); ++i)
                ASSERT_GT(all[i - 1]->way - all[i]->way, CrossMapTileController::gXOffset - 0.01f);
        }
    }
}

} // namespace
