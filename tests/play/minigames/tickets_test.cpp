// Tickets for the mini-game, what clovers buy, and what becomes of the rest. PICTURES=/tmp ./test Tickets keeps
// pictures.
#include "minigames/mini_game_event_tables.h"
#include "minigames/tickets/ui_panel_mini_game_store.h"
#include "minigames/tickets/ui_panel_mini_game_ticket.h"
#include "minigames/tickets/ui_panel_mini_game_ticket_refund.h"
#include "minigames/tickets/ui_panel_popup_ticket_shop.h"
#include "production/storehouse/material_stock.h"
#include "shops/ui_panel_hv_material_cash_popup.h"
#include "tests/play/bad_day.h"
#include "tests/play/fields.h"
#include "tests/play/in_mini_game.h"
#include "tests/play/last_second.h"
#include "tests/play/videos.h"

namespace
{

using namespace quillhaven;

class Tickets : public InMiniGame
{
protected:
    static constexpr int towerEvent = 1;

    explicit Tickets(const Change& prepare = {}) : InMiniGame(towerEvent, 1, {}, prepare) {}

    void openHouse()
    {
        OpenScreen<UIPanelMiniGameTicket>()->StartMiniGameTicket(events()->CurrentMiniGameData);
        player->wait(1);
    }

    static int held() { return MaterialInvenCountByIndex(ticket); }
    static int64_t cash() { return UserDataManager::Instance()->GetCash(); }

    void buyWhatIsMissing()
    {
        player->waitUntil([] { return bool(FindOpenScreen<UIPanelHVMaterialCashPopup>()); }, 5, "the offer");
        player->wait(0.5);
        tap("UIPanelHVMaterialCashPopup/body/gNonSeasonShopObj/okBtn");
        player->wait(1);
    }
};

TEST_F(Tickets, AreMadeBoughtAndTurnedIntoGold)
{
    bringVideos(*player);
    openHouse();
    show("house");

    // A bench takes wheat, and ten minutes. They can be paid.
    tap("1/startBtn");
    if (FindOpenScreen<UIPanelHVMaterialCashPopup>())
        buyWhatIsMissing();
    player->wait(0.3);
    show("making");
    EXPECT_TRUE(player->sees("00:10:00") || player->sees("00:09:5"));
    const int64_t before = cash();
    tap("1/cashBtn");
    EXPECT_EQ(cash(), before) << "it asks first";
    tap("1/cashBtn");
    player->wait(2);
    EXPECT_LT(cash(), before);
    EXPECT_EQ(held(), 6);

    tap("1/startBtn");
    if (FindOpenScreen<UIPanelHVMaterialCashPopup>())
        buyWhatIsMissing();
    setUtcNow(utcNow() + 21min);
    player->wait(3);
    show("ready");
    tap("1/endBtn");
    player->wait(2);
    EXPECT_EQ(held(), 7);
    tap("3/videoGroup/videoBtn");
    player->waitUntil([] { return held() == 8; }, 20, "the ticket for a video");
    player->wait(2);
    EXPECT_FALSE(player->sees("A ticket for a short video")) << "the next one is made";
    closeAll();

    OpenScreen<UIPanelPopupTicketShop>()->StartTicketShop();
    player->wait(1);
    show("shop");
    const int64_t rest = cash();
    tap("Few/buyBtn");
    tap("Few/buyBtn");
    player->wait(2);
    EXPECT_EQ(held(), 9);
    EXPECT_EQ(cash(), rest - 5);
    EXPECT_FALSE(FindOpenScreen<UIPanelPopupTicketShop>());

    events()->CurrentMiniGameItem();
    OpenScreen<UIPanelMiniGameStore>()->StartUI();
    player->wait(1);
    show("store");
    tap("Item1/gItemBtn"); // without clovers
    show("clovers");
    buyWhatIsMissing();
    player->wait(1);
    EXPECT_EQ(gMiniGameItemDic.find(eMiniItem::ADDITIONAL_LIFE).itemHaveCount, 1);
    EXPECT_EQ(cash(), rest - 8);
    show("bought");
    closeAll();
    OpenScreen<UIPanelMiniGameStore>()->StartUI(); // once more
    player->wait(1);
    show("again");
    EXPECT_TRUE(player->sees("You have: 1"));
    closeAll();
    expectAgreement();

    setUtcNow(events()->CurrentMiniGameData.end + 1min);
    const int64_t goldBefore = gold();
    for (int tries = 0; !FindOpenScreen<UIPanelMiniGameTicketRefund>() && tries < 60; ++tries)
    {
        player->wait(1);
        if (UiManager::Instance()->ActivePanelCount() > 0 && !FindOpenScreen<UIPanelMiniGameTicketRefund>())
            player->pressBack();
    }
    player->waitToSee("This game is over!");
    player->wait(1);
    show("refund");
    EXPECT_EQ(held(), 0);
    EXPECT_GT(gold(), goldBefore);
    tap("okBtn");
    player->wait(3);
    EXPECT_FALSE(player->sees("This game is over!"));
    closeAll();
    expectAgreement();
}

class TicketsForWheat : public Tickets
{
protected:
    static constexpr int price = 50, cloverPrice = 5, itemPrice = 100; // in gold, once the games are over
    static constexpr int clovers = 10, needed = 8;                     // wheat for a ticket

