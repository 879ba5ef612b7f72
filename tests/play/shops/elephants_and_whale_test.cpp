// The boards of the elephants and the whale against the local server: filled, sent off, and waited for.
// PICTURES=/tmp ./test Deliveries keeps pictures there.
#include "engine/ui/button.h"
#include "production/storehouse/material_stock.h"
#include "server/coupons.h"
#include "server/shops/orders.h"
#include "server/town/town.h"
#include "shops/orders/deliveries.h"
#include "shops/orders/elephant_item.h"
#include "shops/orders/elephant_move_item.h"
#include "shops/orders/order_boards.h"
#include "shops/orders/ui_elephant_shop.h"
#include "shops/orders/ui_whale_shop.h"
#include "shops/orders/whale_shop_item.h"
#include "tests/play/bad_day.h"
#include "tests/play/last_second.h"
#include "tests/play/videos.h"
#include "tests/play/visits.h"

namespace
{

using namespace quillhaven;

constexpr int sorrel = 302, aStone = 32, anApple = 41;
constexpr int64_t linden = 101; // a neighbour

class Deliveries : public InTown
{
protected:
    explicit Deliveries(const Change& prepare = {})
        : InTown([&](Account& account) {
              account.level = 15;
              account.cash = 500;
              int64_t guid = 9000;
              const auto build = [&](int kind, int x, int z) {
                  account.town.units[guid] = {.guid = guid, .kind = kind, .x = x, .z = z};
                  ++guid;
              };
              build(firstElephantBoard, 13, 45);
              build(sorrel, 20, 45);
              build(whaleBoard, 21, 40);
              auto& orders = account.part<Orders>();
              orders.elephantVideoDay = nextMidnight();
              orders.lastNumber = 2;
              orders.elephants[sorrel] = {
                  1,
                  {goods(wheat, 2), goods(aStone, 1), goods(anApple, 3), goods(wood, 2), goods(egg, 2), goods(2, 1)},
                  toText(utcNow())};
              dealChests(account, sorrel);
              orders.whale = {2, {}, toText(utcNow() + 24h)};
              for (const int material : {wheat, aStone, anApple, 2, 3, 4})
                  orders.whale.goods.push_back(goods(material, 2));
              orders.whaleRewards = Json::parse("[[[1, 0, 50]], [[3, 0, 9], [5, 3, 1]], [[9, 2, 1]]]");
              account.materials = {{wheat, 9}, {aStone, 5}, {wood, 5}, {egg, 5}};
              if (prepare)
                  prepare(account);
          })
    {
        player->waitUntil([] { return town()->elephantshop_DB.contains(sorrel); }, 10, "the orders");
    }

    static OrderedGoods goods(int material, int amount)
    {
        return {.material = material, .amount = amount, .gold = 40, .exp = 6};
    }

    void open(int board)
    {
        FieldInputManager::Instance()->OpenUnit(town()->FieldUnitByIndex(board));
        player->wait(2.5);
    }

    template <class Item>
    void tapRow(int row, const char* part)
    {
        const bool isWhale = std::is_same_v<Item, WhaleShopItem>;
        const auto screen = FindOpenPanel(isWhale ? e_UiPanel_WhaleShop : e_UiPanel_ElephantShop);
        for (const auto& item : screen->template getBelow<Item>())
            if (item->RowIndex() == row)
                player->tap(*item->object().child(part));
        player->wait(0.5);
    }

