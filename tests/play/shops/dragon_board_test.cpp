// The dragon's board against the local server: orders delivered, cancelled and asked for anew.
// PICTURES=/tmp ./test DragonBoard keeps pictures there.
#include "production/storehouse/inventory.h"
#include "production/storehouse/material_stock.h"
#include "server/shops/orders.h"
#include "shops/orders/order_boards.h"
#include "shops/orders/ui_notice.h"
#include "tests/play/bad_day.h"
#include "tests/play/videos.h"

namespace
{

using namespace quillhaven;

constexpr int orderedApples = 41;

class DragonBoard : public InTown
{
protected:
    explicit DragonBoard(int level = 5) // without videos
        : InTown([level](Account& account) {
              account.level = level;
              account.cash = 50;
              account.town.units[9000] = {.guid = 9000, .kind = dragonBoard, .x = 20, .z = 45};
              account.materials[wheat] = 20;
              account.materials[wood] = 9;
              account.materials[orderedApples] = 1;
              auto& orders = account.part<Orders>().dragon;
              orders[1] = {.goods = {{wheat, 3}, {wood, 2}}, .gold = 70, .exp = 9, .look = 1};
              orders[2] = {
                  .goods = {{orderedApples, 3}, {wheat, 1}, {egg, 5}}, .gold = 90, .exp = 12, .food = 2, .look = 2};
              orders[3] = {.goods = {{orderedApples, 2}}, .gold = 30, .exp = 4, .look = 3};
          })
    {
        open();
    }

    void open()
    {
        player->waitUntil([] { return town()->_fieldSellproductList_DB.size() >= 3; }, 10, "the orders");
        lookAt({20, 45});
        player->wait(0.5);
        show("town");
        FieldInputManager::Instance()->OpenUnit(town()->FieldUnitByIndex(dragonBoard));
        player->wait(3);
    }

    static const FieldSellproductData_DB& order(int slot) { return town()->_fieldSellproductList_DB.at(slot); }
    static bool isThere(int slot) { return !order(slot).order_material_info.empty(); }

    void choose(int slot)
    {
        const auto cards = UiManager::Instance()->GetUiPanelArr(e_UiPanel_SellNotice)->getBelow<NoticeItem>(true);
        player->tap(*cards.at(size_t(slot) - 1)->object().child("orderBack"));
        player->wait(0.5);
    }

    void cancel(int slot)
    {
        choose(slot);
        tap("cancelBtn");
        player->waitToSee("Turn this order down?");
        player->wait(0.5);
        tap("OK");
        player->wait(1);
    }

