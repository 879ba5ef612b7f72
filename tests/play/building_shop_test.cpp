// The player goes shopping: finds buildings, places them in the town, and sells what they no longer need.
#include "buildings/ui_building.h"
#include "engine/text.h"
#include "production/inventory.h"
#include "tests/play/road.h"
#include "town/input/field_input_manager.h"
#include "town/map/field_build_grid.h"
#include "town/map/field_unit_manager.h"
#include "ui/open_screen.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;

// Shops in a running town by touch alone: a tap picks a building, which then hangs in the player's
// hand, and placeHeld() drags it to free ground and confirms it.
class BuildingShop : public Road
{
protected:
    BuildingShop() : player(begin())
    {
        player->waitUntil(isTownPlayed, 60, "the town");
        player->wait(1);
    }

    static Ref<FieldUnitManager> town() { return FieldUnitManager::Instance(); }
    static FieldUnitPtr held() { return FieldInputManager::Instance()->HeldUnit(); }
    static int64_t gold() { return UserDataManager::Instance()->GetGold(); }
    static Ref<UIBuilding> shop() { return FindOpenScreen<UIBuilding>(e_UiPanel_Building); }

    void tap(const std::string& target)
    {
        player->tap(target);
        player->wait(0.5);
    }

    // Moves the tagged object that the view follows, so a caller has to wait before it turns cells
    // into pixels.
    static void lookAt(Cell cell) { world().findTagged("LookObject")->setWorldPosition(cellCentre(cell)); }

    // The nearest free ground, and there it stands.
    void placeHeld()
    {
        const FieldUnitData_DB& kind = held()->_unit_DB();
        const auto isFree = [&](Cell cell) {
            return FieldBuildGrid::Instance()->Is_BuidableArea(cellCorner(cell), kind.build_size_x, kind.build_size_z,
                                                               held()->rotate_y, kind.ground);
        };
        const Cell from{held()->pos_x, held()->pos_z};
        Cell to = from;
        // Stays where the building already hangs if that is free. Otherwise it takes the first
        // free cell of a scan through columns 0 to 29, from row 49 down to row 20: distance 31 is
        // column 1, row 48.
        for (int distance = 0; !isFree(to) && distance < 900; ++distance)
            to = {distance % 30, 49 - distance / 30};
        // The middle between both cells, so that the drag can start and end within the window.
        lookAt({(from.column + to.column) / 2, (from.row + to.row) / 2});
        player->wait(0.3);
        const auto pixel = [](Cell cell) { return mainCamera()->worldToScreen(cellCentre(cell)); };
        auto& input = player->game.input;
        input.press(leftButton, pixel(from));
        player->wait(0.05);
        // Small moves with a wait after each let the game follow the drag. The release below then
        // gives the exact goal.
        for (float way = 0; way <= 1; way += 0.1f)
        {
            input.move(leftButton, glm::mix(pixel(from), pixel(to), way));
            player->wait(0.02);
        }
        input.release(leftButton, pixel(to));
        player->wait(0.1);
        // Catches a scan that found nothing. An assertion leaves this method alone, so the test
        // that called it goes on.
        ASSERT_FALSE(FieldBuildGrid::Instance()->is_crash_area);
        tap("Buttons/ok");
    }

    std::unique_ptr<Player> player;
};

int count(int kind)
{
    return FieldUnitManager::Instance()->PlacedUnitCountByIndex(kind);
}

TEST_F(BuildingShop, SellsFlowersRoadsAndHouses)
{
    constexpr int tulips = 65, dirtRoad = 50, cottage = 20;
    const int64_t wealth = gold();
    const int flowers = count(tulips), roads = count(dirtRoad), houses = count(cottage);
    lookAt({22, 45});

    tap("MenuOpen/Build");
    tap("Decorations");
    tap("Tulips");
    ASSERT_TRUE(held());
    // The shop is locked while a building is in hand, and unlocked again when cancel brings it
    // back.
    EXPECT_TRUE(shop()->closeLockState);
    placeHeld();
    EXPECT_EQ(count(tulips), flowers + 1);
    EXPECT_EQ(gold(), wealth - 10);

    // It comes back as it was left, with what has changed.
    tap("Buttons/cancel");
    EXPECT_FALSE(shop()->closeLockState);
    // With four bunches before, the row now reads 5/100.
    EXPECT_TRUE(player->sees(formatText("{0}/100", flowers + 1)));
    tap("Roads");
    tap("Dirt road");
    placeHeld();
    // After the first piece another one is in hand already, so nothing is picked in between.
    placeHeld();
    tap("Buttons/cancel");
    EXPECT_EQ(count(dirtRoad), roads + 2);
    player->pressBack();

    tap("Houses");
    tap("Cottage");
    placeHeld();
    EXPECT_EQ(count(cottage), houses + 1);
    // Ten for the tulips, two for each piece of road and 50 for the cottage: 64 less than at the
    // start.
    EXPECT_EQ(gold(), wealth - 10 - 2 * 2 - 50);
    player->waitUntil([] { return !shop(); });
    EXPECT_TRUE(StateManager::Instance()->IsTownQuiet());
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

} // namespace
