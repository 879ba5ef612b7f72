// The rows of the elephants' and the whale's orders, and what a tap on them offers, against the local server.
// PICTURES=/tmp ./test OrderRows keeps pictures there.
#include "core/game_time_manager.h"
#include "data/cash_prices.h"
#include "engine/layout.h"
#include "production/storehouse/inventory.h"
#include "production/storehouse/material_stock.h"
#include "server/coupons.h"
#include "server/shops/orders.h"
#include "shops/orders/delivery_tooltip.h"
#include "shops/orders/dragon_order_requests.h"
#include "shops/orders/elephant_item.h"
#include "shops/orders/order_boards.h"
#include "shops/orders/order_requests.h"
#include "shops/orders/ui_elephant_shop.h"
#include "shops/orders/ui_whale_shop.h"
#include "shops/orders/whale_shop_item.h"
#include "tests/play/bad_day.h"

namespace
{

using namespace quillhaven;

constexpr int elephant = 301, whale = 77, dragon = 47;
constexpr int stones = 32, redApples = 41;

class OrderRows : public InTown
{
protected:
    explicit OrderRows(const Change& prepare = {})
        : InTown([&](Account& account) {
              account.level = 15;
              account.cash = 500;
              const auto build = [&](int64_t guid, int kind, int x, int z) {
                  account.town.units[guid] = {.guid = guid, .kind = kind, .x = x, .z = z};
              };
              build(9000, elephant, 13, 45);
              build(9001, whale, 21, 40);
              build(9002, dragon, 20, 45);
              auto& orders = account.part<Orders>();
              orders.elephantVideoDay = nextMidnight();
              orders.elephants[elephant] = {
                  1, {goods(wheat, 2), goods(stones, 1), goods(redApples, 3)}, toText(utcNow())};
              orders.whale = {2, {}, toText(utcNow() + 24h)};
              for (const int material : {wheat, stones, redApples, 2, 3, 4})
                  orders.whale.goods.push_back(goods(material, 2));
              orders.whaleRewards = Json::parse("[[[1, 0, 50]], [[3, 0, 9], [5, 3, 1]], [[9, 2, 1]]]");
              account.materials = {{wheat, 9}, {stones, 5}};
              if (prepare)
                  prepare(account);
          })
    {
        player->waitUntil([] { return town()->elephantshop_DB.contains(elephant); }, 10, "the orders");
    }

    static OrderedGoods goods(int material, int amount)
    {
        return {.material = material, .amount = amount, .gold = 40, .exp = 6};
    }

    template <class Item>
    static Ref<Item> make(const Ref<Object>& screen, const char* layout, vec2 place)
    {
        const auto thing = instantiate(std::string("Prefabs/Q_UI_Prefabs/") + layout, screen);
        thing->setLayers(screen->layer);
        thing->setPosition(vec3(place, 0));
        return thing->get<Item>();
    }

    Ref<ElephantItem> box(int row)
    {
        const auto item =
            make<ElephantItem>(OpenScreen<UIElephantShop>()->object(), "BoxItem", vec2(-400, 260 - 280 * row));
        item->ElephantItemSet(town()->elephantshop_DB.at(elephant).mtrlInfoList.at(size_t(row)), row, elephant);
        return item;
    }
    Ref<ElephantShopItemToolTip> tooltipOf(ElephantItem& item)
    {
        const auto tooltip = make<ElephantShopItemToolTip>(item.object(), "ElephantShopItemTooltip", vec2(230, 187));
        tooltip->ElephantShopItemToolTipSet(item);
        player->wait(0.3);
        return tooltip;
    }

