/*
 * Sends a unit of kind 47 on its trip and follows it out and back in a running town. The fixture
 * puts the unit into the account through InTown's constructor. A test starts the trip by setting
 * pro_state, lets the player wait while the game runs, and reads place and visibility from the
 * unit's objects.
 */
#include "tests/play/in_town.h"
#include "town/views/field_unit_object.h"
#include "town/views/unit_model_script.h"
#include "town/views/unit_parts.h"
#include "ui/ui_main.h"

namespace
{

using namespace quillhaven;

class BoardTrips : public InTown
{
protected:
    static constexpr int board = 47, x = 23, z = 42;

    BoardTrips()
        : InTown([](Account& account) { account.town.units[900] = {.guid = 900, .kind = board, .x = x, .z = z}; })
    {
        unit = FieldUnitManager::Instance()->FieldUnitByIndex(board);
    }

    // Counted from home, so the point {18, 5, 0} of the way is (41, 5, -42) in the world.
    vec3 place() const { return unit->cur_Prefab->worldPosition() - home; }
    bool isSeen() const { return PartOf<unit_model_script>(unit)->object().active(); }

    FieldUnitPtr unit;
    const vec3 home{x, 0, -z};
};

TEST_F(BoardTrips, LeadAroundTheTownAndHome)
{
    auto& notice = *UiManager::Instance()->GetUiMainScript()->noticeIcon;
    // Put off first, so that seeing it at the end shows that the return switched it on.
    notice.setActive(false);
    unit->pro_state = MOVE_STATE_START;
    const vec3 way[] = {{18, 5, 0}, {18, 5, -20}, {-6, 21, -20}, {-6, 21, -23}};
    for (const vec3 point : way)
    {
        player->waitUntil([&] { return glm::distance(place(), point) < 0.5f; }, 20, "a point of its way");
        EXPECT_TRUE(isSeen());
    }
    player->wait(1);
    EXPECT_FALSE(isSeen()) << "it delivers the goods";
    player->waitUntil([&] { return unit->pro_state == MOVE_STATE_BACK; }, 20, "the way back");
    EXPECT_TRUE(isSeen());
    player->waitUntil([&] { return unit->pro_state == PRODUCT_STATE_NONE; }, 20, "its return");
    EXPECT_EQ(place(), vec3(0));
    EXPECT_TRUE(notice.activeSelf());
}

TEST_F(BoardTrips, GoOnAfterTheTownWasHidden)
{
    unit->pro_state = MOVE_STATE_START;
    // The first leg runs from 0 to 18, so at 10 the model is hidden in mid-flight.
    player->waitUntil([&] { return place().x > 10; }, 20, "the flight");
    unit->cur_Prefab->setActive(false);
    player->wait(1);
    unit->cur_Prefab->setActive(true);
    player->waitUntil([&] { return unit->pro_state == PRODUCT_STATE_NONE; }, 40, "its return");
    EXPECT_EQ(place(), vec3(0));
}

} // namespace
