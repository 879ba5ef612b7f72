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
#include "tests/play/in_mini_game.h"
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
    player->waitToSee("The games are over!");
    player->wait(1);
    show("refund");
    EXPECT_EQ(held(), 0);
    EXPECT_GT(gold(), goldBefore);
    tap("okBtn");
    player->wait(3);
    EXPECT_FALSE(player->sees("The games are over!"));
    closeAll();
    expectAgreement();
}

struct TicketsForWheat : Tickets
{
    TicketsForWheat() : Tickets([](Account& account) { account.materials[wheat] = 20; }) {}
};

using TicketsOnABadDay = OnABadDay<TicketsForWheat>;

TEST_P(TicketsOnABadDay, AreMadeOnceOrNotAtAll)
{
    openHouse();
    const bool isMaking = day.mode == "ticketcollect";
    if (isMaking)
        tap("1/startBtn");
    spoil([&] {
        tap(isMaking ? "1/cashBtn" : "1/startBtn");
        if (isMaking)
            tap("1/cashBtn"); // the first tap asks
    });
    enter();
    expectAgreement();
    const Instant ready = events()->GetTicketMakeDataBySlotIndex(1).endTime;
    server.change(me, [&](Account& account) {
        const std::string end = account.part<MiniGames>().slots[0].back();
        EXPECT_EQ(ready.isSet() ? toText(ready) : "", end);
    });
}

std::vector<BadDay> daysForTickets()
{
    std::vector<BadDay> days = listBadDays({"ticketprodtask", "ticketcollect"});
    std::erase_if(days, [](const BadDay& day) { return day.name == "refused"; }); // the player just tries again
    return days;
}
INSTANTIATE_TEST_SUITE_P(Asking, TicketsOnABadDay, testing::ValuesIn(daysForTickets()));

} // namespace
