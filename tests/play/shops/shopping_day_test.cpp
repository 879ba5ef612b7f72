// One day at the shops and the boards, from the first handful of gold to the piggy bank.
// PICTURES=/tmp ./test ShoppingDay keeps pictures there.
#include "data/game_data_manager.h"
#include "engine/ui/button.h"
#include "production/storehouse/material_stock.h"
#include "server/coupons.h"
#include "server/events/calendar.h"
#include "server/shops/orders.h"
#include "server/shops/piggy_bank.h"
#include "server/social/mailbox.h"
#include "shops/orders/elephant_item.h"
#include "shops/orders/order_boards.h"
#include "shops/orders/ui_notice.h"
#include "shops/orders/whale_shop_item.h"
#include "shops/store/cash_store_item.h"
#include "social/mail/mail_records.h"
#include "tests/play/in_town.h"
#include "town/people/citizen_controller.h"

namespace
{

using namespace quillhaven;

constexpr int elvesHouse = 613, seasonStalls = 616, marigold = 303; // who wants six things
constexpr int saws = 802, potatoes = 4, tokens = 953, cobbles = 32, apples = 41, corn = 2;
constexpr int handful = 500, few = 2, gardenersFigure = 1101;

class ShoppingDay : public InTown
{
protected:
    ShoppingDay() // when the elves have saws, and the weekend fair is on
        : InTown(
              [](Account& account) {
                  account.level = 15;
                  account.gold = 1000;
                  account.cash = 500;
                  account.materials = {{wheat, 12}, {wood, 9}, {egg, 6}, {potatoes, 30}, {tokens, 20}, {corn, 4}};
                  enlargeStorehouse(account);
                  int64_t guid = 9000;
                  const auto build = [&](int kind, int x, int z) {
                      account.town.units[guid] = {.guid = guid, .kind = kind, .x = x, .z = z};
                      ++guid;
                  };
                  build(dragonBoard, 20, 45);
                  build(marigold, 13, 45);
                  build(whaleBoard, 21, 40);
                  build(elvesHouse, 24, 38);
                  build(seasonStalls, 24, 45);
                  fillBoards(account);
                  feedPiggyBank(account, PiggyBank::most);
              },
              *toInstant({2026, 11, 21, 10}))
    {
        player->waitUntil([] { return town()->elephantshop_DB.contains(marigold); }, 10, "the orders");
    }

    static void fillBoards(Account& account)
    {
        const auto goods = [](int material, int amount) {
            return OrderedGoods{.material = material, .amount = amount, .gold = 40, .exp = 6};
        };
        auto& orders = account.part<Orders>();
        orders.elephantVideoDay = orders.dragonVideoDay = nextMidnight();
        orders.dragonVideos = 2; // all of today's
        orders.dragon[1] = {.goods = {{wheat, 3}, {wood, 2}}, .gold = 70, .exp = 9, .look = 1};
        orders.dragon[2] = {.goods = {{egg, 1}}, .gold = 20, .exp = 3, .look = 2};
        orders.elephants[marigold] = {
            1,
            {goods(wheat, 2), goods(apples, 2), goods(cobbles, 3), goods(wood, 1), goods(egg, 1), goods(potatoes, 2)},
            toText(utcNow())};
        dealChests(account, marigold);
        orders.whale = {2, {}, toText(utcNow() + 24h)};
        for (const int material : {wheat, egg, corn, apples, cobbles, 3})
            orders.whale.goods.push_back(goods(material, 1));
        orders.whaleRewards = Json::parse("[[[1, 0, 50]], [[3, 0, 9]], [[2, 0, 3]]]");
    }

    void step(const std::string& name)
    {
        player->wait(0.5);
        show("shopping " + std::to_string(++steps) + " " + name);
    }

    void open(int building)
    {
        FieldInputManager::Instance()->OpenUnit(town()->FieldUnitByIndex(building));
        player->wait(3);
    }

    // --- The store

    static Ref<Object> store() { return FindOpenPanel(e_UiPanel_CashStore); }

    void buyFirstGood()
    {
        player->tap(*store()->getBelow<CashStoreItem>().front()->object().child("card"));
        player->wait(0.5);
        tap("UIPanelCashStoreBuyPopup/body/okBtn");
        player->wait(1);
    }

