// Purchases against the local server: nobody pays twice, and nobody pays for nothing.
#include "net/db_send_manager.h"
#include "production/storehouse/inventory.h"
#include "production/storehouse/material_stock.h"
#include "shops/hv_cash_popup.h"
#include "tests/play/road.h"
#include "town/units/field_unit_manager.h"
#include "ui/open_screen.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;

using Popup = UIPanelHVCashPopupScript;

// Buys through the cash popup and compares the player's gold and cash, the callbacks that ran and
// the requests the server received. Each test opens the popup, starts it with one of its offers
// and then sets the callbacks, which do no more than count. Faults of the server are switched on
// just before the button is pressed, so that they hit the purchase itself.
class Purchase : public Road
{
protected:
    Purchase() : player(begin())
    {
        player->waitUntil(isTownPlayed, 60, "the town");
        server.takeReceived();
    }

    Ref<Popup> openPopup() { return OpenScreen<Popup>(e_UiPanel_HVCash); }

    static std::pair<int64_t, int64_t> money()
    {
        const auto user = UserDataManager::Instance();
        return {user->GetGold(), user->GetCash()};
    }
    static bool isPopupOpen() { return bool(FindOpenScreen<Popup>(e_UiPanel_HVCash)); }

    std::unique_ptr<Player> player;
    int bought = 0, closed = 0;
};

TEST_F(Purchase, WaitsForItsAnswerWhateverIsPressed)
{
    // Gold costs one cash for each hundred, so 500 gold take 5. Only this first case is expected
    // to change the money shown.
    const struct
    {
        const char* mode;
        std::function<void(Popup&)> ask;
        int gold, cash; // that come and go with the answer
    } cases[] = {
        {"swapcashforgold", [](Popup& popup) { popup.StartCashPopupLackGold(500); }, 500, -5},
        {"swapcashforgold",
         [](Popup& popup) {
             // Gold alone is asked for as a swap of cash, while the next case, with a material
             // beside the gold, goes out as one purchase of materials.
             popup.StartCashPopupMaterials({{HVCashPopupItem::gold, 300}}, 3);
         },
         0, 0},
        {"buymtrl",
         [](Popup& popup) {
             popup.StartCashPopupMaterials({{1, 2}, {HVCashPopupItem::gold, 300}}, 5);
         },
         0, 0},
        {"unlockslot",
         [](Popup& popup) {
             const auto barn = FieldUnitManager::Instance()->FieldUnitByIndex(42);
             popup.StartCashPopupSlotOpen(FIELD_FACTORY_V2, barn->guid, barn->unit_index, 5, 3);
         },
         0, 0},
    };
    for (const auto& [mode, ask, gold, cash] : cases)
    {
        SCOPED_TRACE(mode);
        bought = closed = 0;
        const auto before = money();
        const auto popup = openPopup();
        ask(*popup);
        popup->OkBtnClickCallback = [this](const auto&) { ++bought; };
        popup->CancelBtnClickCallback = [this](const auto&) { ++closed; };
        player->wait(0.4);

        // While the answer is held back, each way to confirm or close the popup is tried. None may
        // close it, run a callback or send a second request.
        server.faults.play(silence, mode);
        player->tap("okBtn");
        popup->OkBtnClick();
        popup->AndroidBackBtnClick();
        popup->BlockObjClick();
        popup->SystemCloseCall();
        popup->ExitBtnClick(true);
        player->wait(1);
        EXPECT_TRUE(isPopupOpen());
        EXPECT_EQ(bought, 0);
        EXPECT_EQ(money(), before);

        server.faults.end();
        player->waitUntil([&] { return bought > 0; }, 5, "what was bought");
        // Pressed once more after the answer, while the popup may still be there: the count has to
        // stay at one.
        popup->OkBtnClick();
        player->waitUntil([] { return !isPopupOpen(); });
        EXPECT_EQ(bought, 1);
        EXPECT_EQ(closed, 0);
        EXPECT_EQ(money(), std::pair(before.first + gold, before.second + cash));
        EXPECT_EQ(asked(mode), 1);
    }
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

// With each of these faults the server has booked the purchase, but the game may not count it
// until it has loaded the account again.
TEST_F(Purchase, CountsOnlyOnAGoodAnswer)
{
    constexpr int price = 5;
    for (const Fault& fault : {returnCode(3), serverError, halfBody, garbage})
    {
        const auto before = money();
        const auto popup = openPopup();
        // Raised only while the popup starts, and lowered at once, so that the count is right
        // again before the purchase.
        ++DBSendManager::Instance()->server_call_count; // something else is being asked
        popup->StartCashPopupLackGold(price * 100);
        --DBSendManager::Instance()->server_call_count;
        popup->OkBtnClickCallback = [this](const auto&) { ++bought; };
        player->wait(0.4);
        server.faults.play(fault, "swapcashforgold");
        player->tap("okBtn");
        player->waitUntil([] { return bool(FindOpenScreen<HVUIPanelInterface>(e_UiPanel_HVPopupError)); });
        // A further press after the error must not ask again, which the count of one request below
        // confirms.
        popup->OkBtnClick();
        player->wait(1);
        EXPECT_EQ(money(), before);
        EXPECT_EQ(asked("swapcashforgold"), 1);

        // The answer was lost, not the purchase: the game finds it when it begins anew.
        server.faults.end();
        player->tap("OK");
        playOn(*player);
        // 5 * 100 = 500 gold came and 5 cash went, as the server had booked it.
        EXPECT_EQ(money(), std::pair(before.first + price * 100, before.second - price));
        EXPECT_FALSE(isPopupOpen());
    }
    // No callback ran in any round, as none of the answers was good.
    EXPECT_EQ(bought, 0);
}

TEST_F(Purchase, BelongsToWhoAskedForIt)
{
    const auto popup = openPopup();
    popup->StartCashPopupMaterials({{1, 2}}, 2);
    popup->OkBtnClickCallback = [this](const auto&) { ++bought; };
    player->wait(0.4);
    player->tap("okBtn");
    // The second offer takes over the open popup before the first is answered. The first answer
    // has to reach the first callback, and the popup has to stay for the second offer, which is
    // confirmed by a press of its own.
    popup->StartCashPopUpHeroHotelRefresh(5); // asks meanwhile
    int refreshed = 0;
    popup->OkBtnClickCallback = [&](const auto&) { ++refreshed; };
    player->waitUntil([&] { return bought > 0; }, 5, "what was bought");
    player->wait(0.4);
    EXPECT_TRUE(isPopupOpen());
    EXPECT_EQ(refreshed, 0);
    player->tap("okBtn");
    EXPECT_EQ(refreshed, 1);
    EXPECT_EQ(bought, 1);
}

TEST_F(Purchase, IsRefusedToWhoCantPay)
{
    expectRefused("swapcashforgold");
    const auto before = money();
    // Added in the game alone. By the rate above 50,000 gold cost 500 cash, which the game now
    // believes it has, so the request goes out and it is the server that refuses.
    UserDataManager::Instance()->AddCash(1000); // the server knows better
    openPopup()->StartCashPopupLackGold(50'000);
    player->wait(0.4);
    player->tap("okBtn");
    player->waitToSee("[403]");
    player->tap("OK");
    playOn(*player);
    // Beginning anew loads the server's numbers, and the added cash is gone.
    EXPECT_EQ(money(), before);
}

} // namespace
