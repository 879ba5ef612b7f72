// The store against the local server: gold for gems, gems, and what a starter finds there.
// PICTURES=/tmp ./test CashStore keeps pictures there.
#include "data/game_data_manager.h"
#include "server/modes.h"
#include "server/shops/purchases.h"
#include "server/social/mailbox.h"
#include "shops/goods_tooltip.h"
#include "shops/package_tables.h"
#include "shops/store/cash_shop_scroll.h"
#include "shops/store/cash_store_item.h"
#include "shops/store/ui_package_popup.h"
#include "shops/ui_cash_store.h"
#include "tests/play/bad_day.h"

namespace
{

using namespace quillhaven;

class CashStore : public InTown
{
protected:
    CashStore()
        : InTown([](Account& player) {
              player.level = 8;
              player.cash = 60;
          })
    {}

    static int64_t gems() { return UserDataManager::Instance()->GetCash(); }

    static Ref<Object> store() { return UiManager::Instance()->GetUiPanelArr(e_UiPanel_CashStore); }

    void open(const char* counter) // of the HUD
    {
        player->tap(*UiManager::Instance()->GetUiMain()->child(counter));
        player->wait(1);
    }

    void press(size_t good) // and say yes
    {
        player->tap(*store()->getBelow<CashStoreItem>().at(good)->object().child("card"));
        player->wait(0.5);
        tap("UIPanelCashStoreBuyPopup/body/okBtn");
        player->wait(1);
    }