    void openStore()
    {
        player->tap(*UiManager::Instance()->GetUiMain()->child("Gold"));
        player->wait(1);
    }

    size_t letters()
    {
        size_t count = 0;
        server.change(me, [&](Account& account) { count = account.part<Mailbox>().letters.size(); });
        return count;
    }

    // --- The boards

    static bool isOrderThere(int slot)
    {
        return !town()->_fieldSellproductList_DB.at(slot).order_material_info.empty();
    }

    void openOrder(int slot) // of the dragon
    {
        open(dragonBoard);
        const auto cards = FindOpenPanel(e_UiPanel_SellNotice)->getBelow<NoticeItem>(true);
        player->tap(*cards.at(size_t(slot) - 1)->object().child("orderBack"));
        player->wait(0.5);
    }

    template <class Row>
    void touchRow(e_UiPanel board, int row, const char* part)
    {
        for (const auto& each : FindOpenPanel(board)->getBelow<Row>())
            if (each->RowIndex() == row)
                player->tap(*each->object().child(part));
        player->wait(0.5);
    }

    void load(int box) // onto the elephant
    {
        touchRow<ElephantItem>(e_UiPanel_ElephantShop, box, "boxBack");
        tap("loadButton");
        player->wait(1);
    }

    static Ref<CitizenController> subscriber()
    {
        for (const auto& each : CitizenManager::Instance()->GetCitizenGroup()->getBelow<CitizenController>(true))
            if (each->CharIndex == gardenersFigure)
                return each;
        return {};
    }

    void touch(const CitizenController& citizen) // once nothing stands before them
    {
        const auto place = [&] { return citizen.object().worldPosition() + vec3(0, 0.5, 0); };
        const auto isSeen = [&] {
            lookAt(cellUnder(place()));
            const auto hits = hitsAlong(mainCamera()->screenRay(mainCamera()->worldToScreen(place())));
            return !hits.empty() && hits.front().object.get() == &citizen.object();
        };
        player->waitUntil(isSeen, 60, "the gardener");
        const vec2 at = mainCamera()->worldToScreen(place());
        player->game.input.press(leftButton, at);
        player->wait(0.05);
        player->game.input.release(leftButton, at);
        player->wait(2);
    }

    static int64_t gems() { return UserDataManager::Instance()->GetCash(); }

