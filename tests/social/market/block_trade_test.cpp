#include "social/trade_house/block_trade.h"

#include "buildings/building_tables.h"
#include "core/session.h"
#include "core/state_manager.h"
#include "data/game_data_manager.h"
#include "production/storehouse/ware_buff.h"
#include "quests/mastery/mastery.h"
#include "quests/quest_tables.h"
#include "social/market/market_records.h"
#include "tests/user/passing_time.h"
#include "town/units/field_unit_manager.h"
#include "user/records/tower_game.h"

namespace
{

using namespace quillhaven;

class BlockTradeTest : public PassingTime
{
protected:
    Ref<StateManager> state = StateManager::Instance();
};

TEST_F(BlockTradeTest, AnOfferFollowsWhenTheWaitIsOver)
{
    My<BlockTrades>().gBlockTradeSlotDataList = {
        {.slotIdx = 2, .slotDataIdx = 20, .remainTime = in(3), .isRefreshing = true},
        {.slotIdx = 1, .slotDataIdx = 10, .remainTime = in(3), .isRefreshing = true},
        {.slotIdx = 3, .slotDataIdx = 30, .remainTime = in(60), .isRefreshing = true}};
    My<BlockTrades>().gNextBlockTradeSlotDataList = {{.slotIdx = 3, .slotDataIdx = 31},
                                                     {.slotIdx = 2, .slotDataIdx = 21}};
    BlockTradeTime();
    pass(2);
    EXPECT_TRUE(My<BlockTrades>().gBlockTradeSlotDataList[0].isRefreshing);
    pass(2);
    std::vector<std::array<int, 2>> offers;
    for (const sBlockTradeSlotData& slot : My<BlockTrades>().gBlockTradeSlotDataList)
        offers.push_back({slot.slotDataIdx, slot.isRefreshing});
    EXPECT_EQ(offers, (std::vector<std::array<int, 2>>{{10, false}, {21, false}, {30, true}}));
    EXPECT_EQ(My<BlockTrades>().gNextBlockTradeSlotDataList.size(), 1u);

    BlockTradeRefresh({.slotIdx = 3, .slotDataIdx = 31});
    EXPECT_EQ(My<BlockTrades>().gBlockTradeSlotDataList[2].slotDataIdx, 31);
    EXPECT_EQ(My<BlockTrades>().gNextBlockTradeSlotDataList.size(), 0u);
}

TEST_F(BlockTradeTest, ACarrierSetsOutOnceItIsBack)
{
    EXPECT_TRUE(StartDragonShipping());
    EXPECT_FALSE(StartDragonShipping());
    pass(9.5);
    EXPECT_NEAR(GetShippingRate(), 0.5, 0.01);
    pass(10);
    EXPECT_NEAR(GetShippingRate(), 1, 0.001);
    EXPECT_TRUE(StartDragonShipping());

    EXPECT_TRUE(StartElephantShipping(2));
    state->curRunFieldState = RUN_FRIEND_FIELD;
    EXPECT_FALSE(StartElephantShipping(1));

    EXPECT_TRUE(StartWhaleShipping(0, 0));
    EXPECT_EQ(GetWhaleShippingRate(), 0);
}

TEST_F(BlockTradeTest, TheTowerLooksAsHighAsItIs)
{
    const std::pair<int, int> looks[] = {{0, 1},   {19, 1},  {20, 1},  {40, 2},  {99, 4}, {100, 5},
                                         {101, 1}, {150, 2}, {200, 5}, {201, 1}, {350, 5}};
    for (const auto& [floor, look] : looks)
    {
        My<s_UserTowerGameData>().fieldUnitFloor = floor;
        EXPECT_EQ(UserTowerLookLevel(), look) << floor;
    }
    state->curRunFieldState = RUN_FRIEND_FIELD;
    EXPECT_EQ(UserTowerLookLevel(), 1);
}

TEST_F(BlockTradeTest, RoomAndGoldGoByTheLevel)
{
    upgradeAllData.loadText(R"([{"index": 7, "level": 1, "warehouse_capa": 50}])");
    const auto storage = std::make_shared<FieldUnit>();
    storage->unit_index = 7;
    storage->unit_type = FIELD_STORAGE;
    FieldUnitManager::Instance()->_fieldUnitList = {storage};
    My<WareBuffs>().gExtraWareVolume = 10;
    EXPECT_EQ(WareMaterialRestCount(), 60);

    masteryGoldAllData.loadText("[[0, 1], [1, 5], [2, 9]]");
    for (const auto& [level, gold] : {std::pair{0, 1}, {2, 9}, {3, 9}})
    {
        My<TownMastery>().masteryGoldLevel = level;
        EXPECT_EQ(UserMasteryGold(), gold);
    }
}

} // namespace