    static int boards() { return My<OrderBoards>().elephantShopOrderSaveCount; }
    static int64_t cash() { return UserDataManager::Instance()->GetCash(); }
};

TEST_F(Deliveries, FillAnElephantsBoardAndSendItOff)
{
    open(sorrel);
    show("elephants");
    const int64_t before = gold(), diamonds = cash();
    tapRow<ElephantItem>(0, "boxBack");
    show("elephants-tooltip");
    tap("loadButton");
    player->wait(1);
    EXPECT_EQ(gold(), before + 40);
    tapRow<ElephantItem>(2, "boxBack"); // the player has no apples
    show("elephants-tooltip-low");
    tap("loadButton");
    player->wait(0.6);
    tap("okBtn");
    player->wait(1);
    EXPECT_LT(cash(), diamonds);

    tap("gAutoBtn"); // coupons for what is missing
    player->wait(0.6);
    show("elephants-coupons");
    tap("useBtn");
    player->wait(3);
    show("elephants-filling");
    player->waitUntil([] { return !IsOpen(e_UiPanel_ElephantShop); }, 20, "the elephant to leave");
    EXPECT_EQ(gold(), before + 6 * 40);
    EXPECT_EQ(boards(), 1);
    EXPECT_EQ(town()->elephantshop_DB.at(sorrel).mtrlInfoList.front().product_reward_state, 0) << "the next order";
    lookAt({20, 45});
    player->wait(2);
    show("elephant-on-its-way");
    EXPECT_NE(town()->FieldUnitByIndex(sorrel)->pro_state, PRODUCT_STATE_NONE);

    open(firstElephantBoard);
    for (const auto& other : FindOpenPanel(e_UiPanel_ElephantShop)->getBelow<ElephantMoveItem>())
        if (other->object().child("timeGroup")->activeSelf())
            player->tap(*other->object().child("selectCollider"));
    player->wait(0.5);
    EXPECT_TRUE(player->sees("Sorrel is on his way. He'll soon be back!"));
    show("elephant-away");
    enter();
    EXPECT_EQ(boards(), 1);
    expectAgreement();
}

TEST_F(Deliveries, UseNoCouponUnasked)
{
    changeAccount([](Account& account) {
        account.part<Orders>().elephants[sorrel].goods = {goods(wheat, 5), goods(wheat, 5)}; // there are 9
    });
    enter();
    player->waitUntil([] { return town()->elephantshop_DB.contains(sorrel); }, 10, "the orders");
    const auto coupons = [] { return UserDataManager::Instance()->GetAvailableCoupon(eCouponItem::MTRL).couponAmount; };
    const int before = coupons();
    open(sorrel);
    tap("gAutoBtn");
    player->wait(4);
    const auto& boxes = town()->elephantshop_DB.at(sorrel).mtrlInfoList;
    EXPECT_EQ(boxes[0].product_reward_state, 1);
    EXPECT_EQ(boxes[1].product_reward_state, 0);
    EXPECT_EQ(coupons(), before);
}

TEST_F(Deliveries, BeginOnceTheBoardIsBuilt)
{
    changeAccount([](Account& account) {
        for (auto& [guid, unit] : account.town.units)
            if (IsElephantBoard(unit.kind))
                unit.built = toText(utcNow() + 1h);
        account.part<Orders>() = {};
    });
    enter();
    lookAt({20, 34}); // or the time of a site covers the icon
    player->wait(0.5);
    tap("noticeElephantShopIcon");
    player->wait(1);
    EXPECT_FALSE(IsOpen(e_UiPanel_ElephantShop));
}

TEST_F(Deliveries, OpenAChestAfterTenBoards)
{
    changeAccount([](Account& account) { account.part<Orders>().fullBoards = 10; });
    enter();
    player->waitUntil([] { return !town()->elephantshop_DB[sorrel].rewardMtrlList.empty(); }, 10, "the chests");
    open(sorrel);
    show("gauge-full");
    tap("keyCollider");
    player->wait(1.5);
    show("chests");
    tap("moveObj");
    player->pressBack(); // too early: the chest is opening
    player->wait(2);
    show("chest-open");
    tap("confirmBtn");
    player->wait(1.5);
    show("chests-open");
    EXPECT_EQ(boards(), 0);
    enter();
    EXPECT_EQ(boards(), 0);
    expectAgreement();
}

TEST_F(Deliveries, SendTheWhaleToSeaAndCallItBack)
{
    open(whaleBoard);
    show("whale");
    const int64_t before = gold();
    for (const int row : {0, 1})
    {
        tapRow<WhaleShopItem>(row, "orderArea");
        show("whale-tooltip");
        tap("loadButton");
        player->wait(1);
    }
    show("whale-line");
    tap("deliveryButton");
    player->wait(0.6);
    show("whale-sets-out");
    tap("okBtn");
    player->waitUntil([] { return !IsOpen(e_UiPanel_WhaleShop); }, 10, "the whale to leave");
    player->wait(2);
    EXPECT_EQ(gold(), before + 2 * 40 + 50);

    enter();
    player->waitUntil([] { return !town()->_whaleShopProduct_DB.order_material_info.empty(); }, 10, "the orders");
    EXPECT_EQ(gold(), before + 2 * 40 + 50);
    open(whaleBoard);
    show("whale-away");
    const int64_t diamonds = cash();
    tap("returnBtn");
    EXPECT_EQ(cash(), diamonds) << "the first press only asks";
    tap("returnBtn");
    player->wait(2);
    EXPECT_LT(cash(), diamonds);
    EXPECT_FALSE(IsOpen(e_UiPanel_WhaleShop));
    open(whaleBoard);
    EXPECT_FALSE(OpenScreen<UIWhaleShop>()->menuDeliveryState);
    enter();
    expectAgreement();
}

TEST_F(Deliveries, BringAHeroWithAFullBoard)
{
    changeAccount([](Account& account) {
        for (OrderedGoods& each : account.part<Orders>().whale.goods)
            each.isDelivered = true;
    });
    enter();
    player->waitUntil([] { return !town()->_whaleShopProduct_DB.order_material_info.empty(); }, 10, "the orders");
    open(whaleBoard);
    const int64_t before = gold();
    tap("deliveryButton");
    player->wait(0.6);
    show("whale-is-full");
    tap("okBtn");
    player->waitUntil([] { return IsOpen(e_UiPanel_WhaleShopReward); }, 10, "the hero");
    player->wait(2);
    show("whale-hero");
    EXPECT_TRUE(player->sees("Archer")) << "what the hero does";
    EXPECT_EQ(gold(), before) << "the hero is seen first";
    tap("exitBtn");
    EXPECT_FALSE(IsOpen(e_UiPanel_WhaleShopReward));
    EXPECT_EQ(gold(), before + 50);
    expectAgreement();
    enter();
    expectAgreement();
}

TEST_F(Deliveries, LeaveAtOnceOnceTheChestIsReady)
{
    changeAccount([](Account& account) {
        auto& orders = account.part<Orders>();
        orders.fullBoards = 10;
        for (OrderedGoods& each : orders.elephants[sorrel].goods)
            each.isDelivered = true;
    });
    enter();
    player->waitUntil([] { return town()->elephantshop_DB.contains(sorrel); }, 10, "the orders");
    FieldInputManager::Instance()->OpenUnit(town()->FieldUnitByIndex(sorrel));
    player->waitUntil([] { return !IsOpen(e_UiPanel_ElephantShop); }, 20, "the elephant to leave");
    EXPECT_EQ(boards(), 10);
    expectAgreement();
}

TEST_F(Deliveries, AreHelpedAlongByVideos)
{
    changeAccount([](Account& account) {
        auto& orders = account.part<Orders>();
        orders.videoBoard = sorrel;
        orders.whaleReturn = toText(utcNow() + 50min);
    });
    enter();
    bringVideos(*player);
    player->waitUntil([] { return town()->elephantshop_DB.contains(sorrel); }, 10, "the orders");
    const int64_t diamonds = cash();
    open(sorrel);
    tapRow<ElephantItem>(0, "boxBack");
    show("elephants-video");
    tap("adButton");
    player->wait(2);
    EXPECT_EQ(cash(), diamonds + cashForVideo);
    EXPECT_EQ(town()->elephantshop_DB.at(sorrel).mtrlInfoList.front().product_reward_state, 1);
    tap("guideBtn");
    player->wait(1.5);
    show("elephants-guide");
    closeAll();

    open(whaleBoard);
    const auto left = [] { return My<OrderBoards>().whaleDeliveryWaitTimeSpan; };
    EXPECT_GT(left(), Duration(45min));
    tap("adBtn");
    player->wait(2);
    EXPECT_LT(left(), Duration(31min));
    show("whale-sooner");
    tap("guideBtn");
    player->wait(1.5);
    show("whale-guide");
    enter();
    expectAgreement();
}

TEST_F(Deliveries, AreOfferedNoVideoThatSavesNothing)
{
    changeAccount([](Account& account) { account.part<Orders>().whaleReturn = toText(utcNow() + 50min); });
    enter();
    bringVideos(*player);
    player->waitUntil([] { return town()->elephantshop_DB.contains(sorrel); }, 10, "the orders");
    open(whaleBoard);
    ASSERT_TRUE(player->sees("sooner"));
    server.faults.play({.members = {{"data", Json::array()}}}, "whaleadreward");
    tap("adBtn");
    player->wait(2);
    EXPECT_FALSE(player->sees("sooner"));
}

TEST_F(Deliveries, BringNothingThatTheWhaleNoLongerWants)
{
    open(whaleBoard);
    tapRow<WhaleShopItem>(2, "orderArea"); // the player has no apples
    tap("loadButton");
    player->wait(0.6);
    const Purse before = purse();
    setUtcNow(utcNow() + 24h + 1s);
    player->waitUntil([] { return town()->_whaleShopProduct_DB.index != 2; }, 10, "the next order");
    tap("okBtn");
    player->wait(1);
    EXPECT_TRUE(player->sees("That has just ended"));
    EXPECT_EQ(purse(), before);
    expectAgreement();
}

// Both boards of a neighbour who has asked for wheat.
struct DeliveriesToAFriend : Deliveries
{
    DeliveriesToAFriend()
    {
        server.change(linden, [](Account& host) {
            auto& units = townOf(host, Folder("content/tables")).units;
            units[9000] = {.guid = 9000, .kind = sorrel, .x = 20, .z = 45};
            units[9001] = {.guid = 9001, .kind = whaleBoard, .x = 21, .z = 40};
            auto& orders = host.part<Orders>();
            orders.elephants[sorrel] = {1, {goods(wheat, 2), goods(aStone, 1)}, toText(utcNow())};
            orders.whale = {2, {}, toText(utcNow() + 24h)};
            for (const int material : {wheat, aStone, anApple, 2, 3, 4})
                orders.whale.goods.push_back(goods(material, 2));
            for (auto* order : {&orders.whale, &orders.elephants[sorrel]})
                order->goods[0].isHelpWanted = true;
        });
        visitTown(*player, linden);
        player->waitUntil([] { return town()->elephantshop_DB.contains(sorrel); }, 10, "the orders");
    }
};

TEST_F(DeliveriesToAFriend, AreNoLongerWantedOnceTheOwnerHasBroughtThem)
{
    open(sorrel);
    tapRow<ElephantItem>(0, "boxBack");
    server.change(linden, [](Account& host) { host.part<Orders>().elephants[sorrel].goods[0].isDelivered = true; });
    const Purse before = purse();
    tap("loadButton");
    player->wait(1);
    EXPECT_TRUE(player->sees("That has just ended"));
    EXPECT_EQ(purse(), before);
    closeAll();
    open(sorrel);
    show("friend-was-quicker");
    tapRow<ElephantItem>(0, "boxBack");
    EXPECT_FALSE(world().find("loadButton")) << "it is there";
    closeAll();
    comeHome(*player);
    expectAgreement();
}

TEST_F(DeliveriesToAFriend, AreThankedFor)
{
    const int64_t before = gold(), points = UserDataManager::Instance()->GetSocialPoint();
    My<quillhaven::Deliveries>().isShipping_ElephantStore[1] = true; // the player's own Sorrel
    My<quillhaven::Deliveries>().shippong_ElephantEndTime[1] = 18;
    open(sorrel);
    show("friend-elephants");
    tapRow<ElephantItem>(0, "boxBack");
    show("friend-elephants-tooltip");
    tap("loadButton");
    player->wait(2);
    EXPECT_EQ(gold(), before + 40);
    EXPECT_EQ(UserDataManager::Instance()->GetSocialPoint(), points + 5);
    show("friend-elephants-helped");
    closeAll();
    open(whaleBoard);
    show("friend-whale");
    tapRow<WhaleShopItem>(0, "orderArea");
    show("friend-whale-tooltip");
    tap("loadButton");
    player->wait(2);
    EXPECT_EQ(gold(), before + 80);
    closeAll();
    comeHome(*player);
    expectAgreement();
    server.change(linden, [this](Account& host) { EXPECT_EQ(host.part<Orders>().whale.goods[0].helper, me); });
}

// --- What has an end

class FullWhaleLine : public Deliveries
{
protected:
    FullWhaleLine()
        : Deliveries([](Account& account) {
              auto& order = account.part<Orders>().whale;
              order.goods[0].isDelivered = order.goods[1].isDelivered = true;
          })
    {}

