// The elves' exchange and the shop of the seasons against the local server. PICTURES=/tmp ./test SideShops keeps
// pictures there.
#include "engine/ui/button.h"
#include "production/storehouse/material_stock.h"
#include "quests/quest_manager.h"
#include "rewards/field_drop_item_prefab.h"
#include "server/events/calendar.h"
#include "server/modes.h"
#include "shops/elf_exchange.h"
#include "shops/season_shop_requests.h"
#include "shops/season_shop_tables.h"
#include "shops/ui_panel_hv_material_cash_popup.h"
#include "shops/ui_panel_season_shop.h"
#include "tests/play/bad_day.h"
#include "tests/play/last_second.h"

namespace
{

using namespace quillhaven;

constexpr int exchange = 613, seasonShop = 616, saw = 802, potato = 4, clockToken = 953, deed = 810;

class SideShops : public InTown
{
protected:
    void openShop(int kind, Instant time)
    {
        building = kind;
        setUtcNow(time);
        changeAccount([kind](Account& account) {
            account.level = 15;
            account.cash = 500;
            account.gold = 1000;
            account.materials[potato] = 30;
            account.materials[saw] = 0;
            account.materials[deed] = 0;
            account.materials[clockToken] = 20;
            account.town.units[9000] = {.guid = 9000, .kind = kind, .x = 13, .z = 45};
        });
        enter();
        open();
    }

    void open()
    {
        FieldInputManager::Instance()->OpenUnit(town()->FieldUnitByIndex(building));
        player->wait(1.5);
    }

    int building = 0;
};

class Elves : public SideShops
{
protected:
    Elves()
    {
        openShop(exchange, *toInstant({.year = 2026, .month = 3, .day = sawDay, .hour = 10}));
        tap("Offer1/gItemBtn");
    }

    static constexpr int sawDay = 6; // the first offer: a saw for 8 potatoes and 20 gold

    void trade()
    {
        tap("gExchangeBtn");
        tap("gExchangeConfirmBtn");
    }
};

TEST_F(Elves, GiveSawsForPotatoes)
{
    show("elves-offer");
    for (int more = 0; more < 2; ++more)
        tap("mtrlPlus");
    trade();
    player->wait(0.2);
    EXPECT_EQ(MaterialInvenCountByIndex(saw), 3);
    EXPECT_EQ(MaterialInvenCountByIndex(potato), 6);
    EXPECT_EQ(gold(), 1000 - 60);
    player->wait(2);
    show("elves");

    tap("Offer1/gItemBtn");
    EXPECT_FALSE(world().find("gExchangeBtn")->get<Button>()->enabled()) << "two potatoes are missing";
    tap("gGuideBtn");
    player->wait(2);
    show("elves-guide");
    closeAll();

    setUtcNow(utcNow() + 24h);
    enter();
    open();
    show("elves-next-day");
    closeAll();
    expectAgreement();
}

TEST_F(Elves, GiveNothingWhereNothingWasTraded)
{
    server.faults.play({.members = {{"data", Json::array()}}}, "trademtrl");
    trade();
    player->wait(0.3);
    server.faults.end();
    EXPECT_FALSE(world().first<FieldDropItemPrefab>());
    EXPECT_EQ(MaterialInvenCountByIndex(saw), 0);
}

using ElvesOnABadDay = OnABadDay<Elves>;

TEST_P(ElvesOnABadDay, TakeAndGiveOnce)
{
    spoil([&] { trade(); });
    enter();
    expectAgreement();
    const int saws = MaterialInvenCountByIndex(saw);
    EXPECT_LE(saws, 1);
    EXPECT_EQ(MaterialInvenCountByIndex(potato), 30 - 8 * saws);
    EXPECT_EQ(gold(), 1000 - 20 * saws);
}

INSTANTIATE_TEST_SUITE_P(Asking, ElvesOnABadDay, badDaysOf("trademtrl"));

using ElvesAtMidnight = AtTheMoment<Elves>;

TEST_P(ElvesAtMidnight, KeepTheirWord)
{
    const Instant midnight = readInstant(nextMidnight());
    setUtcNow(midnight - 1min);
    player->wait(1);
    tap("gExchangeBtn");
    const Purse before = purse();
    press(midnight, [&] { tap("gExchangeConfirmBtn"); });
    expectAllOrNothing(before, before + Purse{.gold = -20, .materials = {{potato, -8}, {saw, 1}}});
    EXPECT_NE(purse(), before);
}

INSTANTIATE_TEST_SUITE_P(Seconds, ElvesAtMidnight, lastSeconds);

// The weekend fair has a tab of its own in the season shop.
class SeasonFair : public SideShops
{
protected:
    SeasonFair() { openShop(seasonShop, operationEventAt(Folder("content/tables"), utcNow()).start + 1h); }

