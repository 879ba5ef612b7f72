// What is sold for the store's own price: it arrives once, whatever becomes of the answer.
#include "data/game_data_manager.h"
#include "engine/services.h"
#include "engine/ui/button.h"
#include "server/modes.h"
#include "server/shops/piggy_bank.h"
#include "server/shops/purchases.h"
#include "server/social/mailbox.h"
#include "shops/buy_history.h"
#include "shops/catalogue.h"
#include "shops/fixed_charge_requests.h"
#include "shops/offer_tables.h"
#include "shops/store_purchases.h"
#include "shops/ui_panel_fixed_charge_alert.h"
#include "shops/ui_panel_fixed_charge_buy_popup.h"
#include "tests/play/bad_day.h"
#include "tests/play/last_second.h"
#include "tests/play/visits.h"
#include "town/people/citizen_controller.h"

namespace
{

using namespace quillhaven;

constexpr int fewGems = 101, chestOfGems = 103, startersBasket = 1001, gardener = 1030, wagon = 1201;

class StoreOffers : public InTown
{
protected:
    StoreOffers() : InTown([](Account& player) { player.level = 8; }) {}

    void buy(int billingIndex)
    {
        DeliverBoughtOffer(billingIndex);
        player->wait(1);
    }

    int64_t letters()
    {
        int64_t count = 0;
        server.change(me, [&](Account& account) { count = int64_t(account.part<Mailbox>().letters.size()); });
        return count;
    }

    static int64_t gems() { return UserDataManager::Instance()->GetCash(); }
};

TEST_F(StoreOffers, AreToldAsRevenue)
{
    struct Revenue : Attribution
    {
        std::map<std::string, std::string> values;
        void send(std::string_view event, const std::map<std::string, std::string>& told) override
        {
            if (event == "af_purchase")
                values = told;
        }
    };
    auto service = std::make_unique<Revenue>();
    const Revenue& revenue = *service;
    services().attribution = std::move(service);
    buy(startersBasket);
    EXPECT_EQ(revenue.values.at("af_content_type"), "PACKAGE");
}

TEST_F(StoreOffers, BringWhatTheirRowsPromise)
{
    const int64_t before = gems(), mail = letters();
    buy(fewGems);
    EXPECT_EQ(gems(), before + 4); // twice as much for the first purchase
    for (const int lot : {fewGems, chestOfGems, chestOfGems})
        buy(lot);
    EXPECT_EQ(gems(), before + 10) << "each lot once a day";

    buy(startersBasket);
    EXPECT_EQ(letters(), mail + 1);
    EXPECT_TRUE(IsBoughtOut(*FindStoreOffer(startersBasket).package));

    setUtcNow(utcNow() + 24h);
    enter();
    EXPECT_EQ(gems(), before + 10);
    buy(fewGems);
    EXPECT_EQ(gems(), before + 12);
    EXPECT_EQ(UserDataManager::Instance()->TimesBought(1), 1);
    buy(wagon);
    EXPECT_EQ(letters(), mail + 2);
    EXPECT_TRUE(UserDataManager::Instance()->CheckConditionalPeriodBuyGoods(1, 1));
}

TEST_F(StoreOffers, AreShownOneByOneAndFlyIntoTheMailbox)
{
    buy(startersBasket);
    player->wait(2);
    show("package");
    tap("bottomBtn");
    EXPECT_EQ(UiManager::Instance()->ActivePanelCount(), 0);
    player->wait(2);
}

TEST_F(StoreOffers, APiggyBankPaysWhatDeliveriesHaveBrought)
{
    changeAccount([](Account& player) { feedPiggyBank(player, 140); });
    enter();
    const int64_t before = gems();
    tap("gPiggyBankBtn");
    player->wait(1);
    show("piggy-bank");
    tap("gPriceBtn");
    player->wait(3);
    EXPECT_EQ(gems(), before + 140);
    expectAgreement();
    tap("gPiggyBankBtn");
    player->wait(1);
    EXPECT_FALSE(world().find("gPriceBtn")->get<Button>()->enabled()) << "it is empty";
}

class SavedDiamonds : public StoreOffers
{
protected:
    SavedDiamonds()
    {
        changeAccount([](Account& player) { feedPiggyBank(player, saved); });
        enter();
    }