    int steps = 0;
};

TEST_F(ShoppingDay, BuysDeliversTradesAndSaves)
{
    // Gold, gems and a basket
    int64_t goldBefore = gold(), gemsBefore = gems();
    const size_t mailBefore = letters();
    openStore();
    const int64_t bought = GetCashStoreGoldData(901);
    buyFirstGood();
    EXPECT_GE(bought, handful);
    EXPECT_EQ(gold(), goldBefore + bought);
    EXPECT_EQ(gems(), gemsBefore - 10);
    tap("cashTab");
    EXPECT_TRUE(player->sees("once a day"));
    step("gems");
    buyFirstGood();
    EXPECT_EQ(gems(), gemsBefore - 10 + 2 * few);
    EXPECT_FALSE(player->sees("+2")) << "the first time is over";
    player->wait(2);
    tap("startTab");
    tap("offerBuyBtn");
    player->wait(4);
    step("a basket");
    EXPECT_EQ(letters(), mailBefore + 1);
    closeAll();
    openStore();
    EXPECT_FALSE(store()->child("body/toggleTrfArr/startTab")->active());
    goldBefore = gold(), gemsBefore = gems();
    enter();
    EXPECT_EQ(gold(), goldBefore);
    EXPECT_EQ(gems(), gemsBefore);
    EXPECT_EQ(letters(), mailBefore + 1);
    expectAgreement();

    // The dragon
    openOrder(1);
    tap("orderBtn");
    player->wait(5);
    EXPECT_EQ(gold(), goldBefore + 70);
    EXPECT_TRUE(isOrderThere(1));
    openOrder(2);
    tap("cancelBtn");
    player->waitToSee("Turn this order down?");
    player->wait(0.5);
    tap("OK");
    player->wait(1);
    EXPECT_FALSE(isOrderThere(2));
    gemsBefore = gems();
    tap("cashOrderBtn");
    EXPECT_EQ(gems(), gemsBefore) << "the first press only asks";
    step("the dragon asks");
    tap("cashOrderBtn");
    player->waitUntil([] { return isOrderThere(2); }, 10, "the order");
    EXPECT_LT(gems(), gemsBefore);
    closeAll();

    // An elephant: apples are bought, stones are left to a coupon
    open(marigold);
    load(0);
    gemsBefore = gems();
    touchRow<ElephantItem>(e_UiPanel_ElephantShop, 1, "boxBack");
    tap("loadButton");
    tap("okBtn");
    player->wait(1);
    EXPECT_LT(gems(), gemsBefore);
    touchRow<ElephantItem>(e_UiPanel_ElephantShop, 2, "boxBack");
    tap("couponButton");
    EXPECT_TRUE(player->sees("Use a bag?"));
    tap("couponButton");
    player->wait(1);
    step("an elephant");
    for (const int box : {3, 4, 5})
        load(box);
    player->waitUntil([] { return !IsOpen(e_UiPanel_ElephantShop); }, 20, "the elephant to leave");
    EXPECT_EQ(My<OrderBoards>().elephantShopOrderSaveCount, 1);

    // The whale
    open(whaleBoard);
    for (const int row : {0, 1})
    {
        touchRow<WhaleShopItem>(e_UiPanel_WhaleShop, row, "orderArea");
        tap("loadButton");
        player->wait(1);
    }
    step("the whale");
    goldBefore = gold();
    tap("deliveryButton");
    tap("okBtn");
    player->waitUntil([] { return !IsOpen(e_UiPanel_WhaleShop); }, 10, "the whale to leave");
    player->wait(2);
    EXPECT_EQ(gold(), goldBefore + 50);
    setUtcNow(utcNow() + 10min);
    enter();
    const auto left = [] { return My<OrderBoards>().whaleDeliveryWaitTimeSpan; };
    player->waitUntil([&] { return left() > Duration(40min); }, 10, "the whale to be away");
    EXPECT_LE(left(), Duration(50min));
    open(whaleBoard);
    gemsBefore = gems();
    tap("returnBtn");
    tap("returnBtn");
    player->wait(2);
    EXPECT_LT(gems(), gemsBefore);
    EXPECT_LE(left(), Duration());

    // The elves, and the weekend fair
    open(elvesHouse);
    tap("Offer1/gItemBtn");
    tap("mtrlPlus");
    tap("mtrlPlus");
    tap("gExchangeBtn");
    tap("gExchangeConfirmBtn");
    player->wait(2);
    EXPECT_EQ(MaterialInvenCountByIndex(saws), 3);
    closeAll();
    open(seasonStalls);
    tap("Item1/gItemBtn");
    tap("gOKBtn");
    player->wait(3);
    step("the fair");
    EXPECT_EQ(MaterialInvenCountByIndex(tokens), 12);
    closeAll();

    // The gardener comes for a month
    openStore();
    tap("fixedChargeTab");
    tap("offerBuyBtn");
    tap("gBuyBtn");
    player->wait(3);
    tap("bottomBtn");
    player->waitUntil([] { return bool(subscriber()); }, 10, "the gardener");
    player->wait(3);
    gemsBefore = gems();
    touch(*subscriber());
    step("the gardener");
    EXPECT_EQ(gems(), gemsBefore + 20);
    touch(*subscriber());
    EXPECT_EQ(gems(), gemsBefore + 20);
    closeAll();

    // The piggy bank
    gemsBefore = gems();
    tap("gPiggyBankBtn");
    player->wait(1);
    step("the piggy bank");
    tap("gPriceBtn");
    player->wait(3);
    EXPECT_EQ(gems(), gemsBefore + PiggyBank::most);
    tap("gPiggyBankBtn");
    player->wait(1);
    EXPECT_FALSE(world().find("gPriceBtn")->get<Button>()->enabled()) << "it is empty";
    closeAll();
    expectAgreement();
    EXPECT_EQ(takeReports(), std::vector<std::string>());
}

} // namespace