    static int64_t cash() { return UserDataManager::Instance()->GetCash(); }
};

TEST_F(OrderRows, OfAnElephantAreDeliveredFromTheStorehouseForGemsAndForACoupon)
{
    const auto first = box(0), second = box(1), third = box(2);
    const int64_t before = gold();
    EXPECT_EQ(first->cashCountValue, -7);
    auto tooltip = tooltipOf(*first);
    show("elephant-tooltip");
    tooltip->MtrlLoad();
    player->wait(1);
    EXPECT_EQ(gold(), before + 40);
    EXPECT_EQ(MaterialInvenCountByIndex(wheat), 7);
    EXPECT_EQ(first->materialInfo.product_reward_state, 1);
    show("elephant-delivered");

    tooltip = tooltipOf(*third);
    const int64_t diamonds = cash();
    tooltip->MtrlLoad();
    player->wait(0.6);
    show("elephant-for-gems");
    tap("okBtn");
    player->wait(1);
    EXPECT_EQ(cash(), diamonds - 3);
    EXPECT_EQ(MaterialInvenCountByIndex(redApples), 0);

    tooltip = tooltipOf(*second);
    tooltip->CouponUse(1);
    EXPECT_EQ(second->materialInfo.product_reward_state, 0) << "the first press only asks";
    tooltip->CouponUse(2);
    tooltip->CouponUse(2);
    player->wait(1);
    EXPECT_EQ(second->materialInfo.product_reward_state, 1);
    EXPECT_EQ(MaterialInvenCountByIndex(stones), 5);
    EXPECT_EQ(UserDataManager::Instance()->GetAvailableCoupon(eCouponItem::ELEPHANT_MTRL).couponAmount, 1);
    expectAgreement();
    enter();
    expectAgreement();
}

TEST_F(OrderRows, CanBeLeftToFriends)
{
    const auto item = box(2);
    tooltipOf(*item)->MtrlHelp();
    player->wait(1);
    EXPECT_EQ(item->materialInfo.product_friend_help_state, 1);
    show("help-asked");
    server.change(me, [](Account& account) {
        OrderedGoods& goods = account.part<Orders>().elephants[elephant].goods[2];
        goods.isDelivered = true;
        goods.helper = 100;
    });
    const int64_t diamonds = cash();
    item->MtrlBuyOrderOk();
    player->waitToSee("has brought it for you");
    player->wait(0.6);
    show("friend-was-first");
    tap("okBtn");
    EXPECT_FALSE(IsOpen(e_UiPanel_MarketItemBuyPopup));
    EXPECT_EQ(item->materialInfo.product_friend_help_state, 2);
    EXPECT_EQ(cash(), diamonds);
    EXPECT_FALSE(item->object().child("mtrlReward")->activeSelf()) << "it was for the friend";
    show("helped");
}

TEST_F(OrderRows, OfTheWhaleShowWhatItsLinesBring)
{
    const auto screen = OpenScreen<UIWhaleShop>();
    const auto& order = town()->_whaleShopProduct_DB;
    std::vector<Ref<WhaleShopItem>> rows;
    for (int row = 0; row < 6; ++row)
    {
        const vec2 place(row % 2 ? 170 : -170, 260 - 243 * (row / 2));
        rows.push_back(make<WhaleShopItem>(screen->object(), "ProductWhale", place));
        rows.back()->SetWhaleShopItem(order.order_material_info.at(size_t(row)), row);
    }
    for (int line = 0; line < 3; ++line)
        make<WhaleShopRewardItem>(screen->object(), "WhaleShopReward", vec2(460, 260 - 243 * line))
            ->SetWhaleShopRewardItem(order.reward_material_info.at(size_t(line)).whale_reward_info, line == 0);
    const auto tooltip = make<WhaleShopItemToolTip>(screen->object(), "WhaleShopItemTooltip", {});
    tooltip->WhaleShopItemToolTipSet(*rows[0]);
    player->wait(0.5);
    show("whale-tooltip");
    const int64_t before = gold();
    tooltip->MtrlLoad();
    player->wait(1);
    EXPECT_EQ(gold(), before + 40);
    tooltip->WhaleShopItemToolTipSet(*rows[5]);
    player->wait(0.5);
    show("whale-tooltip-below");
    expectAgreement();
}

constexpr int cashForMinutes = 1; // an order comes that much earlier

class PaidOrders : public OrderRows
{
protected:
    PaidOrders()
        : OrderRows([](Account& account) {
              auto& orders = account.part<Orders>();
              orders.dragon[1] = {.goods = {goods(wheat, 1)}, .gold = 40, .exp = 6};
              orders.dragon[2] = {.next = toText(utcNow() + 9min)};
              orders.whale.goods[0].isDelivered = orders.whale.goods[1].isDelivered = true;
              orders.fullBoards = 10;
              orders.chests[elephant] = Json::parse("[[1, [2, 0, 5]]]");
          })
    {}