    const Instant end = My<OrderBoards>().whaleRefreshTimeDate;
};

TEST_F(FullWhaleLine, IsLostWhenTheWhaleWasNeverSentOff)
{
    const Purse before = purse();
    player.reset();
    setUtcNow(end + 1min);
    enter();
    player->wait(3);
    EXPECT_EQ(purse(), before);
    EXPECT_EQ(std::ranges::count(posted(), Json::parse("[1, 0, 50]")), 0);
    open(whaleBoard);
    EXPECT_FALSE(world().find("deliveryButton")->get<Button>()->enabled()) << "it wants something else";
}

using FullWhaleLineAtItsEnd = AtTheMoment<FullWhaleLine>;

TEST_P(FullWhaleLineAtItsEnd, IsPaidOnceOrNotAtAll)
{
    open(whaleBoard);
    tap("deliveryButton");
    player->wait(0.6);
    const Purse before = purse();
    press(end, [&] { tap("okBtn"); });
    expectAllOrNothing(before, before + Purse{.gold = 50});
}
INSTANTIATE_TEST_SUITE_P(Seconds, FullWhaleLineAtItsEnd, lastSeconds);

struct WhaleAtSea : Deliveries
{
    WhaleAtSea() : Deliveries([](Account& account) { account.part<Orders>().whaleReturn = toText(utcNow() + 50min); })
    {}

