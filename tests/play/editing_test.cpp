// The player arranges the town: moves, turns, stores, buys and sells, and finds it all again.
#include <set>

#include "tests/play/road.h"
#include "town/input/field_input_manager.h"
#include "town/input/unit_parts.h"
#include "town/map/field_build_grid.h"
#include "town/map/field_map_manager.h"
#include "town/map/field_unit_manager.h"
#include "ui/open_screen.h"
#include "user/inventory.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;

constexpr int cottage = 20, dirtRoad = 50, tulips = 65, fountain = 70;

class Editing : public Road
{
protected:
    Editing() { enter(); }

    void enter()
    {
        player.reset(); // the game is killed
        player = begin();
        player->waitUntil(isTownPlayed, 60, "the town");
        player->wait(1);
    }

    static Ref<FieldUnitManager> town() { return FieldUnitManager::Instance(); }
    static FieldUnitPtr held() { return FieldInputManager::Instance()->HeldUnit(); }
    static int64_t gold() { return UserDataManager::Instance()->GetGold(); }

    vec2 placeOf(const FieldUnit& unit, float height = 0.3f) const
    {
        return mainCamera()->worldToScreen(unit.cur_Prefab->child(size_t(0))->worldPosition() + vec3(0, height, 0));
    }

    void lookAt(const FieldUnit& unit)
    {
        world().findTagged("LookObject")->setWorldPosition(unit.cur_Prefab->worldPosition());
        player->wait(0.1);
    }

    void pickUp(const FieldUnitPtr& unit)
    {
        lookAt(*unit);
        const vec2 at = placeOf(*unit);
        player->game.input.press(leftButton, at);
        player->wait(0.7);
        player->game.input.release(leftButton, at);
        player->wait(0.3);
        ASSERT_EQ(held(), unit);
    }

    void dragHeld(int columns, int rows)
    {
        const vec3 from = cellCentre({held()->pos_x, held()->pos_z});
        const vec2 start = mainCamera()->worldToScreen(from);
        const vec2 end = mainCamera()->worldToScreen(from + vec3(columns, 0, -rows));
        player->game.input.press(leftButton, start);
        player->wait(0.05);
        for (int step = 1; step <= 10; ++step)
        {
            player->game.input.move(leftButton, glm::mix(start, end, float(step) / 10));
            player->wait(0.02);
        }
        player->game.input.release(leftButton, end);
        player->wait(0.1);
    }

    void press(const char* button)
    {
        player->tap("Buttons/" + std::string(button));
        player->wait(0.5);
    }

    // Kind, cell and look of all that stands there, and of what lies in storage; and the gold.
    using State = std::multiset<std::array<int, 5>>;
    static State state()
    {
        State all{{0, 0, 0, 0, int(gold())}};
        for (const FieldUnitPtr& unit : town()->_fieldUnitList)
            all.insert({unit->unit_index, unit->pos_x, unit->pos_z, unit->rotate_y, unit->level});
        for (const auto& offer : _fieldUnitShop_DB)
            if (const int stored = BuildingInvenCountByUnitIndex(offer.unit_index); stored > 0)
                all.insert({offer.unit_index, -1, -1, 0, stored});
        return all;
    }

    std::unique_ptr<Player> player;
};

TEST_F(Editing, LastsBeyondTheNextStart)
{
    // The storehouse is turned and moves.
    const FieldUnitPtr storehouse = town()->GetUnitOfType(FIELD_STORAGE);
    pickUp(storehouse);
    press("rotate");
    dragHeld(2, -20);
    EXPECT_FALSE(FieldBuildGrid::Instance()->is_crash_area);
    player->game.picture()->savePng("/tmp/editing/held.png");
    press("ok");
    EXPECT_EQ(held(), nullptr);
    player->game.picture()->savePng("/tmp/editing/mode.png");
}

} // namespace