    void askFor(const std::string& mode)
    {
        if (mode == "npcshoprewardone")
            DBSend_GetNpcShopRewardOne(*box(0));
        else if (mode == "npcrewardorder")
            DBSend_GetNpcRewardOrder(1);
        else if (mode == "npcaddorder")
            DBSend_GetNpcAddOrder(2, forCash);
        else if (mode == "npcshopreward")
            DBSend_GetNpcShopReward(town()->_whaleShopProduct_DB.index, 1);
        else
            DBSend_GetNpcShopRewardElephant(elephant, 1);
        player->wait(0.5);
    }
};

TEST_F(PaidOrders, AreOnesThatBothSidesKnow)
{
    constexpr int inChest = 5;
    player->wait(1);
    const int64_t diamonds = cash();
    askFor("npcaddorder");
    player->wait(0.5);
    EXPECT_EQ(cash(), diamonds - cashForMinutes);
    askFor("npcshoprewardelephant");
    player->wait(0.5);
    EXPECT_EQ(cash(), diamonds - cashForMinutes + inChest);
    expectAgreement();

    askFor("npcshopreward");
    player->wait(0.5);
    OrderBoards& boards = My<OrderBoards>();
    player->waitUntil([&] { return boards.whaleDeliveryWaitTimeSpan > 59min; }, 5, "the whale to leave");
    DBSend_GetNpcOrderAll();
    player->wait(1);
    const int64_t before = cash();
    DBSend_CallWhaleBack(town()->_whaleShopProduct_DB.index, 0);
    player->wait(1);
    EXPECT_LT(cash(), before);
    EXPECT_LE(boards.whaleDeliveryWaitTimeSpan, Duration());
    server.change(me, [](Account& account) { EXPECT_EQ(account.cash, UserDataManager::Instance()->GetCash()); });
}

TEST_F(PaidOrders, CostWhatWasShownWhereTheAnswerDoesNotTell)
{
    const auto answerWith = [&](const char* mode, Json data) {
        server.faults.play({.members = {{"data", std::move(data)}, {"cost", ""}}}, mode);
    };
    player->wait(1);
    const int64_t diamonds = cash();
    answerWith("npcaddorder", Json::parse("[0, [[1, 1]], 40, 6, 2, 0, 2, 0]"));
    DBSend_GetNpcAddOrder(2, forCash, cashForMinutes);
    player->wait(1);
    EXPECT_EQ(cash(), diamonds - cashForMinutes);

    askFor("npcshopreward");
    player->wait(1);
    answerWith("npcshopreward", Json::parse(R"([0, ["", 0]])"));
    const Duration left = My<OrderBoards>().whaleDeliveryWaitTimeDate - GameTimeManager::Instance()->g_ServerTime;
    DBSend_CallWhaleBack(town()->_whaleShopProduct_DB.index, Get_Instant_Cash3(int(left.wholeSeconds())));
    player->wait(1);
    server.faults.end();
    EXPECT_LE(My<OrderBoards>().whaleDeliveryWaitTimeSpan, Duration());
    server.change(me, [](Account& account) { EXPECT_EQ(account.cash, cash()); });
}

// --- Whatever happens to the request, both sides agree afterwards

using OrdersOnABadDay = OnABadDay<PaidOrders>;

TEST_P(OrdersOnABadDay, ArePaidAsTheyArrive)
{
    const std::map<std::string, Purse> changes{
        {"npcshoprewardone", {.gold = 40, .exp = 6, .materials = {{wheat, -2}}}},
        {"npcrewardorder", {.gold = 40, .exp = 6, .materials = {{wheat, -1}}}},
        {"npcaddorder", {.cash = -1}},
        {"npcshopreward", {.gold = 50}},
        {"npcshoprewardelephant", {.cash = 5}},
    };
    const Purse before = purse();
    spoil([&] { askFor(day.mode); });
    enter();
    expectAllOrNothing(before, before + changes.at(day.mode));
}
INSTANTIATE_TEST_SUITE_P(Asking, OrdersOnABadDay,
                         badDaysOf("npcshoprewardone", "npcrewardorder", "npcaddorder", "npcshopreward",
                                   "npcshoprewardelephant"));

} // namespace