    const Instant back = My<OrderBoards>().whaleDeliveryWaitTimeDate;
};

using WhaleOnItsWayBack = AtTheMoment<WhaleAtSea>;

TEST_P(WhaleOnItsWayBack, CanBeHurriedUntilItIsThere)
{
    TestVideos& videos = bringVideos(*player);
    videos.atOnce = false;
    open(whaleBoard);
    tap("adBtn");
    press(back, [&] { videos.end(true); });
    open(whaleBoard);
    EXPECT_TRUE(IsOpen(e_UiPanel_WhaleShop));
}
INSTANTIATE_TEST_SUITE_P(Seconds, WhaleOnItsWayBack, lastSeconds);

// --- Whatever happens to the request, both sides agree afterwards

struct FilledBoards : Deliveries
{
    FilledBoards()
        : Deliveries([](Account& account) {
              auto& orders = account.part<Orders>();
              orders.fullBoards = 10;
              for (auto* order : {&orders.whale, &orders.elephants[sorrel]})
                  for (OrderedGoods& each : order->goods)
                      each.isDelivered = order == &orders.whale || &each != &order->goods.front();
              orders.chests[sorrel] = Json::parse("[[1, [2, 0, 5]]]");
          })
    {}
};

using DeliveriesOnABadDay = OnABadDay<FilledBoards>;
using WhaleVideosOnABadDay = OnABadDay<WhaleAtSea>;

TEST_P(DeliveriesOnABadDay, ArePaidOnce)
{
    const bool isWhale = day.mode == "npcshopreward", isChest = day.mode == "npcshoprewardelephant";
    player->waitUntil([] { return !town()->elephantshop_DB[sorrel].rewardMtrlList.empty(); }, 10, "the chests");
    open(isWhale ? whaleBoard : sorrel);
    if (isWhale)
        tap("deliveryButton");
    else if (isChest)
        tap("keyCollider");
    player->wait(1.5);
    constexpr int forHappyTown = 2;
    const Purse before = purse(), ofWhale{.gold = 50, .exp = 9, .materials = {{3, 1}}}, ofChest{.cash = 5},
                ofLastBox{.gold = 40, .exp = 6 + forHappyTown, .materials = {{wheat, -2}}};
    spoil([&] {
        if (day.mode == "npcshoprefresh")
            tap("gAutoBtn");
        else
            tap(isWhale ? "okBtn" : "moveObj");
        player->wait(2);
    });
    enter();
    expectAllOrNothing(before, before + (isWhale ? ofWhale : isChest ? ofChest : ofLastBox));
}
INSTANTIATE_TEST_SUITE_P(Sending, DeliveriesOnABadDay,
                         badDaysOf("npcshopreward", "npcshoprewardelephant", "npcshoprefresh"));

TEST_P(WhaleVideosOnABadDay, HurryItOnce)
{
    bringVideos(*player);
    open(whaleBoard);
    spoil([&] { tap("adBtn"); });
    enter();
    expectAgreement();
    EXPECT_GT(My<OrderBoards>().whaleDeliveryWaitTimeSpan, Duration(25min));
}
INSTANTIATE_TEST_SUITE_P(Sending, WhaleVideosOnABadDay,
                         testing::Values(BadDay{"whaleadreward", "garbage", garbage, BadDay::Popup},
                                         BadDay{"whaleadreward", "never arrives", lostRequest, BadDay::Popup}));

} // namespace
