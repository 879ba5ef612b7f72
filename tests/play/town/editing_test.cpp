// The player arranges the town: moves, turns, stores, buys and sells, and finds it all again.
#include <set>

#include "engine/field/footprint.h"
#include "net/db_send_manager.h"
#include "production/storehouse/inventory.h"
#include "tests/play/in_town.h"
#include "town/editing/field_build_grid.h"
#include "town/ground/field_map_manager.h"
#include "town/views/unit_parts.h"
#include "ui/open_screen.h"

namespace
{

using namespace quillhaven;

// Arranges the town with the buttons and drags that a player has, and checks what is left of it. A
// test picks up or buys something, moves it, and ends with ok, cancel, storage or delete. state()
// sums up town, storage and gold in one value, to be compared before and after, often across
// enter(), which starts the game again. Faults played on "place" delay or spoil what the server
// says to an edit, and last until server.faults.end().
constexpr int tulips = 65, roses = 67;

class Editing : public InTown
{
protected:
    void press(const char* button) { tap("Buttons/" + std::string(button)); }

    // Kind, cell and look of all that stands there, and of what lies in storage; and the gold.
    using State = std::multiset<std::array<int, 5>>;
    // Leaves out the guids, so a thing that comes back under another one still counts as the same.
    // Stored things have no cell and carry their number where the level would be: two stored
    // fountains give {fountain, -1, -1, 0, 2}. The gold goes in as a row of kind 0.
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
};

// The first that stands there.
FieldUnitPtr firstOf(int kind)
{
    return FieldUnitManager::Instance()->FieldUnitByIndex(kind);
}

// Reads the flag of the first Footprint below the unit's prefab, so the unit must be drawn and
// have one.
bool isDrawnAboveTown(const FieldUnit& unit)
{
    return unit.cur_Prefab->getBelow<Footprint>().front()->held;
}

// Tries seven cells in turn, so that a test which has removed one piece gets another at the next
// call. Null when none of them has a road left.
FieldUnitPtr openRoad() // of the square before the castle: nothing hides it
{
    const auto& roads = FieldUnitManager::Instance()->_fieldRoadList;
    for (const Cell cell : {Cell{10, 39}, {9, 39}, {8, 39}, {7, 39}, {6, 39}, {10, 40}, {6, 40}})
        if (const FieldUnitPtr road = roads.find(cellKey(cell.column, cell.row)))
            return road;
    return nullptr;
}

TEST_F(Editing, LastsBeyondTheNextStart)
{
    const auto squares = FieldBuildGrid::Instance();

    const FieldUnitPtr storehouse = town()->GetUnitOfType(FIELD_STORAGE);
    const Cell before{storehouse->pos_x, storehouse->pos_z};
    pickUp(storehouse);
    press("rotate");
    dragHeld({held()->pos_x + 0, held()->pos_z + 6});
    EXPECT_FALSE(squares->is_crash_area);
    press("ok");
    EXPECT_EQ(held(), nullptr);
    EXPECT_EQ((Cell{storehouse->pos_x, storehouse->pos_z}), (Cell{before.column, before.row + 6}));
    EXPECT_EQ(storehouse->rotate_y, 270);
    // The old corner must be free again, or the storehouse would have been copied rather than
    // moved.
    EXPECT_EQ(FieldMapManager::Instance()->UnitAt(before.column, before.row), nullptr);

    // Into storage, and from there back into the town for nothing.
    const int64_t wealth = gold();
    const int happiness = int(UserDataManager::Instance()->GetHappyPoint());
    pickUp(firstOf(fountain));
    press("storage");
    EXPECT_EQ(firstOf(fountain), nullptr);
    EXPECT_EQ(BuildingInvenCountByUnitIndex(fountain), 1);
    // Storing costs happiness; the value noted above must be back once the fountain stands again.
    EXPECT_LT(UserDataManager::Instance()->GetHappyPoint(), happiness);
    // The same call as for buying: with a fountain in storage, that one is set down and the gold
    // stays as it was.
    town()->CreateFieldUnit_Buy(fountain, cellCorner({8, 41}));
    player->wait(0.5);
    press("ok");
    EXPECT_TRUE(firstOf(fountain));
    EXPECT_EQ(BuildingInvenCount(), 0);
    EXPECT_EQ(gold(), wealth);
    EXPECT_EQ(UserDataManager::Instance()->GetHappyPoint(), happiness);
    EXPECT_EQ(held(), nullptr); // at this level there are no others to buy

    // A group comes back whole, and looks as it did.
    const State whole = state();
    pickUp(openRoad());
    for (int ring = 0; ring < 3; ++ring)
        press("add");
    EXPECT_GT(town()->_replace_SelectList.size(), 3u);
    dragHeld({held()->pos_x + 1, held()->pos_z + 3});
    // Cells follow the drag before OK is pressed, so the state differs already; cancel has to
    // bring every piece back.
    EXPECT_NE(state(), whole);
    press("cancel");
    EXPECT_EQ(state(), whole);

    // Along a road, the next piece is held as soon as one is gone, and none is lost.
    const size_t roads = town()->_fieldRoadList.size();
    const FieldUnitPtr removed = openRoad();
    pickUp(removed);
    press("delete");
    ASSERT_TRUE(held());
    EXPECT_NE(held(), removed);
    press("delete");
    press("cancel");
    // Two pieces were deleted, and the third, held by then, was let go by cancel. So the town has
    // two fewer and the storage two more.
    EXPECT_EQ(town()->_fieldRoadList.size(), roads - 2);
    EXPECT_EQ(BuildingInvenCountByUnitIndex(removed->unit_index), 2);

    // Over a house there is no OK; on grass it costs its price, and the next one is offered.
    const int tulipsBefore = town()->GetProductUnitListByIndex(tulips).size();
    const FieldUnitPtr house = firstOf(cottage);
    town()->CreateFieldUnit_Buy(tulips, cellCorner({house->pos_x, house->pos_z}));
    player->wait(0.5);
    EXPECT_TRUE(squares->is_crash_area);
    // Pressed although there is no room: nothing may be paid.
    press("ok");
    EXPECT_EQ(gold(), wealth);
    press("cancel");
    town()->CreateFieldUnit_Buy(tulips, cellCorner({20, 45}));
    player->wait(0.5);
    press("ok");
    EXPECT_EQ(gold(), wealth - 10);
    // The end of the list is taken for the flower just laid. It must have sunk back among the
    // others, while the one offered next floats above them.
    EXPECT_FALSE(isDrawnAboveTown(**std::prev(town()->_fieldUnitList.end())));
    ASSERT_TRUE(held());
    EXPECT_TRUE(isDrawnAboveTown(*held()));
    // Offered one row further on, from 45 to 46, as no earlier piece gives a direction yet.
    EXPECT_EQ(std::pair(held()->pos_x, held()->pos_z), std::pair(20, 46));
    press("cancel");
    EXPECT_EQ(town()->GetProductUnitListByIndex(tulips).size(), size_t(tulipsBefore) + 1);
    EXPECT_FALSE(StateManager::Instance()->activeFieldEditState);

    const State last = state();
    enter();
    EXPECT_EQ(state(), last);
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

// The next one lies ready at once, but is bought only when the server knows the last one.
TEST_F(Editing, LaysOneAfterTheOther)
{
    constexpr int dirtRoad = 50, field = 39;
    const auto count = [](int kind) { return town()->PlacedUnitCountByIndex(kind); };
    // Roads and tulips offer the next piece after each OK; a field is laid once and leaves the
    // hand empty.
    for (const auto& [kind, isLaidInRows] : {std::pair(dirtRoad, true), {tulips, true}, {field, false}})
    {
        SCOPED_TRACE(kind);
        forget();
        enter();
        const int before = count(kind);
        Cell meadow{0, 49}; // with room for some fields
        // Goes right from column 0 to 30, then starts again one row up: after {30, 49} comes {0,
        // 48}. It stops only at a free place, so the town must have one.
        while (!FieldBuildGrid::Instance()->Is_BuidableArea(cellCorner(meadow), 2, 6, 0, 1))
            meadow = meadow.column < 30 ? Cell{meadow.column + 1, meadow.row} : Cell{0, meadow.row - 1};
        town()->CreateFieldUnit_Buy(kind, cellCorner(meadow));
        player->wait(0.5);
        // Looked up once, so that the raw clicks below can follow each other within 0.15 seconds
        // while the server is still silent.
        const vec2 ok = pixelOf(*world().find("FieldEditUI")->child("Bottom/bottomBar/Buttons/ok"));
        server.faults.play(silence, "place");
        for (int i = 0; i < 2; ++i)
        {
            player->game.input.press(leftButton, ok);
            player->wait(0.05);
            player->game.input.release(leftButton, ok);
            player->wait(0.1);
        }
        server.faults.end();
        player->wait(1);
        // Two clicks, but one thing: the second came before the server had answered the first and
        // must not buy.
        EXPECT_EQ(count(kind), before + 1);
        ASSERT_EQ(bool(held()), isLaidInRows);
        if (held())
        {
            // With the answer in, the piece that lay ready can be bought as usual.
            press("ok");
            EXPECT_EQ(count(kind), before + 2);
            press("cancel");
        }
        const State last = state();
        enter();
        EXPECT_EQ(state(), last);
    }
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

// However long the server takes to hear of it.
TEST_F(Editing, LaysAgainWhatWasJustTakenAway)
{
    const State before = state();
    const FieldUnitPtr road = openRoad();
    const Cell place{road->pos_x, road->pos_z};
    pickUp(road);
    // The silence begins before the delete, so the road is laid again while the server hasn't yet
    // answered that it is gone.
    server.faults.play(silence, "place");
    press("delete");
    press("cancel"); // the next piece stays
    town()->CreateFieldUnit_Buy(road->unit_index, cellCorner(place));
    player->wait(0.5);
    press("ok");
    server.faults.end();
    player->wait(1);
    // Stronger than finding a road there: gold, turn and storage must match too, so the new piece
    // has to be the one just put away.
    EXPECT_EQ(state(), before);
    enter();
    EXPECT_EQ(state(), before);
}

// Towards the player at first, then the way that the last two went.
TEST_F(Editing, GoesOnAsThePlayerLaysARow)
{
    const auto place = [] { return Cell{held()->pos_x, held()->pos_z}; };
    town()->CreateFieldUnit_Buy(tulips, cellCorner({13, 45}));
    player->wait(0.5);
    press("ok");
    EXPECT_EQ(place(), (Cell{13, 46}));
    // Lays the second flower beside the first. From 13 to 14 is one column to the right, so the
    // next are offered at 15 and 16 in the same row.
    dragHeld({14, 45});
    press("ok");
    EXPECT_EQ(place(), (Cell{15, 45}));
    press("ok");
    EXPECT_EQ(place(), (Cell{16, 45})) << "whatever stands there";
    press("cancel");
}

// As many as each thing needs, side by side. The other layout can be had without putting it down first.
TEST_F(Editing, HasItsButtonsInARow)
{
    const auto hud = world().find("FieldEditUI");
    const auto places = [&] {
        std::vector<int> shown;
        // Reads the places of the visible buttons from the scene and sorts them, as the order of
        // the children needn't be that on the screen.
        for (const auto& button : hud->child("Bottom/bottomBar/Buttons")->children())
            if (button->active())
                shown.push_back(int(std::lround(button->position().x)));
        std::ranges::sort(shown);
        return shown;
    };
    const auto bar = [&] { return hud->child("Bottom/bottomBar/editBg")->get<Sprite>()->width; };
    // Buttons lie 160 apart around the middle: three begin at -160, four at -240, five at -320.
    // The bar is 668 wide for three and 834 for four or five.
    const struct
    {
        const char* name;
        FieldUnitPtr unit;
        std::vector<int> buttons;
        int width;
    } cases[] = {{"storehouse", town()->GetUnitOfType(FIELD_STORAGE), {-160, 0, 160}, 668},
                 {"flower", firstOf(roses), {-240, -80, 80, 240}, 834},
                 {"road", openRoad(), {-320, -160, 0, 160, 320}, 834}};
    for (const auto& [name, unit, buttons, width] : cases)
    {
        SCOPED_TRACE(name);
        pickUp(unit);
        show(std::string("edit-") + name);
        EXPECT_EQ(places(), buttons);
        EXPECT_EQ(bar(), width);
        EXPECT_FALSE(player->sees("Done")) << "it would undo the move";
        press("cancel");
    }
    const FieldUnitPtr storehouse = town()->GetUnitOfType(FIELD_STORAGE);
    const Cell before{storehouse->pos_x, storehouse->pos_z};
    pickUp(storehouse);
    dragHeld({before.column, before.row + 6});
    // Changing the layout drops the move that wasn't confirmed: the storehouse is back at its old
    // cell, though editing goes on.
    tap("road_mode");
    show("edit-roads");
    EXPECT_FALSE(held());
    EXPECT_EQ((Cell{storehouse->pos_x, storehouse->pos_z}), before);
    EXPECT_TRUE(StateManager::Instance()->activeFieldEditState);
    tap("exit");
}

// What is held over a house doesn't hide it.
TEST_F(Editing, ShowsWhyThereIsNoRoom)
{
    const FieldUnitPtr house = firstOf(cottage);
    lookAt({house->pos_x, house->pos_z});
    town()->CreateFieldUnit_Buy(fountain, cellCorner({house->pos_x, house->pos_z}));
    player->wait(1);
    ASSERT_TRUE(FieldBuildGrid::Instance()->is_crash_area);
    show("blocked");
    const vec2 middle = mainCamera()->worldToScreen(held()->cur_Prefab->child(size_t(0))->worldPosition());
    const auto picture = [&] { return player->game.picture(); };
    // Two pictures, with the house and without it. If the held fountain covered the house, both
    // would look alike around the middle.
    const auto with = picture();
    house->cur_Prefab->child(size_t(0))->setActive(false);
    const auto without = picture();
    float difference = 0;
    // Compares 12 by 9 points, five pixels apart, and adds up how far their colours differ.
    for (int y = -60; y < 0; y += 5)
        for (int x = -20; x <= 20; x += 5)
        {
            const Color one = with->pixel(int(middle.x) + x, int(middle.y) + y),
                        other = without->pixel(int(middle.x) + x, int(middle.y) + y);
            difference += std::abs(one.r - other.r) + std::abs(one.g - other.g) + std::abs(one.b - other.b);
        }
    EXPECT_GT(difference, 1);
}

// Whatever becomes of a request or its answer, nothing is paid for nothing, and nothing is lost.
TEST_F(Editing, LosesNothingWhenTheServerFails)
{
    // Grows by two with each purchase, from 2 to 12 over the six faults, so that a flower which
    // did get through never blocks the next.
    int column = 0; // of the next flowers
    const struct
    {
        const char* name;
        std::function<void()> edit;
    } edits[] = {
        {"buying",
         [&] {
             town()->CreateFieldUnit_Buy(tulips, cellCorner({column += 2, 45}));
             player->wait(0.5);
             press("ok");
         }},
        {"storing",
         [&] {
             // Once a round has really stored the fountain, the later ones have nothing to store
             // and just repeat the checks.
             if (!firstOf(fountain))
                 return;
             pickUp(firstOf(fountain));
             press("storage");
         }},
        {"selling",
         [&] {
             pickUp(openRoad());
             press("delete");
         }},
    };
    const std::pair<const char*, Fault> faults[] = {{"refused", returnCode(3)}, {"failed", serverError},
                                                    {"broken off", halfBody},   {"garbage", garbage},
                                                    {"silent", silence},        {"killed", {}}};
    const auto flowers = [] { return int64_t(town()->GetProductUnitListByIndex(tulips).size()); };
    // A flower costs 10, so gold plus 10 for each flower stays the same whether a purchase went
    // through or not: 100 and none are worth as much as 90 and one.
    const int64_t worth = gold() + 10 * flowers();
    for (const auto& [edit, doIt] : edits)
        for (const auto& [name, fault] : faults)
        {
            SCOPED_TRACE(testing::Message() << edit << ", " << name);
            // Here no fault is played: the game starts again right after the edit.
            if (std::string_view(name) != "killed")
                server.faults.play(fault, "place");
            doIt();
            server.faults.end();
            enter();
            EXPECT_EQ(gold() + 10 * flowers(), worth);
            // Standing or stored, but never both and never neither.
            EXPECT_EQ(int(bool(firstOf(fountain))) + BuildingInvenCountByUnitIndex(fountain), 1);
            // The first start shows what the server kept; a second one must find the same, with no
            // edit left hanging.
            const State now = state();
            enter();
            EXPECT_EQ(state(), now);
        }
}

// Who moves things doesn't wait for the server: it hears of one change after the other.
TEST_F(Editing, GoesOnWhileTheServerThinks)
{
    server.faults.play(silence, "place");
    const FieldUnitPtr storehouse = town()->GetUnitOfType(FIELD_STORAGE);
    // Down, back and down again, with no answer in between. The moves must reach the server in
    // this order for the storehouse to end six rows below its start.
    for (const int rows : {6, -6, 6})
    {
        pickUp(storehouse);
        dragHeld({held()->pos_x, held()->pos_z + rows});
        press("ok");
    }
    pickUp(openRoad());
    press("delete");
    press("cancel");
    pickUp(firstOf(fountain));
    press("storage");
    server.faults.end();
    player->wait(1);
    EXPECT_EQ(BuildingInvenCountByUnitIndex(fountain), 1);
    const State now = state();
    enter();
    EXPECT_EQ(state(), now);
}

// The server may name only the first of them.
TEST_F(Editing, AGroupOfWallsIsStoredAsAWhole)
{
    constexpr int wall = 55, count = 3;
    changeAccount([](Account& account) {
        for (int piece = 0; piece < count; ++piece)
        {
            // Taking the number from nextGuid and moving it on keeps later units of this account
            // from getting the same one. The walls stand side by side at columns 13, 14 and 15.
            const int64_t guid = account.town.nextGuid++;
            account.town.units[guid] = {.guid = guid, .kind = wall, .x = 13 + piece, .z = 45};
        }
    });
    enter();
    const FieldUnitPtr held = firstOf(wall);
    ASSERT_TRUE(held);
    pickUp(held);
    // Two presses, as the first wall is already held.
    for (int ring = 1; ring < count; ++ring)
        press("add");
    EXPECT_EQ(town()->_replace_SelectList.size(), size_t(count));
    // The answer names just the held wall, yet all three must leave the town and lie in storage.
    const Json named = Json::array({Json::array(), Json::array(), Json::array({held->guid})});
    server.faults.play({.members = {{"data", named}}}, "place");
    press("storage");
    EXPECT_FALSE(firstOf(wall));
    EXPECT_EQ(BuildingInvenCountByUnitIndex(wall), count);
}

// The session may end while the player holds something, or looks for the best view.
TEST_F(Editing, EndsWithItsSession)
{
    // Leaves for the start scene in the middle of whatever is going on, and plays on from there.
    const auto leave = [&] {
        DBSendManager::Instance()->MoveStartScene();
        player->wait(1);
        playOn();
        player->wait(1);
    };
    const size_t roads = town()->_fieldRoadList.size();
    pickUp(openRoad());
    press("add");
    leave();
    pickUp(openRoad());
    press("delete");
    press("cancel");
    // The group held when the session ended is still there; the one road missing is the one
    // deleted afterwards.
    EXPECT_EQ(town()->_fieldRoadList.size(), roads - 1);

    FieldInputManager::Instance()->SelectUnitObjectScreenShot();
    leave();
    EXPECT_EQ(town()->_fieldRoadList.size(), roads - 1);
    // Back must open the question about leaving the game, which shows that the view for pictures
    // ended with its session.
    player->pressBack();
    player->wait(0.5);
    EXPECT_TRUE(IsOpen(e_UiPanel_PopupGamePlayEnd));
}

} // namespace
