// The town's shop against the local server: the goods of the ship, a dealer who finds more, and what both cost.
// PICTURES=/tmp ./test TownShop keeps pictures there.
#include "data/cash_prices.h"
#include "net/db_send_manager.h"
#include "production/storehouse/inventory.h"
#include "production/storehouse/material_stock.h"
#include "production/storehouse/ui_popup_ware_npc_shop.h"
#include "production/storehouse/ware_item.h"
#include "social/town_shop/npc_shop_scroll.h"
#include "social/town_shop/npc_store_requests.h"
#include "social/town_shop/town_shop.h"
#include "social/town_shop/ui_npc_shop.h"
#include "social/town_shop/ui_popup_npc_shop.h"
#include "social/town_shop/ui_popup_search_npc_shop.h"
#include "tests/play/among_neighbours.h"
#include "tests/play/bad_day.h"
#include "tests/play/last_second.h"
#include "tests/play/videos.h"
#include "tests/play/visits.h"

namespace
{

using namespace quillhaven;

class TownShopOpens : public InTown
{
protected:
    TownShopOpens()
        : InTown([](Account& account) {
              account.level = 12;
              account.gold = 20000;
              account.cash = 900;
              account.town.units[9000] = {.guid = 9000, .kind = townShop, .x = 13, .z = 45};
              enlargeStorehouse(account);
          })
    {
        openShop();
    }

    void openShop()
    {
        player->waitUntil([] { return !shop().npcShopSlotMtrlInfoAllData.empty(); }, 10, "the goods");
        FieldInputManager::Instance()->OpenUnit(town()->FieldUnitByIndex(townShop));
        player->wait(1);
    }

    static NpcShop& shop() { return My<NpcShop>(); }
    static int64_t cash() { return UserDataManager::Instance()->GetCash(); }

    static const s_NpcShopSlotMtrlInfo& slot(int number) { return shop().npcShopSlotMtrlInfoAllData.at(number); }

    // Its card may have to be looked for.
    Ref<NpcShopSlotMtrlItem> card(int number)
    {
        const auto screen = UiManager::Instance()->GetUiPanelArr(e_UiPanel_NpcShop);
        for (const auto& each : screen->getBelow<NpcShopSlotMtrlItem>())
            if (each->mtrlInfo.slotNum == number)
                return each;
        ADD_FAILURE() << "no card " << number;
        return {};
    }

    void press(int number, const char* button)
    {
        player->tap(*card(number)->object().child(button));
        player->wait(0.5);
    }

    void hire()
    {
        tap("NpcEmployButton");
        tap("EmployButton");
        tap("EmployButton");
        player->waitUntil([] { return shop().dealerEmployEndTime > utcNow(); }, 10, "the dealer");
        player->wait(3);
    }

    void search()
    {
        const auto dealer =
            UiManager::Instance()->GetUiPanelArr(e_UiPanel_NpcShop)->child("People/dealers")->child(size_t(1));
        player->tap(*dealer);
        player->waitToSee("The dealer's list");
        player->wait(1);
        player->tap(
            UiManager::Instance()->GetUiPanelArr(e_UiPanel_PopupWareNpcShop)->getBelow<WareItem>()[0]->object());
        player->wait(0.5);
        show("dealers-list");
        tap("searchBtn");
        player->waitToSee("Look what I found!");
        player->wait(4);
    }

    void buyOffer(int number)
    {
        const std::string button = "SearchItem" + std::to_string(number) + "/searchBtn";
        tap(button);
        tap(button);
        player->wait(1);
    }

