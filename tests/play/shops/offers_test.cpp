// What is offered for a while: it opens by itself once, costs what it says, and arrives once.
#include "core/game_time_manager.h"
#include "data/game_data_manager.h"
#include "engine/ui/button.h"
#include "server/modes.h"
#include "server/social/mailbox.h"
#include "shops/buy_history.h"
#include "shops/goods_tooltip.h"
#include "shops/hv_cash_popup.h"
#include "shops/package_tables.h"
#include "shops/period_package_item.h"
#include "shops/store_package_popup.h"
#include "shops/time_sale_requests.h"
#include "shops/ui_panel_period_package.h"
#include "shops/ui_panel_time_sale.h"
#include "shops/ui_time_sale.h"
#include "tests/play/bad_day.h"
#include "tests/play/last_second.h"

namespace
{

using namespace quillhaven;

constexpr int tools = 7, toolsPrice = 28, shortSale = 13;

class Offers : public InTown
{
protected:
    Offers()
    {
        areOffersWelcome = true;
        changeAccount([](Account& player) { player.level = 14; });
        enter();
    }

    Ref<Object> offerTools()
    {
        if (!place)
            place = FindPlace();
        return ShowTimeSale(UITimeSale::WAREHOUSE, tools, place);
    }

    static Ref<Object> FindPlace() { return UiManager::Instance()->GetUiMain(); }

    int64_t letters()
    {
        int64_t count = 0;
        server.change(me, [&](Account& account) { count = int64_t(account.part<Mailbox>().letters.size()); });
        return count;
    }

    void comeBackAfter(std::chrono::hours time) { comeBackAt(utcNow() + time); }
    void comeBackAt(Instant time)
    {
        player.reset();
        setUtcNow(time);
        enter();
        player->wait(3);
    }

    static int64_t gems() { return UserDataManager::Instance()->GetCash(); }