    static constexpr int saved = 140;
    const Instant end = *toInstant({2027, 4, 1}); // of the month
};

TEST_F(SavedDiamonds, GoWithTheMonth)
{
    const Purse before = purse();
    player.reset();
    setUtcNow(end + 1min);
    enter();
    player->wait(3);
    EXPECT_EQ(purse(), before);
    EXPECT_EQ(std::ranges::count(posted(), Json::parse("[2, 0, 140]")), 0);
    tap("gPiggyBankBtn");
    player->wait(1);
    EXPECT_FALSE(world().find("gPriceBtn")->get<Button>()->enabled()) << "a new one";
}

TEST_F(SavedDiamonds, GoBeforeTheEyesOfWhoeverLooksAtThem)
{
    setUtcNow(end - 1min);
    player->wait(1);
    tap("gPiggyBankBtn");
    player->wait(1);
    EXPECT_TRUE(player->sees("The month takes along what nobody has opened."));
    setUtcNow(end + 1s);
    player->wait(1);
    EXPECT_TRUE(player->sees("A new month has begun!"));
    EXPECT_FALSE(IsOpen(e_UiPanel_PiggyBank));
}

TEST_F(SavedDiamonds, AreNotLostOnTheirWay)
{
    const int64_t before = gems();
    tap("gPiggyBankBtn");
    player->wait(1);
    player->tap("gPriceBtn");
    player->waitUntil([] { return !IsOpen(e_UiPanel_PiggyBank); }, 5, "the diamonds");
    visitTown(*player, quilla);
    comeHome(*player);
    EXPECT_EQ(gems(), before + saved);
}

using SavedDiamondsAtTheEnd = AtTheMoment<SavedDiamonds>;

TEST_P(SavedDiamondsAtTheEnd, ComeOnceOrNotAtAll)
{
    setUtcNow(end - 1min);
    player->wait(1);
    tap("gPiggyBankBtn");
    player->wait(1);
    const Purse before = purse();
    press(end, [&] { tap("gPriceBtn"); });
    enter();
    expectAllOrNothing(before, before + Purse{.cash = saved});
}
INSTANTIATE_TEST_SUITE_P(Seconds, SavedDiamondsAtTheEnd, lastSeconds);

// Where no store takes money.
TEST_F(StoreOffers, ComeOnceADayOrOnceEachByItself)
{
    constexpr int quietWeek = 1050, greatWagon = 1202, builders = 1002, deeds = 1006;
    const auto isToldToWait = [&](int billingIndex) {
        const Purse before = purse();
        const int64_t mail = letters();
        buy(billingIndex);
        const bool isTold = player->sees("There is more tomorrow!");
        if (isTold)
        {
            EXPECT_EQ(purse(), before);
            EXPECT_EQ(letters(), mail);
        }
        closeAll();
        return isTold;
    };
    for (const int once : {wagon, greatWagon, startersBasket, builders})
    {
        EXPECT_EQ(StorePriceText(once), "Free") << once;
        EXPECT_FALSE(isToldToWait(once)) << once;
    }
    for (const int daily : {fewGems, chestOfGems, deeds, gardener, quietWeek})
    {
        EXPECT_EQ(StorePriceText(daily), "Free,\nonce a day") << daily;
        EXPECT_FALSE(isToldToWait(daily)) << daily;
        EXPECT_EQ(StorePriceText(daily), "Tomorrow") << daily;
        EXPECT_TRUE(isToldToWait(daily)) << daily;
    }
    enter();
    EXPECT_EQ(StorePriceText(deeds), "Tomorrow");
    setUtcNow(utcNow() + 24h);
    player->wait(1);
    for (const int daily : {fewGems, deeds, gardener, quietWeek})
    {
        EXPECT_EQ(StorePriceText(daily), "Free,\nonce a day") << daily;
        EXPECT_FALSE(isToldToWait(daily)) << daily;
    }
    enter();
    expectAgreement();
}

// Those of a period and those by condition are counted apart.
TEST_F(StoreOffers, HideNoOtherOnesWithTheirNumbers)
{
    constexpr int ofPeriod = 4;
    changeAccount([](Account& player) {
        player.part<Purchases>().count(ofPeriod, 1, 1) = 1;
        player.parts["offers"].text = Json{{"begun", {{1, toText(utcNow())}}}}.dump();
    });
    enter();
    const s_ConditionalPeriodData supper = *conditionalTypeAllData.findAll(1).front();
    EXPECT_TRUE(IsBought(*periodPackageAllData.findAll(1).front()));
    EXPECT_FALSE(IsBought(supper));
    buy(supper.billing_index);
    EXPECT_TRUE(IsBought(supper));
    enter();
    EXPECT_TRUE(IsBought(supper));
}

// Somebody walks in with a subscription and brings a gift each day.
TEST_F(StoreOffers, ASubscriptionBringsAGiftADay)
{
    const int64_t before = gems(), mail = letters();
    buy(gardener);
    player->wait(2);
    show("subscription");
    tap("bottomBtn");
    player->wait(2);
    EXPECT_EQ(letters(), mail + 1) << "its first gifts";
    const auto running = [] { return My<Subscriptions>().gFixedChargePackge.subscribeFixedChargeList.at(0); };
    ASSERT_FALSE(running().isReceivedReward);

    const auto takeGift = [&] {
        DBSend_FixedChargeReward(running().uniqueIdx);
        player->wait(1);
    };
    takeGift();
    EXPECT_EQ(gems(), before + 20);
    enter();
    EXPECT_TRUE(running().isReceivedReward);
    EXPECT_EQ(gems(), before + 20);

    setUtcNow(utcNow() + 24h); // it comes once a day
    player->wait(1);
    const Instant end = running().fixedChargeEndTime;
    OpenScreen<UIPanelFixedChargeBuyPopup>()->StartUI(running().packageIdx);
    player->wait(1);
    show("subscription-again");
    tap("gBuyBtn");
    player->wait(3);
    tap("bottomBtn");
    EXPECT_EQ((running().fixedChargeEndTime - end).wholeSeconds(), 30 * 24 * 3600) << "it lasts longer";
    UIPanelFixedChargeAlert::StartUI(running().uniqueIdx, running().fieldCharIdx);
    player->wait(1);
    show("subscription-ends");
    closeAll();
    expectAgreement();
}

TEST_F(StoreOffers, ASubscriptionsGiftIsTakenWhereTheAnswerDoesNotTellWhen)
{
    buy(gardener);
    server.faults.play({.members = {{"data", {1}}, {"taken", ""}}}, "mpackreward");
    DBSend_FixedChargeReward(My<Subscriptions>().gFixedChargePackge.subscribeFixedChargeList.at(0).uniqueIdx);
    player->wait(3);
    server.faults.end();
    EXPECT_TRUE(My<Subscriptions>().gFixedChargePackge.subscribeFixedChargeList.at(0).isReceivedReward);
}

TEST_F(StoreOffers, OfTwoCountsTheFirstHolds)
{
    server.faults.play({.members = {{"data", Json::parse("[[1, 901, 0, 2], [1, 901, 0, 5]]")}}}, "mygoodscnt");
    DBSend_MyGoodsCnt();
    player->wait(1);
    server.faults.end();
    EXPECT_EQ(UserDataManager::Instance()->TimesBought(901), 2);
}

TEST_F(StoreOffers, TheGardenerKnowsANewDay)
{
    constexpr int figure = 1101;
    buy(gardener);
    tap("bottomBtn");
    player->wait(2);
    const auto citizens = CitizenManager::Instance()->GetCitizenGroup()->getBelow<CitizenController>(true);
    const auto who = std::ranges::find(citizens, figure, &CitizenController::CharIndex);
    ASSERT_NE(who, citizens.end());
    const int64_t before = gems();
    const auto touch = [&] {
        (*who)->TouchOnCitizen();
        player->wait(6);
    };
    touch();
    touch();
    EXPECT_EQ(gems(), before + 20);

    setUtcNow(utcNow() + 24h);
    player->wait(120); // until they have been where they were going
    touch();
    touch();
    EXPECT_EQ(gems(), before + 40);
    expectAgreement();
}

class Gardener : public StoreOffers
{
protected:
    Gardener()
    {
        buy(gardener);
        tap("bottomBtn");
        player->wait(2);
    }

