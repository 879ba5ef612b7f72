#include <gtest/gtest.h>

#include "engine/files.h"
#include "engine/json.h"
#include "engine/report.h"
#include "engine/runtime.h"
#include "minigames/mini_game_balance.h"
#include "minigames/mini_game_event_tables.h"

namespace
{

using namespace quillhaven;

Json sample(const std::string& table)
{
    return Json::parse(*Folder("content/tables").read("minigames/" + table + ".json"));
}

TEST(MiniGameTables, TicketsAreMadeWhereTheEventSays)
{
    Runtime game({});
    Json rows = sample("MinigameEvent");
    rows[0][30] = {{{1, 0, 10}, {0, 5, 10}}, {{2, 0, 1}}};
    rows[0][32] = {{1, {0, 5, 10}, {2, 0, 1}}};
    rows[1][39] = {"fox", "hello", "idle", "work", {10, 20}, {1, 2, 3}};
    rows[1][40] = {"frame", "idle", "work", {1, 2}, {0, 0, 0}};
    ASSERT_TRUE(miniGameEventData.loadText(rows.dump()));
    const s_MiniGameEventData &usual = miniGameEventData.find(1), &other = miniGameEventData.find(2);
    EXPECT_EQ(usual.ticketCharPos, vec3(-478, -322, -250));
    EXPECT_EQ(usual.ticketFrameRot, vec3(13.67f, 150.71f, -8.03f));
    EXPECT_EQ(other.ticketCharPos, vec3(10, 20, -250));
    EXPECT_EQ(other.ticketCharRot, vec3(1, 2, 3));
    EXPECT_EQ(other.ticketFramePos, vec3(1, 2, -500));
    EXPECT_EQ(usual.stepPointList, (std::vector{20, 60, 120, 200, 300}));
    EXPECT_EQ(usual.rewardItemData.at(0).size(), 1u);
    EXPECT_EQ(usual.rewardItemData.at(1)[0].reward_kind, e_RewardType::Cash);
    EXPECT_EQ(usual.GetRankRewardList(1).size(), 1u);
}

TEST(MiniGameTables, PiecesOfHayHaveTheirShape)
{
    Runtime game({});
    Json rows = sample("1010");
    const auto read = [&](const Json& pieces) {
        rows[0][10] = pieces;
        return gBinaryGameData.loadText(rows.dump());
    };
    ASSERT_TRUE(read({{7}, {9, {1, 2, 3, 2, 3, {1, 0, 1}, {0, 1, 0}}}}));
    const auto& pieces = gBinaryGameData.first().gridDic;
    EXPECT_TRUE(pieces.at(7).empty());
    const BinaryBlockType::sBinaryGrid& piece = pieces.at(9).at(0);
    EXPECT_EQ((std::vector{piece.idx, piece.verticalPivot, piece.horizontalPivot}), (std::vector{0, 1, 2}));
    EXPECT_EQ(piece.gridDataArr, (std::vector<std::vector<int>>{{1, 0, 1}, {0, 1, 0}}));

    EXPECT_FALSE(read({{7}, {7}}));
    EXPECT_FALSE(read({{7, {1, 1, 1, 2, 2, {1, 0}, {1}}}}));
    EXPECT_FALSE(read({{7, {1, 1, 1, 1000000, 1, {1}}}}));
    EXPECT_EQ(takeReports().size(), 3u);
}

TEST(MiniGameTables, RowsBecomeListsWhereAGameWantsThem)
{
    Runtime game({});
    Json rows = sample("CrossRoad");
    rows[0][22] = {{0, 20, 1.5, 2}, {21, 60, 1.25, 1}};
    ASSERT_TRUE(gCrossGameData.loadText(rows.dump()));
    const s_CrossGameData& road = gCrossGameData.first();
    EXPECT_EQ(road.crossGameLevel.levelDifferValueArr, (std::vector{1.5f, 1.25f}));
    EXPECT_EQ(road.crossGameLevel.gameMaxStepCheckArr, (std::vector{20, 60}));
    EXPECT_EQ(road.groundTileList.at(1).tileNameArr.size(), 3u);
    EXPECT_EQ(road.crossMapTileDataList.at(0).modelRightQuaArr.at(1), vec3(0, 270, 0));

    rows = sample("stackup");
    rows[0][6] = {{10, {1, 3}}};
    ASSERT_TRUE(gTowerGameData.loadText(rows.dump()));
    EXPECT_EQ(gTowerGameData.first().normalRanDataList[0].normalIdxList, (std::vector{0, 2}));
}

TEST(MiniGameTables, TheBalanceOfTheCardsIsOneLongRow)
{
    Runtime game({});
    Json row = sample("Flipcard_balance")[0];
    const Json record = row;
    row.insert(row.end(), record.begin(), record.end());
    row[12] = 2;
    ASSERT_TRUE(matchingCardBalance.loadText(Json{row, record}.dump()));
    const auto& records = matchingCardBalance.first().gMatchingCardBalanceDataList;
    ASSERT_EQ(records.size(), 2u);
    EXPECT_EQ(records[1].Index, 2);
    EXPECT_EQ(records[1].PlusTime, 5);
    row.erase(20);
    EXPECT_FALSE(matchingCardBalance.loadText(Json{row, record}.dump()));
    EXPECT_EQ(takeReports().size(), 1u);
}

} // namespace