    static void letTimePass(Duration time) { setUtcNow(utcNow() + time); }
};

TEST_F(TownShopOpens, AlsoForWhoeverBeginsAnewInAVisitedTown)
{
    closeAll();
    visitTown(*player, quilla);
    DBSendManager::Instance()->MoveStartScene();
    player->wait(1);
    playOn();
    openShop();
}

TEST_F(TownShopOpens, AndSellsAddsAndRenews)
{
    show("shop");
    const s_NpcShopSlotMtrlInfo bought = slot(2);
    const int64_t before = bought.priceType == 1 ? gold() : cash();
    const int held = MaterialInvenCountByIndex(bought.mtrlNum);
    press(2, "buyBtn");
    EXPECT_EQ(slot(2).sellState, 0) << "the first press only asks";
    show("asks");
    press(2, "buyBtn");
    EXPECT_EQ(slot(2).sellState, 1);
    EXPECT_EQ((bought.priceType == 1 ? gold() : cash()) + bought.price, before);
    EXPECT_EQ(MaterialInvenCountByIndex(bought.mtrlNum), held + bought.mtrlCount);
    EXPECT_EQ(shop().npcShopState, (std::array{0, 1, 1})) << "no dealer, and the first slot is reduced";
    press(1, "buyBtn");
    press(1, "buyBtn");
    EXPECT_EQ(shop().npcShopState, (std::array{0, 1, 0}));

    bringVideos(*player);
    const int64_t diamonds = cash();
    press(3, "adRewardBtn");
    player->wait(1);
    EXPECT_EQ(cash(), diamonds + 2);
    show("sold");

    player->drag("List", vec2(-1200, 0));
    player->wait(2);
    tap("slotPlusBtn");
    EXPECT_EQ(shop().npcShopSlotMtrlInfoAllData.size(), 6u);
    tap("slotPlusBtn");
    player->waitUntil([] { return shop().npcShopSlotMtrlInfoAllData.size() == 7; }, 10, "one slot more");
    EXPECT_EQ(cash(), diamonds + 2 - 15);
    player->wait(1);
    show("added");

    tap("adRefreshBtn"); // a video is free
    player->waitUntil([] { return slot(2).sellState == 0; }, 10, "other goods");
    EXPECT_EQ(cash(), diamonds + 2 - 15);
    player->wait(1);
    tap("refreshBtn");
    show("question");
    tap("okBtn");
    player->waitUntil([&] { return cash() < diamonds + 2 - 15 && !shop().asking.lasts(); }, 10, "other goods");

    asked("");
    letTimePass(7h); // the next ship
    player->waitUntil([] { return shop().slotRefleshTime > utcNow(); }, 10, "the ship");
    player->wait(3);
    EXPECT_EQ(asked("npcstore"), 1);
    enter();
    expectAgreement();
    openShop();
    EXPECT_EQ(shop().npcShopSlotMtrlInfoAllData.size(), 7u);
}

// However short ago it was asked for the last ones
TEST_F(TownShopOpens, WithOtherGoodsAsSoonAsTheShipIsThere)
{
    closeAll();
    const Instant ship = shop().slotRefleshTime;
    letTimePass(ship - utcNow() - 60s);
    enter();
    player->waitUntil([=] { return shop().slotRefleshTime == ship; }, 10, "the goods of now");
    letTimePass(61s);
    player->waitUntil([=] { return shop().slotRefleshTime > ship; }, 10, "the ship");
}

TEST_F(TownShopOpens, AndSellsNothingThatTheNextShipReplaces)
{
    const Purse before = purse();
    server.faults.play(silence, "npcstore");
    letTimePass(7h);
    player->waitUntil([] { return shop().asking.lasts(); }, 10, "the question for other goods");
    press(2, "buyBtn");
    press(2, "buyBtn");
    server.faults.end();
    player->waitUntil([] { return !shop().asking.lasts(); }, 10, "the ship");
    player->wait(1);
    EXPECT_EQ(purse(), before);
    expectAgreement();
}

TEST_F(TownShopOpens, AndAsksForTheGoodsThatAnAnswerLeavesOut)
{
    for (const char* mode : {"npcstoreexpandslot", "npcstorerefresh"})
        server.faults.play({.members = {{"data", Json::array()}}}, mode, 1);
    player->drag("List", vec2(-1200, 0));
    player->wait(2);
    tap("slotPlusBtn");
    tap("slotPlusBtn");
    player->waitUntil([] { return shop().npcShopSlotMtrlInfoAllData.size() == 7; }, 10, "one slot more");
    const Instant ship = shop().slotRefleshTime;
    letTimePass(60s);
    DBSend_GetNpcStoreRefresh(true);
    player->waitUntil([=] { return shop().slotRefleshTime > ship; }, 10, "other goods");
    EXPECT_EQ(shop().npcShopSlotMtrlInfoAllData.size(), 7u);
    expectAgreement();
}

TEST_F(TownShopOpens, ToADealerWhoSearchesAndSleeps)
{
    tap("NpcEmployButton");
    player->wait(1);
    show("dealers");
    tap("choiceBackBtn");
    hire();
    show("hired");
    EXPECT_EQ(cash(), 900 - 25);
    EXPECT_EQ(shop().npcShopState[NpcShop::NoDealer], 0);
    search();
    show("offers");
    const s_NpcShopMtrlSearchInfo offer = shop().npcShopMtrlSearchInfoList.at(1);
    const int64_t before = gold();
    const int held = MaterialInvenCountByIndex(offer.mtrlNum);
    buyOffer(2);
    EXPECT_EQ(gold(), before - offer.mtrlPrice);
    EXPECT_EQ(MaterialInvenCountByIndex(offer.mtrlNum), held + offer.mtrlCount);
    player->wait(3);
    show("asleep");
    player->tap(*UiManager::Instance()->GetUiPanelArr(e_UiPanel_NpcShop)->child("People/dealers")->child(size_t(1)));
    player->wait(0.6);
    EXPECT_TRUE(player->sees("asleep"));
    EXPECT_FALSE(IsOpen(e_UiPanel_PopupWareNpcShop));
    show("shh");

    bringVideos(*player);
    player->wait(2);
    tap("dealerAdBtn");
    player->wait(1);
    letTimePass(1s);
    player->waitUntil([] { return shop().dealerEmployNextBuyTimeSpan <= Duration(); }, 10, "the dealer to wake up");

    player->tap(*UiManager::Instance()->GetUiPanelArr(e_UiPanel_NpcShop)->child("People/dealers")->child(size_t(1)));
    player->waitToSee("The dealer's list");
    letTimePass(96h); // the hire ends while the list is open
    player->waitUntil([] { return shop().npcShopDealerNum == 0; }, 10, "the end of the hire");
    player->wait(1);
    show("end-of-hire");
    EXPECT_FALSE(IsOpen(e_UiPanel_PopupWareNpcShop));
    EXPECT_EQ(shop().npcShopState[NpcShop::NoDealer], 1);
    enter();
    expectAgreement();
}

TEST_F(TownShopOpens, ToANewDealerWhoIsAwake)
{
    hire();
    letTimePass(shop().dealerEmployEndTime - utcNow() - 30min);
    player->wait(2);
    search();
    buyOffer(2); // and the dealer sleeps for the rest of the hire
    player->wait(3);
    letTimePass(31min);
    player->waitUntil([] { return shop().npcShopDealerNum == 0; }, 10, "the end of the hire");
    player->wait(1);
    hire();
    EXPECT_LE(shop().dealerEmployNextBuyTimeSpan, Duration());
    search();
}

TEST_F(TownShopOpens, ButSellsNothingWithoutRoomOrMoney)
{
    constexpr int tooMuch = 100000;
    InsertMaterialInven(wheat, tooMuch, false);
    press(1, "buyBtn");
    press(1, "buyBtn");
    EXPECT_EQ(slot(1).sellState, 0);
    show("full");
    EXPECT_TRUE(player->sees("The storehouse has no room"));
    player->pressBack();
    player->wait(0.5);
    DeleteMaterialInven(wheat, tooMuch);
    UserDataManager::Instance()->SetGold(0, true);
    UserDataManager::Instance()->SetCash(0, true);
    press(1, "buyBtn");
    press(1, "buyBtn");
    EXPECT_EQ(slot(1).sellState, 0);
    EXPECT_TRUE(IsOpen(e_UiPanel_PopupLackGoldCash));
}

TEST_F(TownShopOpens, AndAsksAboutOneSlotByItself)
{
    tap("guideBtn");
    player->wait(2);
    show("shop-guide");
    closeAll();
    openShop();
    int confirmed = 0;
    const auto popup = OpenScreen<UIPopupNpcShop>();
    popup->StartUIPopupNpcShop(slot(1));
    popup->OkBtnCallback = [&] { ++confirmed; };
    player->wait(0.6);
    show("one-slot");
    tap("okBtn");
    EXPECT_EQ(confirmed, 1);
    player->wait(0.6);
    EXPECT_FALSE(IsOpen(e_UiPanel_PopupNpcShop));
}

using DealerGoesHome = AtTheMoment<TownShopOpens>;

TEST_P(DealerGoesHome, AndSellsUntilThen)
{
    hire();
    search();
    const s_NpcShopMtrlSearchInfo offer = shop().npcShopMtrlSearchInfoList.front();
    const Purse before = purse();
    tap("SearchItem1/searchBtn");
    press(shop().dealerEmployEndTime, [&] { player->tap("SearchItem1/searchBtn"); });
    enter();
    expectAllOrNothing(before,
                       before + Purse{.gold = -offer.mtrlPrice, .materials = {{offer.mtrlNum, offer.mtrlCount}}});
}

INSTANTIATE_TEST_SUITE_P(Seconds, DealerGoesHome, lastSeconds);

// The request takes its time.
TEST_F(TownShopOpens, AndGivesTheGoldBackWhenTheDealerHasLeftMeanwhile)
{
    hire();
    search();
    const Purse before = purse();
    const int64_t earned = goldEarned();
    server.change(me, [](Account& account) {
        Json known = Json::parse(account.parts.at("townShop").text);
        known["hiredUntil"] = toText(utcNow() - 60s);
        account.parts.at("townShop").text = known.dump();
    });
    buyOffer(1);
    player->waitToSee("That has just ended");
    EXPECT_EQ(purse(), before);
    EXPECT_EQ(goldEarned(), earned);
    expectAgreement();
}

using TownShopOnABadDay = OnABadDay<TownShopOpens>;

TEST_P(TownShopOnABadDay, TakesNothingForNothing)
{
    constexpr int dealersWage = 25, placeOfMore = 15;
    const std::string& mode = day.mode;
    const auto& offers = shop().npcShopMtrlSearchInfoList;
    if (mode == "npcstorebuydealeritem")
    {
        hire();
        search();
    }
    const s_NpcShopSlotMtrlInfo wanted = slot(2);
    const s_NpcShopMtrlSearchInfo found = offers.empty() ? s_NpcShopMtrlSearchInfo() : offers.front();
    struct Deed
    {
        std::function<void()> act;
        Purse change;
    };
    const std::map<std::string, Deed> deeds{
        {"npcstorebuyslotitem",
         {[&] {
              press(2, "buyBtn");
              press(2, "buyBtn");
          },
          {.gold = wanted.priceType == 1 ? -wanted.price : 0,
           .cash = wanted.priceType == 1 ? 0 : -wanted.price,
           .materials = {{wanted.mtrlNum, wanted.mtrlCount}}}}},
        {"npcstoreexpandslot",
         {[&] {
              player->drag("List", vec2(-1200, 0));
              player->wait(2);
              tap("slotPlusBtn");
              tap("slotPlusBtn");
          },
          {.cash = -placeOfMore}}},
        {"npcstorerefresh",
         {[&] {
              shop().npcShopRefreshAd = {};
              player->wait(1.2);
              tap("refreshBtn");
              tap("okBtn");
          },
          {.cash = -Get_Instant_Cash3(int(shop().slotRefleshTimeSpan.wholeSeconds()))}}},
        {"npcstorehiredealer",
         {[&] {
              tap("NpcEmployButton");
              tap("EmployButton");
              tap("EmployButton");
          },
          {.cash = -dealersWage}}},
        {"npcstorebuydealeritem",
         {[&] { buyOffer(1); }, {.gold = -found.mtrlPrice, .materials = {{found.mtrlNum, found.mtrlCount}}}}},
    };
    const Deed& deed = deeds.at(mode);
    const Purse before = purse();
    spoil([&] {
        deed.act();
        player->wait(0.5);
    });
    enter();
    expectAllOrNothing(before, before + deed.change);
    openShop();
    const bool isPaid = purse() != before;
    if (mode == "npcstoreexpandslot")
        EXPECT_EQ(shop().npcShopSlotMtrlInfoAllData.size(), 6u + isPaid);
    if (mode == "npcstorehiredealer")
        EXPECT_EQ(shop().npcShopDealerNum > 0, isPaid);
    if (mode == "npcstorebuyslotitem")
        EXPECT_EQ(slot(2).sellState == 1, isPaid);
}
INSTANTIATE_TEST_SUITE_P(Asking, TownShopOnABadDay,
                         badDaysOf("npcstorebuyslotitem", "npcstoreexpandslot", "npcstorerefresh", "npcstorehiredealer",
                                   "npcstorebuydealeritem"));

} // namespace