    void buyDeed()
    {
        tap("Item1/gItemBtn");
        tap("gOKBtn");
    }
};

TEST_F(SeasonFair, SellsForWhatTheWeekendIsAbout)
{
    show("season-shop");
    buyDeed();
    player->wait(3);
    EXPECT_EQ(MaterialInvenCountByIndex(deed), 1);
    EXPECT_EQ(MaterialInvenCountByIndex(clockToken), 12);
    EXPECT_TRUE(player->sees("12"));
    expectAgreement();
    enter();
    EXPECT_EQ(TimesBoughtInSeasonShop(6), 1);
}

TEST_F(SeasonFair, SellsNothingToWhoeverHesitatedUntilItWasOver)
{
    const auto endFair = [&] {
        setUtcNow(operationEventAt(Folder("content/tables"), utcNow()).end + 1min);
        player->wait(1);
    };
    const Instant during = utcNow();
    tap("Item1/gItemBtn");
    endFair();
    tap("gOKBtn");
    EXPECT_FALSE(IsOpen(e_UiPanel_HVMaterialCashPopup));
    EXPECT_TRUE(IsOpen(e_UiPanel_SeasonShop)) << "until the player leaves";
    EXPECT_EQ(MaterialInvenCountByIndex(deed), 0);
    expectAgreement();

    openShop(seasonShop, during);
    changeAccount([](Account& account) { account.materials[clockToken] = 2; });
    enter();
    open();
    tap("Item1/gItemBtn");
    tap("gCashBtn");
    const Purse before = purse();
    endFair();
    tap("gConfirmBtn");
    EXPECT_EQ(purse(), before);
    expectAgreement();
}

TEST_F(SeasonFair, StandsBesideTheTabsOfATimeAttack)
{
    EXPECT_TRUE(player->sees("Flower stall"));
    tap("Tap2");
    player->wait(1);
    EXPECT_TRUE(player->sees("Flower arch"));
    show("season-shop-flowers");
    for (const char* button : {"Item2/gItemBtn", "gCashBtn", "gConfirmBtn"}) // for gems in the place of blossoms
        tap(button);
    player->wait(3);
    EXPECT_FALSE(player->sees("Flower arch")) << "there was only one";
    EXPECT_TRUE(player->sees("Cherry tree"));

    QuestManager::Instance()->_timeAttackSeasonData._endTime = utcNow() - 1h;
    closeAll();
    open();
    EXPECT_FALSE(player->sees("Flower stall"));
    closeAll();
}

TEST_F(SeasonFair, TakesAwayWhatWasOnSaleForAWhile)
{
    const std::string end = toText(utcNow() + 1min);
    ASSERT_TRUE(_SeasonShopDataList.loadText(R"([[1, [5, 802, 1], [5, 953, 25], "", 0, 1, "0", ")" + end + R"(", 1, 4],
            [2, [5, 810, 1], [5, 953, 5], "", 0, 0, "0", "0", 2, 4]])"));
    closeAll();
    open();
    EXPECT_TRUE(player->sees("Saw"));
    EXPECT_TRUE(player->sees("1m")) << "is left";
    tap("Item1/gItemBtn");
    tap("gCashBtn"); // five tokens are missing
    const Purse before = purse();
    setUtcNow(utcNow() + 61s);
    player->wait(1);
    tap("gConfirmBtn");
    EXPECT_EQ(purse(), before);
    tap("Item1/gItemBtn");
    EXPECT_FALSE(FindOpenScreen<UIPanelHVMaterialCashPopup>()) << "it is too late";
    closeAll();
    open();
    EXPECT_FALSE(player->sees("Saw"));
    EXPECT_TRUE(player->sees("Land deed"));
}

using SeasonFairOnABadDay = OnABadDay<SeasonFair>;

TEST_P(SeasonFairOnABadDay, IsPaidOnce)
{
    spoil([&] { buyDeed(); });
    enter();
    expectAgreement();
    const int deeds = MaterialInvenCountByIndex(deed);
    EXPECT_LE(deeds, 1);
    EXPECT_EQ(MaterialInvenCountByIndex(clockToken), 20 - 8 * deeds);
}

INSTANTIATE_TEST_SUITE_P(Asking, SeasonFairOnABadDay, badDaysOf("buyeventbw"));

} // namespace
