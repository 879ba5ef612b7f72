/*
 * Prepares a large town for benchmarks inside a started game. The constructor lengthens the
 * tables, lets the first frames pass, removes the logo and keeps a parsed answer that describes
 * the units. Entering hands this answer to the unit manager and can be repeated, provided the town
 * is cleared in between. Clearing also lays a fresh map without fog, and looking adds the camera,
 * so a benchmark normally clears, enters and then looks.
 */
#include "bench/grown_town.h"

#include "data/local_json_call_manager.h"
#include "engine/camera.h"
#include "engine/json.h"
#include "game/main_logo.h"
#include "game/start_game.h"
#include "production/storehouse/material_tables.h"
#include "town/ground/field_map_manager.h"
#include "town/scenes/action_cam.h"
#include "town/units/field_unit_manager.h"

using namespace quillhaven;

namespace
{

constexpr int rowsOfTables = 1500;

// The kinds that there are, again and again under new numbers.
Json grow(Json rows, const char* key)
{
    // The count is taken before rows are added, so the remainder below picks originals only. With
    // 400 kinds, row 400 copies row 0 under number 10,000 and row 401 copies row 1 under 10,001.
    // The table must not be empty, and one that already has 1,500 rows stays as it is.
    const size_t kinds = rows.size();
    for (int number = 10'000; int(rows.size()) < rowsOfTables; ++number)
    {
        Json copy = rows[rows.size() % kinds];
        copy[key] = number;
        rows.push_back(std::move(copy));
    }
    return rows;
}

void growTables()
{
    const auto read = [](const char* asset) {
        return *parseJson(LocalJsonCallManager::Instance()->TableText(asset), asset);
    };
    _fieldUnit_DB.loadText(Json{{"fieldunit", grow(read("fieldunitdata")["fieldunit"], "unit_index")}}.dump());
    _fieldUnitShop_DB.loadText(grow(read("unitshop"), "unit_index").dump());
    materialAllData.loadText(grow(read("material"), "material_index").dump());
}

// Streets between rows of houses, fields, workshops and gardens: half of all are roads, walls and decorations.
Json plan(int units, int roadsBelow)
{
    constexpr int road = 50, wall = 56, tree = 62, house = 20, field = 39, workshop = 42, side = 78;
    Json town = Json::array();
    // Does nothing once the town has the wanted number of units, so the loops below needn't stop
    // by themselves. Numbers start at 1 and follow the order of adding.
    const auto add = [&](int kind, int column, int row, Json products = Json::array()) {
        if (int(town.size()) < units)
            town.push_back({town.size() + 1, kind, 1, 0, column, 0, row, kind == road ? 3 : 0, "", 0, 2,
                            std::move(products), 0, "", 0, 0});
    };
    // These come first, so the unit at the head of the list is one of them, and DragRoads can pick
    // it up there. With 122 roads, 78 fill row 78 and 44 begin row 79.
    for (int i = 0; i < roadsBelow; ++i)
        add(road, i % side, side + i / side);
    // Each step lays two units side by side in one row and a building below, with two by two cells
    // for it. That is 26 times 39 steps of three units, or 3,042: a larger town would come out
    // smaller than asked.
    for (int row = 0; row < side; row += 3)
        for (int column = 0; column < side; column += 2)
        {
            // Workshops must be asked for first, as multiples of 20 are also multiples of 4.
            // Columns 0, 20, 40 and 60 get workshops, 4, 8, 12 and 16 fields, and 2, 6 and 10
            // houses.
            const int building = column % 20 == 0 ? workshop : column % 4 == 0 ? field : house;
            add(road, column, row);
            add(column % 6 == 0 ? wall : column % 6 == 2 ? tree : road, column + 1, row);
            add(building, column, row + 1, building == field ? Json{{1, "", 0, 2, 1, 1, 0, 0, 0}} : Json::array());
        }
    return town;
}

RuntimeSettings largeScreen()
{
    RuntimeSettings settings = gameSettings();
    settings.width = 1920;
    settings.height = 1080;
    return settings;
}

} // namespace

GrownTown::GrownTown(int units, int roadsBelow) : game(largeScreen())
{
    startGame();
    growTables();
    for (int i = 0; i < 3; ++i)
        game.frame(0.02);                           // until the screen is measured
    world().first<CMainLogo>()->object().destroy(); // or the start scene would take the town's place
    // Parsed here once, so that the time of enter holds only the loading and creation of units.
    told_ = parseAnswer(Json{{"data", plan(units, roadsBelow)}}.dump(), "bench");
}

void GrownTown::enter()
{
    FieldUnitManager::Instance()->LoadUnitListFromMsgPack(told_);
    FieldUnitManager::Instance()->InstanceUnitObjects();
}

void GrownTown::clear()
{
    FieldUnitManager::Instance()->DeleteAllFieldUnit();
    const auto map = FieldMapManager::Instance();
    map->CreateFieldMap("fog_area_map_110");
    // Goes in steps of one fog area, as each call clears a whole area.
    for (int row = 0; row < map->Get_MapHeight(); row += TilemapsInfo::fog_area_size)
        for (int column = 0; column < map->Get_MapWidth(); column += TilemapsInfo::fog_area_size)
            map->Set_Map_ATT_FOG_value_Area(column, row, FOG_CLEAR);
}

// Creates new objects at each call, so call it once for each game. The frame at the end lets the
// camera script run before a caller asks where a cell lies on the screen.
void GrownTown::look()
{
    Object& middle = world().create("LookObject");
    middle.setPosition({40, 0, -40});
    middle.setAngles({0, 315, 0});
    Object& eye = world().create("Camera");
    eye.add<Camera>().main = true;
    actionCam& camera = eye.add<actionCam>();
    camera.field_look_object = middle;
    camera.cam_dist = 1.8f;
    game.frame(0.02);
}
