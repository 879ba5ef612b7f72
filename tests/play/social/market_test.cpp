// The market: a stall of one's own, and those of others.
#include <algorithm>

#include "buildings/upgrades/ui_upgrade.h"
#include "data/game_data_manager.h"
#include "engine/ui/panel.h"
#include "production/storehouse/inventory.h"
#include "production/storehouse/material_stock.h"
#include "production/storehouse/material_tables.h"
#include "server/social/mailbox.h"
#include "server/social/stalls.h"
#include "social/market/market_records.h"
#include "social/market/market_requests.h"
#include "social/market/ui_market_manager.h"
#include "social/market/ui_panel_market_map_sell_alarm.h"
#include "tests/play/among_neighbours.h"
#include "tests/play/bad_day.h"
#include "tests/play/last_second.h"
#include "tests/play/videos.h"
#include "ui/popups/hv_popup.h"

namespace
{

using namespace quillhaven;

class MarketDay : public AmongNeighbours
{
protected:
    static constexpr int boatPrice = 4'000, clerkPrice = 1'000;

    MarketDay()
        : AmongNeighbours([](Account& account) {
              account.level = 12;
              account.gold = account.cash = 5'000;
              account.materials = {{wheat, 20}, {egg, 9}};
              account.town.units[9100] = {.guid = 9100, .kind = marketBuilding, .x = 24, .z = 38};
              enlargeStorehouse(account);
          })
    {}

    // The manager of looks and clerks shows one of these lists.
    void take(const char* tab, int position)
    {
        tap(tab);
        const auto cards = FindScreen<UIMarketManager>()->object().getBelow<MarketItem>();
        player->tap(*cards.at(size_t(position))->object().child("itemBtn"));
        player->wait(0.5);
        tap("marketItemBuyButton");
        player->waitToSee("please!");
        show(std::string("take ") + tab);
        tap("UIPanelPopupMarketHeroSelect/body/okBtn");
    }