    TicketsForWheat()
        : Tickets([](Account& account) {
              account.materials[wheat] = needed; // which is enough
              account.part<MiniGames>().clovers = clovers;
          })
    {}

    // Each thing that can be bought asks first.
    void openShop()
    {
        OpenScreen<UIPanelPopupTicketShop>()->StartTicketShop();
        player->wait(1);
        tap("Few/buyBtn");
    }

    void openStore()
    {
        events()->CurrentMiniGameItem();
        OpenScreen<UIPanelMiniGameStore>()->StartUI();
        player->wait(1);
        tap("Item1/gItemBtn");
        player->waitUntil([] { return bool(FindOpenScreen<UIPanelHVMaterialCashPopup>()); }, 5, "the offer");
        player->wait(0.5);
    }

    static Purse turnedIntoGold(const Purse& left)
    {
        const int64_t tickets = left.materials.at(ticket);
        return left + Purse{.gold = tickets * price + clovers * cloverPrice, .materials = {{ticket, -tickets}}};
    }

    void waitForTheNextGames() // what is left of these becomes gold
    {
        setUtcNow(end + 1min);
        EXPECT_TRUE(greets(e_UiPanel_EventMiniGameRefundTicket, 30));
        closeGreetings();
    }

    const Instant end = events()->CurrentMiniGameData.end;
};

TEST_F(TicketsForWheat, CloversBuySomethingAlsoWhereNobodySellsThem)
{
    constexpr int won = 100;
    server.faults.play({.members = {{"data", Json::array()}}}, "exchangeclover");
    events()->CurrentMiniGameItem();
    OpenScreen<UIPanelMiniGameStore>()->StartUI();
    player->wait(1);
    tap("Item1/gItemBtn");
    EXPECT_TRUE(player->sees("Not enough clovers"));
    EXPECT_FALSE(FindOpenScreen<UIPanelHVMaterialCashPopup>());
    closeAll();
    server.change(me, [](Account& account) { account.part<MiniGames>().clovers += won; });
    UserDataManager::Instance()->AddMiniGameChip(won);
    OpenScreen<UIPanelMiniGameStore>()->StartUI();
    player->wait(1);
    tap("Item1/gItemBtn");
    player->wait(1);
    EXPECT_TRUE(player->sees("You have: 1"));
}

TEST_F(TicketsForWheat, NoHarvestIsLostWhileTheRestIsCounted)
{
    setUtcNow(end + 1min);
    ASSERT_TRUE(greets(e_UiPanel_EventMiniGameRefundTicket, 30));
    player->wait(1);
    server.faults.play(silence, "mtrl");
    tap("okBtn");
    player->wait(1);
    harvestTwoFields(*player);
    server.faults.end();
    player->wait(3);
    expectAgreement();
}

// --- Whatever becomes of a request

using TicketsOnABadDay = OnABadDay<TicketsForWheat>;

TEST_P(TicketsOnABadDay, CostAndBringAllOrNothing)
{
    constexpr int making = 1, shop = 5, store = 2; // prices in diamonds: to be ready at once, for a ticket, for clovers
    struct Deed
    {
        std::function<void()> prepare;
        std::string button;
        Purse change;
    };
    const std::map<std::string, Deed> deeds{
        {"ticketprodtask", {[&] { openHouse(); }, "1/startBtn", {.materials = {{wheat, -needed}}}}},
        {"ticketcollect",
         {[&] {
              openHouse();
              tap("1/startBtn");
              tap("1/cashBtn");
          },
          "1/cashBtn",
          {.cash = -making, .materials = {{ticket, 1}}}}},
        {"ticketbuy", {[&] { openShop(); }, "Few/buyBtn", {.cash = -shop, .materials = {{ticket, 1}}}}},
        {"buyclover",
         {[&] { openStore(); }, "UIPanelHVMaterialCashPopup/body/gNonSeasonShopObj/okBtn", {.cash = -store}}},
    };
    const Deed& deed = deeds.at(day.mode);
    deed.prepare();
    const Purse before = purse();
    spoil([&] { tap(deed.button); });
    enter();
    expectAllOrNothing(before, before + deed.change);
    const Instant ready = events()->GetTicketMakeDataBySlotIndex(1).endTime;
    server.change(me, [&](Account& account) {
        const auto& games = account.part<MiniGames>();
        EXPECT_EQ(ready.isSet() ? toText(ready) : "", games.slots[0].back().get<std::string>());
        EXPECT_EQ(UserDataManager::Instance()->GetMiniGameChip(), games.clovers);
    });
}

std::vector<BadDay> daysForTickets()
{
    std::vector<BadDay> days = listBadDays({"ticketprodtask", "ticketcollect", "ticketbuy", "buyclover"});
    std::erase_if(days, [](const BadDay& day) { return day.name == "refused"; }); // the player just tries again
    return days;
}
INSTANTIATE_TEST_SUITE_P(Asking, TicketsOnABadDay, testing::ValuesIn(daysForTickets()));

// --- When the games are over

using TicketsAtTheEnd = AtTheMoment<TicketsForWheat>;

TEST_P(TicketsAtTheEnd, AreMadeForGoldOrNotAtAll)
{
    setUtcNow(end - 1min);
    player->wait(1);
    openHouse();
    const Purse before = purse();
    press(end, [&] { tap("1/startBtn"); });
    waitForTheNextGames();
    expectAllOrNothing(turnedIntoGold(before),
                       turnedIntoGold(before + Purse{.gold = price, .materials = {{wheat, -needed}}}));
}

TEST_P(TicketsAtTheEnd, AreSoldOrSaidToBeOver)
{
    setUtcNow(end - 1min);
    player->wait(1);
    openShop();
    const Purse before = purse();
    press(end, [&] { tap("Few/buyBtn"); });
    waitForTheNextGames();
    expectAllOrNothing(turnedIntoGold(before), turnedIntoGold(before + Purse{.cash = -5, .materials = {{ticket, 1}}}));
}

// With the clovers that are missing for it.
TEST_P(TicketsAtTheEnd, AnItemIsSoldOrSaidToBeOver)
{
    setUtcNow(end - 1min);
    player->wait(1);
    openStore();
    const Purse before = purse();
    press(end, [&] {
        if (FindOpenScreen<UIPanelHVMaterialCashPopup>())
            tap("UIPanelHVMaterialCashPopup/body/gNonSeasonShopObj/okBtn");
    });
    waitForTheNextGames();
    expectAllOrNothing(turnedIntoGold(before),
                       turnedIntoGold(before + Purse{.gold = itemPrice - clovers * cloverPrice, .cash = -2}));
}

INSTANTIATE_TEST_SUITE_P(Seconds, TicketsAtTheEnd, lastSeconds);
INSTANTIATE_TEST_SUITE_P(TooLate, TicketsAtTheEnd, testing::Values(Second{"a slow line", 20s, -1s}));

// Nothing of it helps in the next games, either.
TEST_F(TicketsForWheat, BecomeGoldWhenNobodyCollectsThem)
{
    constexpr auto heart = eMiniItem::ADDITIONAL_LIFE;
    choose({heart});
    openHouse();
    EXPECT_EQ(world().find("heldLabel")->get<Label>()->color, Color()) << "nothing is missing";
    tap("1/startBtn");
    const Purse before = purse();
    waitForTheNextGames();
    expectAgreement();
    EXPECT_EQ(purse(), turnedIntoGold(before + Purse{.gold = price + itemPrice}));
    EXPECT_GT(events()->CurrentMiniGameIndex, 0);
    EXPECT_EQ(gMiniGameItemDic.find(heart).itemHaveCount, 0);
}

} // namespace