    static int64_t cash() { return UserDataManager::Instance()->GetCash(); }
};

TEST_F(DragonBoard, TakesGoodsAndBringsTheNextOrder)
{
    EXPECT_TRUE(player->sees("Hold on to your hat!")) << "the first order is ready, and chosen";
    show("order");
    const int64_t before = gold();
    lookAt({20, 45});
    tap("orderBtn");
    player->wait(1.5);
    show("in-the-air");
    player->wait(3.5);
    EXPECT_EQ(gold(), before + 70);
    EXPECT_EQ(MaterialInvenCountByIndex(wheat), 17);
    EXPECT_EQ(MaterialInvenCountByIndex(wood), 7);
    EXPECT_TRUE(isThere(1));
    EXPECT_FALSE(IsOpen(e_UiPanel_SellNotice));

    InsertMaterialInven(orderedApples, 1, true);
    server.change(me, [](Account& account) { ++account.materials[orderedApples]; });
    open();
    choose(3);
    tap("orderBtn");
    EXPECT_TRUE(player->sees("The dragon is on its way. It won't be long!"));
    player->wait(20);
    tap("orderBtn");
    player->wait(4);
    EXPECT_EQ(gold(), before + 100);
    enter();
    expectAgreement();
}

TEST_F(DragonBoard, SellsWhatIsMissing)
{
    choose(2);
    show("missing");
    const int64_t before = cash();
    tap("orderBtn");
    player->wait(1);
    show("offer");
    tap("okBtn");
    player->wait(5);
    EXPECT_LT(cash(), before);
    EXPECT_EQ(MaterialInvenCountByIndex(orderedApples), 0);
    EXPECT_FALSE(IsOpen(e_UiPanel_SellNotice));
    enter();
    expectAgreement();
}

TEST_F(DragonBoard, AsksForAnotherOrderAfterAWhileOrForGems)
{
    cancel(2);
    EXPECT_FALSE(isThere(2));
    EXPECT_TRUE(player->sees("The next order comes in"));
    show("waits");
    enter();
    open();
    EXPECT_FALSE(isThere(2)) << "it still waits";
    choose(2);
    const int64_t before = cash(), price = std::stoi(world().find("cashOrderBtnLabel")->get<Label>()->text);
    tap("cashOrderBtn");
    EXPECT_EQ(cash(), before) << "the first press only asks";
    show("asks");
    tap("cashOrderBtn");
    player->waitUntil([] { return isThere(2); }, 10, "the order");
    EXPECT_GT(price, 0);
    EXPECT_EQ(cash(), before - price);
    expectAgreement();
    const int difficulty = My<OrderBoards>().dragonshop_level;

    cancel(3);
    setUtcNow(utcNow() + 11min);
    player->waitUntil([] { return isThere(3); }, 10, "the order");
    expectAgreement();
    const int next = My<OrderBoards>().dragonshop_level;
    EXPECT_NE(next, difficulty);
    enter();
    EXPECT_EQ(My<OrderBoards>().dragonshop_level, next) << "the orders don't begin with the easy ones again";
}

struct DragonBoardWithVideos : DragonBoard
{
    DragonBoardWithVideos() : DragonBoard(8) { bringVideos(*player); }
};

TEST_F(DragonBoardWithVideos, PaysForThemAndBringsOrdersAtOnce)
{
    const int64_t before = cash();
    cancel(2);
    show("waits-for-video");
    tap("reorderAdObj");
    player->waitUntil([] { return isThere(2); }, 10, "the order");
    EXPECT_EQ(cash(), before);
    choose(NoticeItem::ofVideo + 1);
    show("video");
    tap("orderBtn");
    player->wait(4);
    EXPECT_EQ(cash(), before + 2);
    EXPECT_EQ(My<OrderBoards>().dragonShopAdCount, 1);
    enter();
    expectAgreement();
}

TEST_F(DragonBoardWithVideos, KeepsTheVideoThatWasTurnedDown)
{
    cancel(NoticeItem::ofVideo + 1);
    EXPECT_EQ(My<OrderBoards>().dragonShopAdCount, 2);
    EXPECT_TRUE(world().find("adView")->active()) << "it has no wait";
    enter();
    EXPECT_EQ(My<OrderBoards>().dragonShopAdCount, 2);
    expectAgreement();
}

TEST_F(DragonBoard, TellsOfAllGoodsWhereTheyComeFrom)
{
    const auto board = UiManager::Instance()->GetUiPanelArr(e_UiPanel_SellNotice);
    player->tap(*board->getBelow<NoticeSellMtrl>().front()->object().child("Plate")); // the wheat is there
    player->wait(0.5);
    show("source");
    EXPECT_TRUE(IsOpen(e_UiPanel_UpgradeInfo));
}

using DragonBoardOnABadDay = OnABadDay<DragonBoard>;

TEST_P(DragonBoardOnABadDay, IsPaidOnce)
{
    if (day.mode == "npcaddorder")
    {
        cancel(2);
        tap("cashOrderBtn");
    }
    const Purse before = purse(), payment{.gold = 70, .exp = 9, .materials = {{wheat, -3}, {wood, -2}}};
    spoil([&] {
        tap(day.mode == "npcaddorder" ? "cashOrderBtn" : "orderBtn");
        player->wait(1);
    });
    enter();
    expectAllOrNothing(before, before + (day.mode == "npcaddorder" ? Purse{.cash = -1} : payment));
}

INSTANTIATE_TEST_SUITE_P(Asking, DragonBoardOnABadDay, badDaysOf("npcrewardorder", "npcaddorder"));

using DragonVideosOnABadDay = OnABadDay<DragonBoardWithVideos>;

TEST_P(DragonVideosOnABadDay, PayOnceAndCancelOnce)
{
    const Purse before = purse();
    const bool isVideo = day.mode == "adreward";
    choose(isVideo ? NoticeItem::ofVideo + 1 : 2);
    if (!isVideo)
        tap("cancelBtn");
    player->wait(0.5);
    spoil([&] {
        tap(isVideo ? "orderBtn" : "UIPanelPopup/body/okBtn");
        player->wait(1);
    });
    enter();
    expectAllOrNothing(before, before + Purse{.cash = isVideo ? cashForVideo : 0});
}

INSTANTIATE_TEST_SUITE_P(Asking, DragonVideosOnABadDay,
                         testing::Values(BadDay{"adreward", "garbage", garbage, BadDay::Popup},
                                         BadDay{"adreward", "killed while it waits", silence, BadDay::Killed},
                                         BadDay{"adreward", "never arrives", lostRequest, BadDay::Popup},
                                         BadDay{"npcdelorder", "garbage", garbage, BadDay::Popup},
                                         BadDay{"npcdelorder", "never arrives", lostRequest, BadDay::Popup}));

} // namespace
