// The continent, against the local server: from the pier over the first island, and on to the next one.
// PICTURES=/tmp ./test Continent keeps pictures there.
#include "adventures/continent/continent_requests.h"
#include "adventures/continent/ctnt_adv_mtrl_balloon.h"
#include "adventures/continent/ui_panel_adventure_map.h"
#include "adventures/continent/ui_panel_continent_adventure.h"
#include "production/storehouse/inventory.h"
#include "production/storehouse/material_stock.h"
#include "tests/play/bad_day.h"

namespace
{

using namespace quillhaven;

constexpr int pier = 612, signFlour = 201;

class OnTheContinent : public InTown
{
protected:
    OnTheContinent()
    {
        changeAccount([](Account& account) {
            account.level = 11;
            account.materials[wood] = 2;
            account.materials[32] = 2;
            account.materials[signFlour] = 3;
            account.materials[202] = 1;
            account.town.units[9000] = {.guid = 9000, .kind = pier, .x = 13, .z = 45};
        });
        enter();
        openMap();
    }

    void openMap()
    {
        FieldInputManager::Instance()->OpenUnit(town()->FieldUnitByIndex(pier));
        player->waitToSee("The green coast", 10);
        player->wait(1);
    }

    void startStage()
    {
        tap("stageStartBtn");
        player->waitUntil([] { return IsOpen(e_UiPanel_ContinentAdventure); }, 10, "the stage");
        player->wait(1.5);
    }

    static Ref<ContinentAdventure> stage()
    {
        return FindOpenPanel(e_UiPanel_ContinentAdventure)->getBelow<ContinentAdventure>().at(0);
    }
    static vec2 tile(int x, int y) { return pixelOf(stage()->TileAt({x - 1, y - 1})->object()); }

    void touchTile(int x, int y)
    {
        sweep(*player, {tile(x, y)});
        player->wait(0.5);
    }

    void dragMaterial(int x, int y)
    {
        const vec2 from = pixelOf(stage()->object().getBelow<CtntMtrlDrag>().at(0)->object());
        sweep(*player, {from, (from + tile(x, y)) / 2.f, tile(x, y), tile(x, y)});
        player->wait(0.5);
    }

    void clear(int x, int y)
    {
        touchTile(x, y);
        dragMaterial(x, y);
        player->waitUntil([] { return !stage()->dragActionState || IsOpen(e_UiPanel_DGReward); }, 15, "the clearing");
        player->wait(2);
        for (int taps = 0; IsOpen(e_UiPanel_DGReward) && taps < 5; ++taps)
        {
            FindOpenPanel(e_UiPanel_DGReward)->get<HVUIPanelInterface>()->ExitBtnClick();
            player->wait(1);
        }
        player->waitUntil([] { return !stage()->dragActionState; }, 15, "the end of the clearing");
        player->wait(1);
    }
};

TEST_F(OnTheContinent, AnIslandOpensTileByTile)
{
    show("map");
    startStage();
    show("stage");
    touchTile(3, 1);
    show("balloon");
    dragMaterial(3, 1);
    EXPECT_EQ(MaterialInvenCountByIndex(wood), 0);
    player->wait(6);
    show("reward");
}

TEST_F(OnTheContinent, AClearedStageLeadsToTheNextOne)
{
    const int64_t before = gold();
    startStage();
    clear(3, 1);
    EXPECT_TRUE(stage()->TileAt({3, 0})->IsOpen()); // the clouds have lifted
    clear(4, 2);
    clear(5, 4);
    EXPECT_TRUE(player->sees("You have found the path inland!"));
    player->wait(1);
    show("cleared");
    player->pressBack(); // the reward comes along, whichever way they leave
    player->waitToSee("The green coast", 10);
    player->wait(2);
    show("waiting");
    EXPECT_EQ(gold(), before + 50 + 500);
    EXPECT_TRUE(IsStageAwaited());
    expectAgreement();

    setUtcNow(utcNow() + std::chrono::minutes(5));
    player->waitUntil([] { return ctntTotalData.stageIndex == 2; }, 10, "the next stage");
    enter();
    openMap();
    EXPECT_EQ(ctntTotalData.stageIndex, 2);
    EXPECT_EQ(gold(), before + 50 + 500);
}

TEST_F(OnTheContinent, TheBeachShopSellsWhatIsMissing)
{
    DeleteMaterialInven(wood, 2);
    startStage();
    touchTile(3, 1);
    dragMaterial(3, 1);
    player->waitToSee("The beach shop", 5);
    player->wait(0.5);
    show("shop");
    tap("Wood 2");
    show("pack");
    tap("okBtn");
    player->wait(2);
    EXPECT_EQ(MaterialInvenCountByIndex(wood), 2);
    EXPECT_EQ(UserDataManager::Instance()->GetCash(), 99);
    dragMaterial(3, 1); // the balloon is there again
    EXPECT_EQ(MaterialInvenCountByIndex(wood), 0);
}

} // namespace