    void letTimePass(std::chrono::seconds time)
    {
        setUtcNow(utcNow() + time);
        DBSend_GetUserMarketMap();
        player->wait(1);
    }
};

TEST_F(MarketDay, ReachesTheEdgesOfAWideWindow)
{
    constexpr int last = 7;
    const auto place = [] { return FindScreen<UIPanelMarketMap>()->RowAt(0)->object().worldPosition().x; };
    openMarket();
    const float before = place();
    const vec2 ground{650, 610}; // between two stalls
    sweep(*player, {ground, ground - vec2(400, 0)});
    player->wait(1);
    EXPECT_LT(place(), before);
    closeAll();

    player->resize(2600, 1000);
    openMarket();
    show("wide market");
    player->tap(FindScreen<UIPanelMarketMap>()->RowAt(last)->object());
    player->wait(1);
    EXPECT_TRUE(IsOpen(e_UiPanel_FriendMarket));
}

TEST_F(MarketDay, GivesTheTownItsBalloonsBackWhicheverWayItIsLeft)
{
    const auto areBalloonsShown = [] {
        return std::ranges::all_of(GetHudRoot()->children(), [](const auto& group) {
            const auto panel = group->template get<Panel>();
            return !panel || panel->alpha == 1;
        });
    };
    openMarket();
    EXPECT_FALSE(areBalloonsShown());
    const auto storehouse = town()->GetUnitOfType(FIELD_STORAGE);
    storehouse->level = storehouse->upgrade_max_level; // or it could grow
    OpenScreen<UIPanelHVPopupScript>()->PopupWareVolume("The storehouse is full.");
    player->wait(0.5);
    tap("Sell something");
    player->wait(1);
    EXPECT_FALSE(IsOpen(e_UiPanel_MarketMap));
    closeAll();
    EXPECT_TRUE(areBalloonsShown());
}

TEST_F(MarketDay, CallsFromItsBuildingOnceThatStands)
{
    openMarket(OpenMarketAndMyShop);
    player->waitUntil([] { return IsOpen(e_UiPanel_UserMarket); });
    player->wait(1);
    putUpWheat(1);
    changeAccount([](Account& account) { account.town.units[9100].built = toText(utcNow() + 3h); });
    setUtcNow(utcNow() + 3h);
    enter();
    const FieldUnitPtr site = town()->FieldUnitByGuid("9100");
    player->waitUntil([&] { return site->pro_state == BUILDING_STATE_COMPLET_TOUCH; }, 10, "the finished site");
    EXPECT_FALSE(site->ItemBalloonBack_Prefab);
    site->CompleteBuilding(false);
    player->wait(1);
    EXPECT_TRUE(site->ItemBalloonBack_Prefab);
}

TEST_F(MarketDay, SellsWhileThePlayerIsAway)
{
    openMarket(OpenMarketAndMyShop);
    player->waitUntil([] { return IsOpen(e_UiPanel_UserMarket); });
    player->wait(1);
    show("own stall");
    putUpWheat(1);
    show("wheat for sale");
    EXPECT_EQ(MaterialInvenCountByIndex(wheat), 15);
    closeAll();

    const auto market = SocialMarketManager::Instance();
    letTimePass(1s);
    EXPECT_EQ(market->mainAlramType, 0);
    setUtcNow(utcNow() + 3h);
    market->sellCheckTime = 2; // of five minutes at home
    player->wait(1);
    EXPECT_EQ(market->mainAlramType, 0);
    player->wait(2);
    EXPECT_EQ(market->mainAlramType, 1);
    lookAt({24, 38});
    const auto coin = world().find("socialMarket");
    const float aside = coin->position().x;
    OpenScreen<UIPanelHVPopupScript>()->PopupWareVolume("The storehouse is full.");
    player->wait(12);
    EXPECT_EQ(coin->position().x, aside) << "it waits until one can see it";
    closeAll();
    player->wait(12);
    show("sold");
    EXPECT_LT(coin->position().x, aside);

    openMarket(OpenMarketAndMyShop);
    player->wait(1);
    show("sold wheat");
    const s_MarketMapWareData sold = slot(1)->marketMapWareData;
    EXPECT_EQ(sold.wareType, WareSold);
    const int64_t before = gold();
    touchSlot(1, "mtrlAddOk/sellItemIcon");
    player->wait(3);
    EXPECT_GE(gold(), before + sold.totalGold);
    EXPECT_EQ(slot(1)->marketMapWareData.wareIndex, 0);
    expectAgreement();
    EXPECT_EQ(market->mainAlramType, 0);

    touchSlot(2);
    player->wait(1);
    player->tap(FindScreen<UIPopupWare>()->object().getBelow<WareItem>().front()->object());
    player->wait(0.5);
    tap("priceCountMinus");
    show("for less");
    tap("sellBtn");
    player->wait(1.5);
    const s_MarketMapWareData cheap = slot(2)->marketMapWareData;
    EXPECT_EQ(cheap.totalGold, cheap.wareCount * materialAllData.find(cheap.wareIndex).max_cost - 1);
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

TEST_F(MarketDay, PaysDoubleForWhatIsWantedButOnlyToWhoeverSellsToNeighbours)
{
    constexpr int price = 30;
    int wanted = 0;
    server.change(me, [&](Account& account) {
        wanted = wantedOn(utcNow(), account, Folder("content/tables")).front();
        account.materials[wanted] = 10;
    });
    enter();
    openMarket(OpenMarketAndMyShop);
    EXPECT_TRUE(player->sees("Wanted today: neighbours pay double!"));
    player->wait(1);
    putUp(wanted, 1);
    const s_MarketMapWareData offered = slot(1)->marketMapWareData;
    closeAll();
    letTimePass(3h);
    server.change(me, [&](Account& account) {
        const Ware goods{.material = wanted, .count = 1, .gold = price, .isWanted = true, .since = toText(utcNow())};
        sell(account.part<Stall>(), 2, goods, me + 1, Folder("content/tables")); // to another player
    });
    openMarket(OpenMarketAndMyShop);
    player->wait(1);
    const int64_t before = gold();
    touchSlot(1);
    player->wait(3);
    EXPECT_EQ(gold(), before + 2 * offered.totalGold);
    touchSlot(2, "mtrlAddOk/sellItemIcon");
    player->wait(3);
    EXPECT_EQ(gold(), before + 2 * offered.totalGold + price);
    expectAgreement();
}

TEST_F(MarketDay, ThanksWhoHasBought)
{
    server.change(me, [](Account& account) {
        account.part<Stall>().wares[1] = {
            .material = egg, .count = 2, .gold = 40, .since = toText(utcNow()), .buyer = quilla, .bonus = 20};
    });
    openMarket(OpenMarketAndMyShop);
    player->wait(1);
    OpenScreen<UIPanelMarketMapSellAlarm>()->StartUIPanelMarketMapSellAlarm(slot(1)->marketMapWareData);
    player->wait(1);
    tap("arrowBtnLeft");
    player->waitToSee("Today is a good day");
    show("thanks");
    const int64_t before = gold();
    tap("okBtn");
    player->wait(2);
    EXPECT_EQ(gold(), before + 3);
    expectAgreement();
}

TEST_F(MarketDay, HasAStallForEverybodyElse)
{
    openMarket();
    show("market");
    for (int i = 1; i < 8; ++i)
    {
        SCOPED_TRACE(i);
        openStall(i);
        show("stall " + std::to_string(i));
        closeAll();
        openMarket();
    }
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

TEST_F(MarketDay, SendsHomeWhatLosesItsPlace)
{
    server.change(me, [](Account& account) {
        Stall& stall = account.part<Stall>();
        stall.look = 3;
        stall.lookEnds = toText(utcNow() + 60s);
        stall.wares[1] = {.material = egg, .count = 2, .gold = 40, .since = toText(utcNow())};
        stall.wares[8] = {.material = egg, .count = 3, .gold = 60, .since = toText(utcNow())};
    });
    openMarket(OpenMarketAndMyShop);
    player->wait(1);
    EXPECT_TRUE(slot(8)->object().active());
    show("boat");
    setUtcNow(utcNow() + 61s);
    player->wait(3);
    EXPECT_FALSE(slot(8) && slot(8)->object().active());
    closeAll();
    openMarket(OpenMarketAndMyShop);
    player->waitToSee("new look has expired");
    player->wait(1);
    EXPECT_FALSE(IsOpen(e_UiPanel_UserMarket)) << "they read it first";
    player->pressBack();
    player->waitUntil([] { return IsOpen(e_UiPanel_UserMarket); }, 10, "the stall");
    server.change(me, [](Account& account) {
        EXPECT_EQ(account.part<Stall>().wares.count(8), 0u);
        EXPECT_EQ(account.part<Stall>().wares.count(1), 1u);
        EXPECT_EQ(account.part<Mailbox>().letters.rbegin()->second.goods, Json::parse("[[5, 101, 3]]"));
    });
}

TEST_F(MarketDay, RentsALookAndAClerk)
{
    constexpr int boat = 3, clerk = 1;
    const auto own = [] { return GetMarketMapDataByMapIndex(1).shopList.at(0); };
    const int64_t before = gold();
    openMarket(OpenMarketAndMyShop);
    player->wait(1);
    tap("shopManagerButton");
    player->wait(1);
    show("looks");
    take("shopToggle", 1);
    player->waitToSee("A new look!");
    player->wait(0.5);
    show("new look");
    tap("UIPanelMarketItemBuyCompletePopup/body/okBtn");
    take("npcToggle", 0);
    player->waitToSee("Hired!");
    player->wait(0.5);
    show("hired");
    tap("UIPanelMarketItemBuyCompletePopup/body/okBtn");
    show("clerks");
    EXPECT_EQ(gold(), before - boatPrice - clerkPrice);
    tap("UIPanelMarketManager/body/exitBtn");
    player->wait(1);
    show("own stall with clerk");
    EXPECT_TRUE(slot(8) && slot(8)->object().active());
    tap("clerkLineBtn");
    player->wait(0.5);
    show("their words");
    tap("UIPanelMarketMapMent/body/arrowBtnLeft"); // from the first to the last
    tap("UIPanelMarketMapMent/body/okBtn");
    player->wait(0.5);
    expectAgreement();
    EXPECT_EQ(takeReports(), std::vector<std::string>{});

    enter();
    openMarket(OpenMarketAndMyShop);
    player->wait(1);
    EXPECT_EQ(own().shopIndex, boat);
    EXPECT_EQ(own().npcIndex, clerk);
    EXPECT_EQ(My<MarketMaps>().userMarketMapMyEmployeeTimeTaskData.mentIndex, 3);
    tap("shopManagerButton");
    player->wait(1);
    show("rented");
    server.change(me, [](Account& account) { // sold after the clerk has gone
        account.part<Stall>().wares[1] = {
            .material = egg, .count = 10, .gold = 50, .since = toText(utcNow() + 24h + 5min)};
    });
    setUtcNow(utcNow() + 25h);
    player->waitUntil([&] { return own().shopIndex == 1 && own().npcIndex == 0; });
    player->wait(1);
    show("over");
    closeAll();
    openMarket();
    player->waitToSee("your stall looks as it did before");
    server.change(me, [](Account& account) {
        EXPECT_EQ(account.part<Stall>().look, Stall::plainLook);
        EXPECT_EQ(account.part<Stall>().clerk, 0);
        EXPECT_NE(account.part<Stall>().wares[1].buyer, 0);
        EXPECT_EQ(account.part<Stall>().wares[1].bonus, 0);
    });
    player->wait(0.5);
    tap("OK"); // leads to others
    player->waitUntil([] { return IsOpen(e_UiPanel_MarketManager); });
    player->wait(0.5);
    show("from the market");
    player->pressBack();
    player->wait(1);
    EXPECT_FALSE(IsOpen(e_UiPanel_MarketManager));
    EXPECT_FALSE(IsOpen(e_UiPanel_UserMarket));
    EXPECT_TRUE(IsOpen(e_UiPanel_MarketMap));
}

TEST_F(MarketDay, TellsWhyAPurchaseCameToNothing)
{
    openMarket();
    openStall(1);
    const auto stall = FindScreen<UISocialShopMtrlSell>(e_UiPanel_FriendMarket);
    const auto comeLate = [&] {
        stall->MarketItemBuyOk(1, {.userNickName = "Quilla", .itemBuyState = s_MarketItemBuyValue::SoldOut});
        player->waitToSee("Quilla has just sold it.");
        player->wait(0.5);
    };
    comeLate();
    show("sold to somebody else");
    tap("UIPanelMarketPopup/body/exitBtn");
    EXPECT_EQ(slot(1)->marketMapWareData.wareType, WareOnSale);
    comeLate();
    tap("UIPanelMarketPopup/body/okBtn");
    EXPECT_EQ(slot(1)->marketMapWareData.wareType, WareSold);
}

TEST_F(MarketDay, ShowsTheWayToALargerStorehouse)
{
    constexpr int storehouse = 7;
    changeAccount([](Account& account) {
        for (auto& [guid, unit] : account.town.units)
            if (unit.kind == storehouse)
                unit.level = 1;
    });
    enter();
    openMarket();
    openStall(1);
    InsertMaterialInven(egg, 100'000, false);
    touchSlot(1, "buyBtn");
    touchSlot(1, "buyBtn");
    player->waitToSee("The storehouse has no room");
    player->wait(0.5);
    show("no room");
    tap("okBtn");
    player->wait(1);
    show("a larger storehouse");
    EXPECT_TRUE(FindOpenScreen<UIUpgrade>());
}

TEST_F(MarketDay, ChangesForCashOrAVideo)
{
    const auto sellers = [] {
        std::vector<int64_t> guids;
        for (const auto& shop : GetMarketMapDataByMapIndex(1).shopList)
            guids.push_back(shop.userGameId);
        return guids;
    };
    auto& videos = bringVideos(*player);
    openMarket();
    const auto first = sellers();
    EXPECT_EQ(first.front(), me);
    EXPECT_EQ(first[1], quilla);
    openMarket();
    EXPECT_EQ(sellers(), first) << "nothing has changed";
    tap("adBalloon");
    player->wait(2);
    EXPECT_EQ(videos.shown, 1);
    const auto second = sellers();
    EXPECT_NE(second, first);
    const int64_t cash = UserDataManager::Instance()->GetCash();
    tap("completeButton");
    EXPECT_EQ(UserDataManager::Instance()->GetCash(), cash) << "it asks first";
    tap("completeButton");
    player->wait(1);
    EXPECT_LT(UserDataManager::Instance()->GetCash(), cash);
    EXPECT_NE(sellers(), second);
    expectAgreement();
    setUtcNow(utcNow() + 2h);
    player->waitToSee("Others are here!");
}

// --- The last seconds of a rented place

class RentedPlace : public AtTheMoment<MarketDay>
{
protected:
    int64_t wheatOfPlayer() // held, on the stall, or in the post
    {
        int64_t all = 0;
        server.change(me, [&](Account& account) {
            all = account.materials.at(wheat);
            for (const auto& [slot, ware] : account.part<Stall>().wares)
                all += ware.count;
        });
        for (const Json& good : posted())
            if (good.at(0) == int(e_RewardType::Mater) && good.at(1) == wheat)
                all += good.at(2).get<int64_t>();
        return all;
    }
};

TEST_P(RentedPlace, KeepsNothingThatCameTooLate)
{
    constexpr int lastOfBoat = 8;
    const Instant end = readInstant(toText(utcNow() + 10min));
    server.change(me, [=](Account& account) {
        account.part<Stall>().look = 3;
        account.part<Stall>().lookEnds = toText(end);
    });
    openMarket(OpenMarketAndMyShop);
    player->wait(1);
    const int64_t all = wheatOfPlayer();
    choose(wheat, lastOfBoat);
    press(end, [&] { player->tap("sellBtn"); });
    EXPECT_EQ(wheatOfPlayer(), all);
    enter();
    expectAgreement();
}

INSTANTIATE_TEST_SUITE_P(Seconds, RentedPlace, lastSeconds);

// --- The price falls while the others' time runs out

using OtherStalls = AtTheMoment<MarketDay>;

TEST_P(OtherStalls, ComeForThePriceThatWasSeen)
{
    constexpr int price = 2; // for more than a quarter of an hour
    std::string until;
    openMarket();
    server.change(me, [&](Account& account) { until = Json::parse(account.parts.at("market").text).at("until"); });
    tap("completeButton");
    const Purse before = purse();
    press(readInstant(until) - 903s, [&] {
        player->wait(1.1); // until the price is drawn
        tap("completeButton");
    });
    EXPECT_EQ(purse(), before + Purse{.cash = -price});
}

INSTANTIATE_TEST_SUITE_P(Price, OtherStalls, testing::Values(Second{"a slow line", 20s, -1s}));

// --- Whatever happens on the way, each deed costs and brings what it does, once.

using MarketOnABadDay = OnABadDay<MarketDay>;

TEST_P(MarketOnABadDay, LosesAndDoublesNothing)
{
    constexpr int onOffer = 2, sold = 3, renewalPrice = 4;
    const auto& constants = *GameDataManager::Instance();
    server.change(me, [&](Account& account) {
        Stall& stall = account.part<Stall>();
        const std::string since = toText(utcNow());
        stall.wares[onOffer] = {.material = egg, .count = 2, .gold = 40, .since = since};
        stall.wares[sold] = {.material = egg, .count = 2, .gold = 40, .since = since, .buyer = quilla, .bonus = 4};
    });
    openMarket(day.mode == "socbuy" || day.mode == "soclist" ? OpenMarketOnly : OpenMarketAndMyShop);
    player->wait(1);
    s_MarketMapWareData wanted;
    if (day.mode == "socbuy")
    {
        openStall(1);
        wanted = slot(1)->marketMapWareData;
    }
    const auto rent = [this](const char* tab, int position) {
        tap("shopManagerButton");
        player->wait(1);
        take(tab, position);
    };
    struct Deed
    {
        std::function<void()> act;
        Purse change;
    };
    const std::map<std::string, Deed> deeds{
        {"socaddsale", {[&] { putUpWheat(1); }, {.materials = {{wheat, -5}}}}},
        {"socdelsale",
         {[&] {
              touchSlot(onOffer);
              tap("okBtn");
          },
          {.cash = -constants.goblin_cancel_cash, .materials = {{egg, 2}}}}},
        {"socrewardsale", {[&] { touchSlot(sold); }, {.gold = 44}}},
        {"socbuy",
         {[&] {
              touchSlot(1, "buyBtn");
              touchSlot(1, "buyBtn");
          },
          {.gold = -wanted.totalGold, .materials = {{wanted.wareIndex, wanted.wareCount}}}}},
        {"soclist",
         {[&] {
              tap("completeButton");
              tap("completeButton");
          },
          {.cash = -renewalPrice}}},
        {"socshopbuy", {[&] { rent("shopToggle", 1); }, {.gold = -boatPrice}}},
        {"socclerkbuy", {[&] { rent("npcToggle", 0); }, {.gold = -clerkPrice}}},
        {"socbuyslot",
         {[&] {
              FindScreen<UISocialShopMtrlSell>()->object().getBelow<SocialShopMtrlSellScroll>().front()->ClickSlotBuy();
              player->wait(0.5);
          },
          {.cash = -constants.sellmaterial_slot_cash}}},
    };
    const Deed& deed = deeds.at(day.mode);
    const Purse before = purse();
    spoil(deed.act);
    enter();
    expectAllOrNothing(before, before + deed.change);
    server.change(me, [&](Account& account) {
        const auto& wares = account.part<Stall>().wares;
        EXPECT_EQ(account.materials.at(wheat) + (wares.contains(1) ? wares.at(1).count : 0), 20);
        EXPECT_EQ(account.materials.at(egg) + (wares.contains(onOffer) ? 2 : 0), 11) << "of the player's own";
    });
}

INSTANTIATE_TEST_SUITE_P(Asking, MarketOnABadDay,
                         badDaysOf("socaddsale", "socdelsale", "socrewardsale", "socbuy", "soclist", "socbuyslot",
                                   "socshopbuy", "socclerkbuy"));

INSTANTIATE_TEST_SUITE_P(Dying, MarketOnABadDay,
                         testing::Values(BadDay{"socrewardsale", "server killed", halfBody, BadDay::Popup},
                                         BadDay{"socbuy", "server killed", halfBody, BadDay::Popup},
                                         BadDay{"socbuyslot", "server killed", halfBody, BadDay::Popup}));

} // namespace