    Ref<Object> place;
};

TEST_F(Offers, LastForAnHourAndRestForADay)
{
    const int64_t before = gems(), mail = letters();
    ASSERT_TRUE(offerTools());
    player->wait(1);
    show("time-sale-banner");
    tap("gInfoBtn");
    player->wait(1);
    show("time-sale");
    tap("UIPanelTimeSale/body/gPriceBtn");
    player->wait(1);
    show("time-sale-buy");
    tap("gTimeSaleBuyBtn");
    player->wait(3);
    tap("bottomBtn");
    EXPECT_EQ(gems(), before - toolsPrice);
    EXPECT_EQ(letters(), mail + 1);
    EXPECT_EQ(UiManager::Instance()->ActivePanelCount(), 0);
    EXPECT_FALSE(offerTools());
    expectAgreement();

    comeBackAfter(1h);
    EXPECT_FALSE(offerTools());
    comeBackAfter(24h);
    closeAll();
    place = nullptr;
    EXPECT_TRUE(offerTools());
}

TEST_F(Offers, CanBeTakenWhereSomethingIsMissing)
{
    constexpr int landDeed = 810;
    const int64_t mail = letters();
    OpenScreen<UIPanelHVCashPopupScript>()->StartFogAreaPopupMaterials({{landDeed, 2}}, 4);
    player->wait(1);
    show("time-sale-beside");
    tap("gInfoBtn");
    player->wait(1);
    EXPECT_FALSE(world().find("gArrowBtn")) << "leads away from what is missing";
    tap("UIPanelTimeSale/body/gPriceBtn");
    player->wait(1);
    tap("gTimeSaleBuyBtn");
    player->wait(3);
    tap("bottomBtn");
    EXPECT_EQ(letters(), mail + 1);
}

TEST_F(Offers, TakeTurnsOnTheHud)
{
    ASSERT_TRUE(offerTools());
    closeAll();
    const auto isShown = [](const char* label) { return bool(world().find(label)); };
    for (int turn = 0; turn < 4; ++turn)
    {
        SCOPED_TRACE(turn);
        setUtcNow(utcNow() + 61s);
        player->wait(2);
        show("offer-turn-" + std::to_string(turn));
        EXPECT_NE(isShown("gTimeSaleLabel"), isShown("periodPackageLabel"));
    }
}

TEST_F(Offers, OpenByThemselvesOnceAndCloseWithOnePress)
{
    EXPECT_EQ(UiManager::Instance()->ActivePanelCount(), 0) << "not on the first day";
    comeBackAt(readInstant(nextMidnight()) + 33h); // in the morning: an hour later it is the same day
    ASSERT_TRUE(IsOpen(e_UiPanel_PeriodPackage));
    show("offer-at-start");
    tap("exitBtn");
    player->wait(1);
    show("offer-left");
    EXPECT_EQ(UiManager::Instance()->ActivePanelCount(), 0);
    comeBackAfter(1h);
    EXPECT_FALSE(IsOpen(e_UiPanel_PeriodPackage));
    comeBackAfter(24h);
    EXPECT_TRUE(player->sees("Beekeeper's box")) << "the next one";
}

TEST_F(Offers, HaveAPageEachAndTheTimeSaleComesLast)
{
    ASSERT_TRUE(offerTools());
    closeAll();
    StartPeriodPackagePopup();
    player->wait(1);
    EXPECT_TRUE(player->sees("Timber wagon"));
    show("offer-wagon");
    tap("rightArrowBtn");
    player->wait(1);
    EXPECT_TRUE(player->sees("Beekeeper's box"));
    show("offer-bees");
    tap("rightArrowBtn");
    player->wait(1);
    EXPECT_FALSE(IsOpen(e_UiPanel_PeriodPackage));
    ASSERT_TRUE(IsOpen(e_UiPanel_TimeSalePackage));
    tap("UIPanelTimeSale/body/gArrowBtn/leftArrowBtn");
    player->wait(1);
    EXPECT_TRUE(player->sees("Beekeeper's box"));

    const int64_t mail = letters();
    tap("buyBtn");
    player->wait(3);
    tap("bottomBtn");
    player->wait(1);
    EXPECT_EQ(letters(), mail + 1);
    EXPECT_EQ(GetOffersOnSale().size(), 1u);
    closeAll();
    expectAgreement();
}

TEST_F(Offers, TakeTurnsOnOneButtonWhichSaysHowLongTheSaleLasts)
{
    const auto isTurnOfSale = [] { return bool(world().find("gTimeSaleObj")); };
    ASSERT_TRUE(offerTools());
    closeAll();
    for (int minutes = 0; !isTurnOfSale() && minutes < 5; ++minutes)
    {
        setUtcNow(utcNow() + 61s);
        player->wait(1);
    }
    show("sale-on-the-hud");
    ASSERT_TRUE(isTurnOfSale());
    EXPECT_FALSE(world().find("periodPackageLabel")) << "the word would lie over the time";
    tap("gTimeSaleBtn");
    player->wait(1);
    EXPECT_TRUE(IsOpen(e_UiPanel_TimeSalePackage));
}

TEST_F(Offers, TellOfTheirThingsAndHowLongTheyLast)
{
    StartPeriodPackagePopup();
    player->wait(1);
    EXPECT_TRUE(player->sees("d 0h") || player->sees("d 23h") || player->sees("d 11h")) << "years";
    const auto things = UiManager::Instance()->GetUiPanelArr(e_UiPanel_PeriodPackage)->getBelow<TooltipOnPress>();
    things.at(1)->on_press(true);
    player->wait(0.3);
    show("offer-thing");
    EXPECT_TRUE(player->sees("Wood"));
    EXPECT_TRUE(player->sees("The builders never have enough of it."));
    things.at(1)->on_press(false);
    EXPECT_FALSE(player->sees("The builders never have enough of it."));
}

TEST_F(Offers, BringTheDiamondsOfTheirGiftMark)
{
    StartPeriodPackagePopup();
    player->wait(1);
    EXPECT_TRUE(player->sees("x5"));
    EXPECT_FALSE(player->sees("60%")) << "of nothing";
    EXPECT_TRUE(player->sees("Free"));
    show("offer-gift");
    player->tap(*UiManager::Instance()
                     ->GetUiPanelArr(e_UiPanel_PeriodPackage)
                     ->getBelow<PeriodPackageItem>()[1]
                     ->object()
                     .child("buyBtn"));
    player->wait(3);
    show("offer-bought");
    server.change(me, [](Account& account) {
        EXPECT_EQ(account.part<Mailbox>().letters.rbegin()->second.goods.back(), Json::parse("[2, 0, 5]"));
    });
}

TEST_F(Offers, ALevelPassCanBeBoughtOnce)
{
    const s_PackageData& pass = gAllPackageDataList.find(5001);
    OpenScreen<StorePackagePopup>()->OpenLevelPass(pass);
    player->wait(1);
    show("level-pass");
    EXPECT_TRUE(player->sees("Free"));
    tap("gPurchaseBtn");
    player->wait(2);
    OpenScreen<StorePackagePopup>()->OpenLevelPass(pass);
    player->wait(1);
    EXPECT_FALSE(world().find("gPurchaseBtn")->get<Button>()->enabled());

    OpenScreen<StorePackagePopup>()->Open(gAllPackageDataList.find(2));
    player->wait(1);
    show("package");
    EXPECT_TRUE(world().find("gPurchaseBtn")->get<Button>()->enabled());

    std::string page;
    player->game.services.openAddress = [&](const std::string& address) { page = address; };
    OpenScreen<StorePackagePopup>()->Open(gAllPackageDataList.find(30));
    player->wait(1);
    show("subscription-package");
    EXPECT_TRUE(player->sees("Each day there is a gift for you"));
    tap("DailyRewardBtn");
    EXPECT_TRUE(page.ends_with("gifts_eng.html")) << page;
    closeAll();
}

using OffersAtTheirEnd = AtTheMoment<Offers>;

TEST_P(OffersAtTheirEnd, AreSoldOrSaidToBeOver)
{
    ASSERT_TRUE(offerTools());
    player->wait(1);
    tap("gInfoBtn");
    player->wait(1);
    tap("UIPanelTimeSale/body/gPriceBtn");
    player->wait(1);
    const Purse before = purse();
    const int64_t mail = letters();
    press(My<PackageOffers>().timeSaleTimeData.timesale_endTime, [&] { tap("gTimeSaleBuyBtn"); });
    expectAllOrNothing(before, before + Purse{.cash = -toolsPrice});
    EXPECT_EQ(letters(), mail + (purse() != before));
}

TEST_P(OffersAtTheirEnd, ArriveOnceAlsoWhenTheyFollowACondition)
{
    constexpr int shelfFiller = 2;
    constexpr auto lasts = 12h;
    const Instant end = utcNow() + 60s;
    changeAccount([=](Account& account) {
        account.parts["offers"].text = Json{{"begun", {{shelfFiller, toText(end - Duration(lasts))}}}}.dump();
    });
    enter();
    closeAll();
    const PackageOffer offer = GetConditionalPackageList();
    ASSERT_FALSE(offer.empty());
    OpenScreen<UIPanelPeriodPackage>()->StartPeriodPackage(offer, false);
    player->wait(1);
    const int64_t mail = letters();
    press(end, [&] {
        if (IsOpen(e_UiPanel_PeriodPackage))
            tap("buyBtn");
    });
    EXPECT_LE(letters(), mail + 1);
    EXPECT_EQ(IsBought(*offer.front()), letters() > mail);
    EXPECT_EQ(letters() > mail, GetParam().game < 0s && GetParam().server < 5s) << "as long as the game offers it";
}

INSTANTIATE_TEST_SUITE_P(Seconds, OffersAtTheirEnd, lastSeconds);
INSTANTIATE_TEST_SUITE_P(TooLate, OffersAtTheirEnd, testing::Values(Second{"a slow line", 20s, -1s}));

using OffersOnABadDay = OnABadDay<Offers>;

TEST_P(OffersOnABadDay, AreSoldOnceForTheirPrice)
{
    ASSERT_TRUE(offerTools());
    player->wait(1);
    const int64_t before = gems(), mail = letters();
    spoil([] { DBSend_BuyTimeSalePackage(shortSale, tools); });
    enter();
    expectAgreement();
    EXPECT_EQ(gems(), before - toolsPrice * (letters() - mail));
    EXPECT_LE(letters(), mail + 1);
}

INSTANTIATE_TEST_SUITE_P(Asking, OffersOnABadDay, badDaysOf("buypkgtimesale"));

} // namespace
