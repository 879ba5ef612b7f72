// Goods in the storehouse and at the workbench, against the local server: sold, crafted, taken apart, and never paid
// for nothing or lost.
#include "net/db_send_manager.h"
#include "production/storehouse/inventory.h"
#include "production/storehouse/material_stock.h"
#include "production/storehouse/ui_ware.h"
#include "production/workshops/ui_cook_book_popup.h"
#include "production/workshops/ui_panel_crafting.h"
#include "quests/levels/level_requests.h"
#include "tests/play/in_town.h"
#include "town/units/field_unit_manager.h"
#include "town/units/save_activity_requests.h"
#include "ui/open_screen.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;

constexpr int nail = 800;

class Storehouse : public InTown
{
protected:
    Storehouse() { server.welcomeDevelopers(true); } // who have whatever it takes

    void openWorkbench()
    {
        UiManager::Instance()->GetUiMainScript()->UIPanelCraft();
        player->wait(1);
    }

    void openStorehouse()
    {
        const auto building = FieldUnitManager::Instance()->GetUnitOfType(FIELD_STORAGE);
        world().findTagged("LookObject")->setWorldPosition(building->cur_Prefab->worldPosition());
        player->wait(0.2);
        const vec2 place = mainCamera()->worldToScreen(building->cur_Prefab->child(size_t(0))->worldPosition() +
                                                       vec3(0, 2, 0)); // its roof
        player->game.input.press(leftButton, place);
        player->wait(0.05);
        player->game.input.release(leftButton, place);
        player->wait(1);
    }

    void gain(int material, int count)
    {
        AddInvenItem({.reward_kind = e_RewardType::Mater, .reward_value = material, .reward_amount = count},
                     {.IsUpdateServer = true});
    }

    void tapGood(int material)
    {
        for (const auto& cell : FindOpenScreen<UIWare>()->object().getBelow<WareItem>())
            if (cell->wareMtrlInven.material_Inven_Index == material)
                cell->object().name = "Good";
        player->tap("Good");
    }

    // Half of it
    void sellWheat()
    {
        openStorehouse();
        tapGood(wheat);
        player->tap("Good"); // a hasty finger doesn't close the card again
        player->tap("sellBtn");
        player->wait(0.5);
    }

    void craftHammer()
    {
        openWorkbench();
        player->tap("makeBtn");
        player->wait(0.5);
    }

    void takeHammerApart()
    {
        openWorkbench();
        player->tap("gDecompositionBtn");
        player->tap("makeBtn");
        player->wait(0.5);
    }

    // All that the player owns: gold, wheat, nails, hammers.
    using Goods = std::array<int64_t, 4>;
    static Goods owned()
    {
        return {UserDataManager::Instance()->GetGold(), MaterialInvenCountByIndex(wheat),
                MaterialInvenCountByIndex(nail), MaterialInvenCountByIndex(hammer)};
    }
};

TEST_F(Storehouse, SellsAndTheWorkbenchTurnsToolsIntoOthers)
{
    const auto [gold, grain, nails, hammers] = owned();
    ASSERT_EQ(std::tuple(grain, nails, hammers), std::tuple(12, 2, 0));

    sellWheat();
    EXPECT_EQ(owned(), (Goods{gold + 6, 6, 2, 0}));
    player->tap("exitBtn");
    player->wait(0.5);

    craftHammer();
    player->waitToSee("Tap to put it into the storehouse");
    EXPECT_EQ(owned(), (Goods{gold + 6 - 30, 6, 0, 1}));
    player->tap("blockObj");
    player->wait(1);

    takeHammerApart();
    player->waitToSee("Tap to put it into the storehouse");
    const Goods last{gold + 6 - 30 - 10, 6, 2, 0};
    EXPECT_EQ(owned(), last);
    EXPECT_EQ(takeReports(), std::vector<std::string>{});

    enter();
    EXPECT_EQ(owned(), last);
}

