// The player dresses the town.
#include "buildings/castle/castle_skins.h"
#include "buildings/castle/ui_castle_upgrade.h"
#include "buildings/castle/ui_panel_castle_skin_cash_popup.h"
#include "buildings/shop/ui_building.h"
#include "buildings/town_skin_manager.h"
#include "buildings/town_skin_requests.h"
#include "engine/preferences.h"
#include "quests/levels/level_requests.h"
#include "shops/package_tables.h"
#include "tests/play/bad_day.h"
#include "town/editing/placing_requests.h"
#include "town/units/save_activity_requests.h"
#include "ui/open_screen.h"

namespace
{

using namespace quillhaven;

constexpr auto pay = "UIPanelCastleSkinCashPopup/body/okBtn";
constexpr int snow = 1;                  // looks
constexpr int winter = 61, flowers = 62; // and of the castle

class Skins : public InTown
{
protected:
    Skins() // of somebody who is old enough for all looks
        : InTown([](Account& account) { account.level = 8; })
    {
        server.welcomeDevelopers(true);
    }

    void giveCash(int amount)
    {
        Add_SaveActivity_List(e_RewardType::Cash, amount, 0);
        DBSend_Get_SaveActivity(e_SaveActivityType::NONE, {});
        player->wait(1);
        enter();
    }

    void openWardrobe()
    {
        OpenScreen<UICastleUpgrade>()->StartUICastleUpgrade(town()->GetUnitOfType(FIELD_CASTLE), false, -1);
        player->wait(1);
        tap("castleSkinBtn");
        player->wait(1);
    }

    static int wornByCastle()
    {
        const auto skin = town()->GetUnitOfType(FIELD_CASTLE)->CastleSkinData;
        return skin ? skin->index : 0;
    }

    void openLooks(const char* group)
    {
        player->tap("MenuOpen/Build");
        player->wait(0.7);
        tap("Visitors and looks");
        tap("skinToggle");
        tap(group);
    }

    // The wealth, its happiness, and what the cottages wear.
    using State = std::array<int64_t, 4>;
    static State state()
    {
        const auto user = UserDataManager::Instance();
        return {user->GetGold(), user->GetCash(), user->GetHappyPoint(),
                town()->FieldUnitByIndex(cottage)->cur_skin_index};
    }