    size_t letters()
    {
        size_t count = 0;
        server.change(me, [&](Account& account) { count = account.part<Mailbox>().letters.size(); });
        return count;
    }
};

TEST_F(CashStore, SellsGoldGemsAndABasketForStarters)
{
    constexpr int goldAtLevel = 1200, few = 2;
    const int64_t goldBefore = gold(), gemsBefore = gems();
    const size_t mailBefore = letters();
    open("Gold");
    EXPECT_TRUE(player->sees("A handful of gold"));
    show("gold");
    press(0);
    EXPECT_EQ(gold(), goldBefore + goldAtLevel);
    EXPECT_EQ(gems(), gemsBefore - 10);

    tap("cashTab");
    EXPECT_TRUE(player->sees("once a day"));
    EXPECT_TRUE(player->sees("+2"));
    show("gems");
    press(0);
    EXPECT_EQ(gems(), gemsBefore - 10 + 2 * few);
    EXPECT_FALSE(player->sees("+2")) << "the first time is over";
    player->wait(2);
    show("tomorrow");
    EXPECT_TRUE(player->sees("Tomorrow"));
    player->tap(*store()->getBelow<CashStoreItem>().at(0)->object().child("card"));
    player->wait(0.5);
    EXPECT_FALSE(IsOpen(e_UiPanel_CashStoreBuyPopup)) << "it rests";

    tap("startTab");
    EXPECT_TRUE(player->sees("Welcome basket"));
    show("starter");
    tap("offerBuyBtn");
    player->wait(4);
    EXPECT_EQ(letters(), mailBefore + 1);
    show("bought");
    closeAll();
    open("Gold");
    EXPECT_FALSE(store()->child("body/toggleTrfArr/startTab")->active()) << "there was one basket";

    const int64_t goldAfter = gold(), gemsAfter = gems();
    enter();
    EXPECT_EQ(gold(), goldAfter);
    EXPECT_EQ(gems(), gemsAfter);
    expectAgreement();
    open("Ruby");
    EXPECT_FALSE(player->sees("+2"));
}

TEST_F(CashStore, IsFullAgainAsANewDayBegins)
{
    const int64_t before = gems();
    open("Ruby");
    EXPECT_TRUE(store()->getBelow<CashStoreItem>().at(2)->object().child("bounsImage")->active()) << "for its +1";
    press(2);
    EXPECT_EQ(gems(), before + 6);
    EXPECT_TRUE(player->sees("Tomorrow"));
    setUtcNow(readInstant(nextMidnight()) + 10s);
    player->wait(3);
    EXPECT_FALSE(player->sees("Tomorrow"));
    press(2);
    EXPECT_EQ(gems(), before + 12);
    expectAgreement();
}

TEST_F(CashStore, SellsGoldAtTheHighestLevel)
{
    constexpr int handful = 2400;
    changeAccount([top = GameDataManager::Instance()->user_max_level](Account& player) { player.level = top; });
    enter();
    const int64_t before = gold();
    open("Gold");
    press(0);
    EXPECT_EQ(gold(), before + handful);
    expectAgreement();
}

TEST_F(CashStore, ShowsEachOfItsTabs)
{
    const struct
    {
        const char *tab, *sees;
    } tabs[] = {
        {"packageTab", "Builder's chest"},
        {"specialTab", "Surprise bouquet"},
        {"fixedChargeTab", "The gardener's month"},
        {"noAdsTab", "A week of quiet"},
        {"goldTab", "A cart of gold"},
        {"cashTab", "A chest of diamonds"},
        {"primiumTab", "Golden wheat"},
    };
    open("Ruby");
    EXPECT_FALSE(player->sees("Seeds")) << "nobody sells them yet";
    store()->child("body/toggleTrfArr/primiumTab")->setActive(true);
    store()->get<UICashStore>()->StartUICashStore(false);
    for (const auto& [tabName, text] : tabs)
    {
        tap(tabName);
        EXPECT_TRUE(player->sees(text)) << tabName;
        show(tabName);
    }
    tap("noAdsTab");
    tap("gRightArrowBtn");
    EXPECT_TRUE(player->sees("Quiet season"));
    show("quiet season");
    tap("fixedChargeTab");
    tap("offerBuyBtn");
    player->wait(0.5);
    show("subscribing");
    tap("gExitBtn");
    tap("cashTab");
    tap("probabilityBtn");
    EXPECT_TRUE(player->sees("Heroes for gold"));
    show("chances");
    tap("Press");
    player->wait(0.5);
    tap("packageTab");
    player->tap(*store()->getBelow<CashShopScrollItem>().at(0)->object().child("package"));
    player->wait(1);
    EXPECT_TRUE(player->sees("You can have 1 more"));
    show("package");
    player->pressBack();
    player->wait(1);
    store()->get<UICashStore>()->StartUIPackageStore(6);
    player->wait(1);
    show("highlighted");
    player->pressBack();
    player->wait(1);
    EXPECT_EQ(UiManager::Instance()->ActivePanelCount(), 0);
}

TEST_F(CashStore, ShowsMoneyApartFromWhatElseIsInAPackage)
{
    s_PackageData package = gAllPackageDataList.find(5);
    package.packageProduct.insert(package.packageProduct.begin(),
                                  {{e_RewardType::Cash, 0, 500}, {e_RewardType::Gold, 0, 70}});
    package.cash_amount_free = 50;
    package.product_desc_3 = "Blossoms!";
    open("Ruby");
    tap("specialTab");
    const auto card = store()->getBelow<CashShopScrollItem>().at(0);
    card->itemSet(package, false, false);
    player->wait(0.5);
    EXPECT_TRUE(player->sees("550"));
    const auto things = card->object().getBelow<TooltipOnPress>();
    things.at(2)->on_press(true);
    player->wait(0.5);
    EXPECT_TRUE(player->sees("Blossom"));
    show("card with money");
    things.at(2)->on_press(false);
    OpenScreen<UIPackagePopup>()->UIPackagePopupStart(package);
    player->wait(1);
    show("package with money");
    EXPECT_TRUE(player->sees("Blossoms!")) << "the third of the contents";
    EXPECT_TRUE(player->sees("X 20"));
}

TEST_F(CashStore, CountsGoodsAndPackagesApart)
{
    for (const s_CashStore& good : cashStoreDataList)
        EXPECT_FALSE(gAllPackageDataList.has(good.index)) << good.index << " is a package, too";
}

TEST_F(CashStore, SellsNoGoldToWhoLacksGems)
{
    changeAccount([](Account& player) { player.cash = 9; });
    enter();
    const int64_t before = gold();
    open("Gold");
    press(0);
    EXPECT_TRUE(FindOpenPanel(e_UiPanel_PopupLackGoldCash));
    EXPECT_EQ(gold(), before);
    EXPECT_EQ(gems(), 9);
}

using CashStoreOnABadDay = OnABadDay<CashStore>;

TEST_P(CashStoreOnABadDay, TakesAndGivesOnce)
{
    const int64_t goldBefore = gold(), gemsBefore = gems();
    open("Gold");
    player->tap(*store()->getBelow<CashStoreItem>().at(0)->object().child("card"));
    player->wait(0.5);
    spoil([&] { player->tap("UIPanelCashStoreBuyPopup/body/okBtn"); });
    enter();
    expectAgreement();
    const int times = UserDataManager::Instance()->TimesBought(901);
    EXPECT_LE(times, 1);
    EXPECT_EQ(gold(), goldBefore + 1200 * times);
    EXPECT_EQ(gems(), gemsBefore - 10 * times);
}

INSTANTIATE_TEST_SUITE_P(Asking, CashStoreOnABadDay, badDaysOf("buygoods"));

} // namespace