// Whatever the server says and whenever the game ends, both sides agree on what is left.
TEST_F(Storehouse, LosesAndDoublesNothing)
{
    constexpr int earnGold = 104; // from sales
    const struct
    {
        const char* mode;
        std::function<void()> act;
        Goods change;
    } acts[] = {
        {"mtrlsell", [this] { sellWheat(); }, {6, -6, 0, 0}},
        {"craft", [this] { craftHammer(); }, {-30, 0, -2, 1}},
        {"decompose", [this] { takeHammerApart(); }, {-10, 0, 2, -1}},
    };
    const std::pair<const char*, Fault> faults[] = {
        {"refused", returnCode(403)}, {"garbage", garbage}, {"unanswered", silence}};
    for (const auto& [mode, act, change] : acts)
        for (const auto& [name, fault] : faults)
        {
            SCOPED_TRACE(std::string(mode) + ' ' + name);
            forget();
            enter();
            takeOn(earnGold);
            if (change[3] < 0)
                gain(hammer, 1);
            player->wait(0.5);
            const Goods before = owned();
            server.faults.play(fault, mode);
            act();
            EXPECT_EQ(owned(), before);
            player->waitToSee("OK", 30);
            server.faults.end();
            enter();

            // The answer was lost, not the work.
            Goods done = before;
            for (size_t i = 0; i < done.size(); ++i)
                done[i] += change[i];
            EXPECT_EQ(owned(), done);
            EXPECT_EQ(doneFor(earnGold), std::max<int64_t>(change[0], 0));
        }
}

TEST_F(Storehouse, GivesOutNothingThatThePlayerLacks)
{
    expectRefused("decompose");
    const Goods before = owned();
    InsertMaterialInven(hammer, 1, false); // the server knows better
    takeHammerApart();
    player->waitToSee("[403]");
    enter();
    EXPECT_EQ(owned(), before);
}

// Each good that fills the storehouse comes first there while there is most of it.
TEST_F(Storehouse, TakesAndSellsEveryGood)
{
    constexpr int many = 1000;
    openStorehouse();
    const auto screen = FindOpenScreen<UIWare>();
    for (const s_Material& good : materialAllData)
    {
        SCOPED_TRACE(good.name);
        const bool fillsStorehouse = good.market != 0 && good.category != s_Material::ofAnimals;
        const int fill = MaterialInvenFullCount();
        const int64_t gold = UserDataManager::Instance()->GetGold();
        gain(good.material_index, many);
        EXPECT_EQ(MaterialInvenFullCount() - fill, fillsStorehouse ? many : 0);
        if (!fillsStorehouse)
            continue;
        const int sold = (MaterialInvenCountByIndex(good.material_index) + 1) / 2;
        screen->StartWareUI();
        player->wait(0.4);
        tapGood(good.material_index);
        player->tap("sellBtn");
        player->wait(0.2);
        EXPECT_EQ(UserDataManager::Instance()->GetGold() - gold, sold * good.min_cost);
    }
    player->waitUntil([] { return DBSendManager::Instance()->server_call_count == 0; }, 10,
                      "the server to know it all");
    auto held = GameDataManager::Instance()->materialAllInvenData;
    const int64_t gold = UserDataManager::Instance()->GetGold();
    enter();
    std::ranges::sort(held, {}, &s_MaterialInven::material_Inven_Index);
    EXPECT_EQ(GameDataManager::Instance()->materialAllInvenData, held);
    EXPECT_EQ(UserDataManager::Instance()->GetGold(), gold);
}

// A kitchen's next recipe is its next level; the storehouse has levels, too.
TEST_F(Storehouse, PaysOnceForARecipe)
{
    constexpr int wood = 31, gold = 200;
    const auto level = [] { return FieldUnitManager::Instance()->GetUnitOfType(FIELD_STORAGE)->level; };
    DBSend_Get_UserTestLevelUp(5);
    UserDataManager::Instance()->UserLevel() = 5;
    gain(wood, 5);
    player->wait(0.5);
    const int64_t before = UserDataManager::Instance()->GetGold();
    const auto popup = OpenScreen<UICookBookPopup>();
    popup->UICookBookPopupStart(FieldUnitManager::Instance()->GetUnitOfType(FIELD_STORAGE),
                                OpenScreen<UIPanelThirdProductionScript>());
    for (int presses = 0; presses < 3; ++presses)
        popup->UpgradeBtnClick();
    player->wait(2);
    EXPECT_EQ(level(), 2);
    EXPECT_EQ(MaterialInvenCountByIndex(wood), 1);
    EXPECT_EQ(UserDataManager::Instance()->GetGold(), before - gold);
    enter();
    EXPECT_EQ(level(), 2);
    EXPECT_EQ(MaterialInvenCountByIndex(wood), 1);
    EXPECT_EQ(UserDataManager::Instance()->GetGold(), before - gold);
}

} // namespace