    void waitForChange()
    {
        player->wait(1);
        setUtcNow(utcNow() + 3s); // by which the gauge goes
        player->waitUntil([] { return !TownSkinManager::Instance()->isChangeCastleSkin; });
        player->wait(3);
    }
};

// Where the server knows of it.
TEST_F(Skins, AreWorthTheirPriceToWhoeverWinsThemAgain)
{
    constexpr int price = 30;
    DBSend_BuyTownSkin(snow, 0, true);
    waitForChange();
    const int64_t before = state()[1];
    DBSend_BuyTownSkin(snow, 0, true);
    player->wait(1);
    EXPECT_EQ(state()[1], before + price);
    expectAgreement();
    TownSkinManager::Instance()->paysForSecond = false;
    DBSend_BuyTownSkin(snow, 0, true);
    player->wait(1);
    EXPECT_EQ(state()[1], before + price);
    expectAgreement();
}

TEST_F(Skins, CottagesWearWhatIsBoughtUntilItIsTakenOff)
{
    const State bare = state();
    openLooks("Snow");
    tap("Cottage in the snow");
    tap("Buttons/ok");
    waitForChange();
    const State dressed{bare[0], bare[1] - 30, bare[2] + 3, snow};
    EXPECT_EQ(state(), dressed);
    enter();
    EXPECT_EQ(state(), dressed);

    openLooks("Snow");
    tap("Take off");
    waitForChange();
    const State undressed{bare[0], bare[1] - 30, bare[2], 0};
    EXPECT_EQ(state(), undressed);
    enter();
    EXPECT_EQ(state(), undressed);
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

TEST_F(Skins, TheCastleWearsEachCopyOfALookForItsTime)
{
    giveCash(100);
    const int64_t cash = state()[1];
    openWardrobe();
    tap("To the shop");
    player->wait(1);
    EXPECT_TRUE(player->sees("7d"));
    show("castles");
    tap("Winter castle");
    player->wait(1);
    EXPECT_TRUE(player->sees("Storehouse") && player->sees("Inn")) << "they change with it";
    tap("buyBtn");
    tap(pay);
    player->wait(1);
    EXPECT_EQ(state()[1], cash - 80);
    tap("Put on");
    waitForChange();
    EXPECT_EQ(wornByCastle(), winter);
    EXPECT_FALSE(FindOpenScreen<UIBuilding>());
    openLooks("Winter castle");
    player->wait(1);
    tap("buyBtn"); // for later
    tap(pay);
    player->wait(1);
    EXPECT_EQ(state()[1], cash - 160);
    EXPECT_FALSE(player->sees("Put on")) << "its time would run beside the other's";
    enter();
    EXPECT_EQ(wornByCastle(), winter);
    EXPECT_TRUE(town()->GetUnitOfType(FIELD_STORAGE)->CastleSkinData);

    setUtcNow(utcNow() + 7 * 24h);
    enter();
    player->waitToSee("The castle's look has expired.", 30);
    TownSkinManager::Instance()->StartCheckCastleSkinEndTime(); // as the gifts of the day do
    player->wait(8);
    waitForChange();
    EXPECT_EQ(wornByCastle(), 0);
    openWardrobe();
    EXPECT_FALSE(player->sees("Your castle has no other looks yet."));
    EXPECT_EQ(TownSkinManager::Instance()->haveCastleSkinList.size(), 1u);
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

TEST_F(Skins, TheCastleTriesALookOnBeforeThePlayerPays)
{
    giveCash(1000);
    const int64_t cash = state()[1];
    const auto tryOn = [this] {
        tap("Festival of flowers");
        player->wait(1);
        tap("Try it on");
        EXPECT_EQ(wornByCastle(), flowers);
    };
    openLooks("skinToggle");
    tryOn();
    tap("cancelBtn"); // leads back to the shop
    EXPECT_EQ(wornByCastle(), 0);
    tap("closeBtn");
    tryOn();
    EXPECT_TRUE(world().find("Eff_SetOn"));
    tap("okBtn");
    tap(pay);
    player->wait(1);
    EXPECT_EQ(state()[1], cash - 250);
    EXPECT_EQ(wornByCastle(), flowers) << "the player is asked whether it shall keep it on";
    player->pressBack(); // it stays in the wardrobe
    player->wait(0.5);
    EXPECT_EQ(wornByCastle(), 0);
    EXPECT_TRUE(StateManager::Instance()->IsTownQuiet());

    // What is for ever is sold once.
    openLooks("Festival of flowers");
    player->wait(1);
    EXPECT_TRUE(player->sees("In the wardrobe"));
    EXPECT_FALSE(player->sees("Try it on"));
    closeAll();
    openWardrobe();
    tap("Castle of flowers");
    tap("m_completeButton");
    waitForChange();
    enter();
    EXPECT_EQ(wornByCastle(), flowers);
    EXPECT_EQ(state()[1], cash - 250);

    openWardrobe();
    tap("Take off");
    waitForChange();
    EXPECT_EQ(wornByCastle(), 0);
    enter();
    EXPECT_EQ(wornByCastle(), 0);
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

TEST_F(Skins, WhoCantPayIsToldSo)
{
    const auto package = gAllPackageDataList.change(winter);
    package->cost_value = 5000;
    const std::pair<PriceKind, const char*> cases[] = {
        {PriceKind::Gold, "gold"}, {PriceKind::Cash, "diamonds"}, {PriceKind::Mileage, "more style points"}};
    server.takeReceived();
    for (const auto& [kind, answer] : cases)
    {
        package->cost_type = int(kind);
        openLooks("Winter castle");
        player->wait(1);
        tap("buyBtn");
        tap(pay);
        EXPECT_TRUE(player->sees(answer)) << testing::PrintToString(player->texts());
        closeAll();
    }
    EXPECT_EQ(asked("castlesetbuy"), 0);
}

// However the server answers, whenever the game ends and whatever is pressed twice: what was paid was bought, once.
class SkinsOnABadDay : public OnABadDay<Skins>
{
protected:
    void buy()
    {
        const std::string& mode = day.mode;
        openLooks(mode == "buytownskin" ? "Snow" : "Winter castle");
        player->wait(1);
        if (mode == "buytownskin")
            tap("Cottage in the snow");
        else
            tap(mode == "castlebuy" ? "Try it on" : "buyBtn");
        if (mode == "castlebuy")
            tap("okBtn");
        player->tap(mode == "buytownskin" ? "Buttons/ok" : pay);
        if (const auto popup = FindOpenScreen<UIPanelCastleSkinCashPopup>())
            popup->OkBtnClick();
        FieldInputManager::Instance()->Close_EditUI_OK();
        player->wait(1);
    }
};

TEST_P(SkinsOnABadDay, PayForWhatTheyGet)
{
    const int64_t price = day.mode == "buytownskin" ? 30 : 80;
    server.takeReceived();
    spoil([this] { buy(); });
    EXPECT_EQ(asked(day.mode), day.fault && day.fault->isRequestLost ? 0 : 1);
    enter();
    const auto skins = TownSkinManager::Instance();
    const auto bought = int64_t(skins->userTownSkinHash.size() + skins->haveCastleSkinList.size());
    EXPECT_EQ(state()[1] + bought * price, 100);
    EXPECT_LE(bought, 1);
    if (day.ending == BadDay::Late)
        EXPECT_EQ(bought, 1);
}

INSTANTIATE_TEST_SUITE_P(Asking, SkinsOnABadDay, badDaysOf("buytownskin", "castlebuy", "castlesetbuy"));

} // namespace
