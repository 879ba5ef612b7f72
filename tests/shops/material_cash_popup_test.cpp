// What a player lacks, bought for cash against the local server.
#include "data/cash_prices.h"
#include "data/game_data_manager.h"
#include "engine/world.h"
#include "net/db_send_manager.h"
#include "production/storehouse/inventory.h"
#include "production/storehouse/material_stock.h"
#include "shops/season_shop_item.h"
#include "shops/season_shop_tables.h"
#include "shops/ui_panel_hv_material_cash_popup.h"
#include "tests/play/bad_day.h"

namespace
{

using namespace quillhaven;

using Shortage = UIPanelHVMaterialCashPopup;
using Lines = std::vector<std::string>;

constexpr int wheat = 1, blossom = 951;

class MaterialCashPopup : public InTown
{
protected:
    Ref<Shortage> open() { return popup = OpenScreen<Shortage>(e_UiPanel_HVMaterialCashPopup); }
    void listen(Shortage& to)
    {
        to.OkBtnClickCallback = [this](int value, int cash) {
            heard.push_back("yes " + std::to_string(value) + " " + std::to_string(cash));
        };
        to.OkCancelClickCallback = [this] { heard.push_back("closed"); };
    }
    Lines hear() { return std::exchange(heard, {}); }
    static bool isOpen() { return IsOpen(e_UiPanel_HVMaterialCashPopup); }
    static int64_t cash() { return UserDataManager::Instance()->GetCash(); }

    // What the player has, then the same as the server knows it.
    std::array<int64_t, 4> held() const
    {
        const auto user = UserDataManager::Instance();
        return {user->GetGold(), user->GetCash(), user->GetSocialPoint(), MaterialInvenCountByIndex(wheat)};
    }
    void expectServerAgrees()
    {
        const auto before = held();
        enter();
        EXPECT_EQ(held(), before);
    }

