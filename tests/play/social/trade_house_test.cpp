// The trade house against the local server: a trade, a wait, and what skips it.
// PICTURES=/tmp ./test TradeHouse keeps pictures there.
#include "production/storehouse/material_stock.h"
#include "rewards/field_drop_item_prefab.h"
#include "social/market/market_records.h"
#include "social/trade_house/ui_panel_block_trade.h"
#include "tests/play/among_neighbours.h"
#include "tests/play/bad_day.h"

namespace
{

using namespace quillhaven;

class TradeHouse : public InTown
{
protected:
    TradeHouse()
        : InTown([](Account& account) {
              account.level = 12;
              account.cash = 500;
              account.materials[wheat] = 25;
              account.materials[hammer] = 0;
              account.town.units[9000] = {.guid = 9000, .kind = tradeHouse, .x = 13, .z = 45};
          })
    {
        openHouse();
    }

    void openHouse()
    {
        FieldInputManager::Instance()->OpenUnit(town()->FieldUnitByIndex(tradeHouse));
        player->wait(1);
    }

    static const sBlockTradeSlotData& slot(size_t number)
    {
        return My<BlockTrades>().gBlockTradeSlotDataList.at(number - 1);
    }
    static int64_t cash() { return UserDataManager::Instance()->GetCash(); }
};

TEST_F(TradeHouse, SwapsWheatForAHammerAndHasAnotherOffer)
{
    show("house");
    EXPECT_EQ(My<BlockTrades>().gBlockTradeSlotDataList.size(), 3u);
    const int64_t before = gold();
    tap("Trade1/gNormalTradeGroupObj/gTradeBtn");
    player->wait(0.5);
    EXPECT_EQ(MaterialInvenCountByIndex(hammer), 1);
    EXPECT_EQ(MaterialInvenCountByIndex(wheat), 15);
    EXPECT_EQ(gold(), before - 25);
    EXPECT_TRUE(slot(1).isRefreshing);
    player->wait(1);
    show("waiting");

    tap("Trade1/gWaitTradeGroupObj/gRefreshBtn");
    EXPECT_EQ(cash(), 500) << "the first press only asks";
    tap("Trade1/gWaitTradeGroupObj/gRefreshBtn");
    player->waitUntil([] { return !slot(1).isRefreshing; }, 10, "the next offer");
    EXPECT_LT(cash(), 500);

    tap("Trade2/gNormalTradeGroupObj/gDeleteBtn");
    tap("OK");
    player->waitUntil([] { return slot(2).isRefreshing; }, 10, "the end of that offer");
    enter(); // the game has forgotten what comes next, and asks when it is due
    EXPECT_TRUE(slot(2).isRefreshing);
    setUtcNow(utcNow() + std::chrono::minutes(31));
    player->waitUntil([] { return !slot(2).isRefreshing; }, 10, "another offer");
    player->wait(2);
    openHouse();
    show("renewed");
    tap("guideBtn");
    player->wait(2);
    show("guide");
    expectAgreement();
}

TEST_F(TradeHouse, GivesNothingWhereNothingWasTraded)
{
    server.faults.play({.members = {{"data", Json::array()}}}, "tradeblockslot");
    tap("Trade1/gNormalTradeGroupObj/gTradeBtn");
    player->wait(0.3);
    server.faults.end();
    EXPECT_FALSE(world().first<FieldDropItemPrefab>());
    EXPECT_EQ(MaterialInvenCountByIndex(hammer), 0);
}

using TradeHouseOnABadDay = OnABadDay<TradeHouse>;

TEST_P(TradeHouseOnABadDay, LosesNothingAndGivesNothingTwice)
{
    const bool isSkipped = day.mode == "tradeblockslotrefresh";
    if (isSkipped)
        tap("Trade1/gNormalTradeGroupObj/gTradeBtn");
    spoil([&] {
        if (isSkipped)
        {
            tap("Trade1/gWaitTradeGroupObj/gRefreshBtn");
            tap("Trade1/gWaitTradeGroupObj/gRefreshBtn");
        }
        else
            tap("Trade1/gNormalTradeGroupObj/gTradeBtn");
    });
    enter();
    expectAgreement();
    const int hammers = MaterialInvenCountByIndex(hammer);
    EXPECT_EQ(MaterialInvenCountByIndex(wheat), 25 - 10 * hammers);
    EXPECT_EQ(gold(), 1000 - 25 * hammers);
    EXPECT_EQ(cash() < 500, isSkipped && !slot(1).isRefreshing);
}
INSTANTIATE_TEST_SUITE_P(Asking, TradeHouseOnABadDay, badDaysOf("tradeblockslot", "tradeblockslotrefresh"));

} // namespace