    void touch()
    {
        constexpr int figure = 1101;
        const auto citizens = CitizenManager::Instance()->GetCitizenGroup()->getBelow<CitizenController>(true);
        const auto who = std::ranges::find(citizens, figure, &CitizenController::CharIndex);
        ASSERT_NE(who, citizens.end());
        (*who)->TouchOnCitizen();
    }
};

TEST_F(Gardener, HasNothingOnceTheMonthIsOverUntilItIsBoughtAnew)
{
    const Instant end = utcNow() + 1min;
    changeAccount([=](Account& account) {
        std::string& text = account.parts["subscriptions"].text;
        Json kept = Json::parse(text);
        kept["list"][0][1]["end"] = toText(end, wholeTimeForm);
        text = kept.dump();
        account.parts.erase("purchases"); // she may be called again today
    });
    enter();
    closeAll();
    setUtcNow(end + 2s);
    player->wait(2);
    const Purse before = purse();
    touch();
    player->wait(1);
    EXPECT_FALSE(player->sees("That was today's present."));
    EXPECT_EQ(purse(), before);

    buy(gardener);
    tap("bottomBtn");
    player->wait(2);
    touch();
    player->wait(1);
    EXPECT_TRUE(player->sees("That was today's present."));
    player->wait(5);
    EXPECT_EQ(purse(), before + Purse{.cash = 20});
    expectAgreement();
}

using GardenerAtMidnight = AtTheMoment<Gardener>;

TEST_P(GardenerAtMidnight, HasAGiftForEachDay)
{
    const Instant midnight = readInstant(nextMidnight());
    const Purse before = purse();
    touch();
    player->wait(6);
    EXPECT_EQ(purse(), before + Purse{.cash = 20});
    press(midnight, [&] { touch(); });
    setUtcNow(midnight + 1h);
    player->wait(60); // until they have been where they were going
    for (int again = 0; again < 2; ++again)
    {
        touch();
        player->wait(6);
    }
    EXPECT_EQ(purse(), before + Purse{.cash = 40});
    expectAgreement();
}
INSTANTIATE_TEST_SUITE_P(Seconds, GardenerAtMidnight, lastSeconds);

using StoreOffersOnABadDay = OnABadDay<StoreOffers>;

TEST_P(StoreOffersOnABadDay, AreCountedAsTheyArrive)
{
    const int64_t before = gems();
    spoil([&] { DeliverBoughtOffer(fewGems); });
    enter();
    expectAgreement();
    const int times = UserDataManager::Instance()->TimesBought(911);
    EXPECT_LE(times, 1);
    EXPECT_EQ(gems(), before + 4 * times);
}

INSTANTIATE_TEST_SUITE_P(Asking, StoreOffersOnABadDay, badDaysOf("storeoffer"));

struct GardenerOnABadDay : OnABadDay<StoreOffers>
{
};

TEST_P(GardenerOnABadDay, GivesOnceADay)
{
    buy(gardener);
    const Purse before = purse();
    const auto gift = [] {
        const auto& running = My<Subscriptions>().gFixedChargePackge.subscribeFixedChargeList;
        DBSend_FixedChargeReward(running.at(0).uniqueIdx);
    };
    spoil(gift);
    enter();
    expectAllOrNothing(before, before + Purse{.cash = 20});
}

INSTANTIATE_TEST_SUITE_P(Asking, GardenerOnABadDay, badDaysOf("mpackreward"));

} // namespace