    Ref<Shortage> popup;
    Lines heard;
};

TEST_F(MaterialCashPopup, SellsWhatIsMissing)
{
    const int64_t before = cash(), stock = MaterialInvenCountByIndex(wheat);
    open()->StartMaterialCashPopup({{.index = wheat, .value = 3, .needCash = 3}}, 7);
    listen(*popup);
    player->wait(0.4);
    server.faults.play(silence, "buymtrl");
    tap("okBtn");
    popup->OkBtnClick();
    popup->AndroidBackBtnClick();
    EXPECT_TRUE(isOpen());
    EXPECT_EQ(cash(), before);

    server.faults.end();
    player->waitUntil([] { return !isOpen(); }, 5, "the answer");
    EXPECT_EQ(hear(), (Lines{"yes 7 3", "closed"}));
    EXPECT_EQ(cash(), before - 3);
    EXPECT_EQ(MaterialInvenCountByIndex(wheat), stock + 3);
    expectServerAgrees();
}

TEST_F(MaterialCashPopup, LeavesToOthersWhatTheyBuyThemselves)
{
    const int64_t before = cash();
    open()->StartMaterialCashPopup({{wheat, 3, 4}, {2, 1, 5}}, 7, 1, true);
    listen(*popup);
    player->wait(0.4);
    tap("okBtn");
    EXPECT_EQ(hear(), (Lines{"yes 7 9", "closed"}));

    My<CashPrices>().gCloverCashPercent = 5;
    open()->StartCloverCashPopUp(7, 30);
    listen(*popup);
    player->wait(0.4);
    tap("okBtn");
    EXPECT_EQ(hear(), (Lines{"yes 30 2", "closed"}));
    EXPECT_EQ(cash(), before);

    open()->StartCloverCashPopUp(7, 30); // nobody listens any more
    player->wait(0.4);
    player->pressBack();
    EXPECT_EQ(hear(), Lines{});
}

TEST_F(MaterialCashPopup, TurnsCashIntoFriendship)
{
    const auto [gold, cash, points, stock] = held();
    open()->StartSocialpointCashPopup(3);
    player->wait(0.4);
    tap("okBtn");
    player->waitUntil([before = points] { return UserDataManager::Instance()->GetSocialPoint() != before; });
    EXPECT_EQ(held(), (std::array{gold, cash - 1, points + 3, stock}));

    open()->StartSocialpointCashPopup(1'000'000);
    player->wait(0.4);
    tap("okBtn");
    EXPECT_TRUE(IsOpen(e_UiPanel_PopupLackGoldCash));
    player->wait(0.5);
    EXPECT_FALSE(isOpen());
    expectServerAgrees();
}

class SeasonShop : public MaterialCashPopup
{
protected:
    SeasonShop()
    {
        server.change(UserDataManager::Instance()->UserGuid(), [](Account& account) {
            account.cash = 500;
            account.materials[blossom] = 25;
        });
        enter();
    }
    // The price is asked at the second press where some of it is missing.
    void press(int item, int bought = 0)
    {
        auto& row = engine::world().create("Row").add<SeasonShopItem>();
        row.itemBuyCount = bought;
        open()->StartSeasonShopPopup(_SeasonShopDataList.find(item), row);
        player->wait(0.4);
        for (const char* button : {"gOKBtn", "gCashBtn", "gConfirmBtn"})
            if (engine::world().find(button))
                tap(button);
    }
    void buy(int item, int bought = 0)
    {
        press(item, bought);
        player->waitUntil([] { return DBSendManager::Instance()->server_call_count == 0; }, 10, "the answers");
        player->wait(0.5);
    }
    static int blossoms() { return MaterialInvenCountByIndex(blossom); }
};

TEST_F(SeasonShop, SellsForBlossoms)
{
    constexpr int gems = 3, arch = 2, archBuilding = 502; // for 20 and 80 blossoms
    buy(gems);
    EXPECT_FALSE(isOpen());
    EXPECT_EQ(cash(), 510);
    EXPECT_EQ(blossoms(), 5);
    EXPECT_EQ(asked("buyseasonshop"), 1);
    buy(gems);
    EXPECT_EQ(cash(), 510) << "diamonds for diamonds";
    player->pressBack();
    player->wait(0.5);

    buy(arch);
    const int price = 75 * materialAllData.find(blossom).cash;
    EXPECT_EQ(cash(), 510 - price);
    EXPECT_EQ(blossoms(), 0);
    EXPECT_EQ(BuildingInvenCountByUnitIndex(archBuilding), 1);
    expectServerAgrees();
    EXPECT_EQ(BuildingInvenCountByUnitIndex(archBuilding), 1);
}

TEST_F(SeasonShop, SellsNoMoreThanThereIs)
{
    buy(3, 3);
    EXPECT_FALSE(isOpen());
    EXPECT_EQ(cash(), 500);

    UserDataManager::Instance()->SetCash(0, true);
    buy(2);
    EXPECT_TRUE(IsOpen(e_UiPanel_PopupLackGoldCash));
    EXPECT_EQ(blossoms(), 25);
    EXPECT_EQ(asked("buyseasonshop"), 0);
}

using SeasonShopOnABadDay = OnABadDay<SeasonShop>;

// First the missing blossoms are bought, then the arch. Whatever happens between, nothing is paid for twice or in vain.
TEST_P(SeasonShopOnABadDay, LosesNothing)
{
    constexpr int arch = 2, price = 80, archBuilding = 502;
    const auto wealth = [] {
        const int each = materialAllData.find(blossom).cash;
        return cash() + each * (blossoms() + price * BuildingInvenCountByUnitIndex(archBuilding));
    };
    const int64_t before = wealth();
    spoil([this] { press(arch); });
    enter();
    EXPECT_EQ(wealth(), before);
}

INSTANTIATE_TEST_SUITE_P(Asking, SeasonShopOnABadDay, badDaysOf("buymtrl", "buyseasonshop"));

} // namespace
