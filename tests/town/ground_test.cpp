/*
 * Checks the ground of the town: which cells are free, walkable or hidden, which unit stands
 * where, and how roads, doors, build squares and decoration buffs follow from that. The fixture
 * sets up a cleared map and a small table of unit sizes, and its helpers either only make a unit
 * or also put it on the map through FieldAreaData. The tests then read the result back from
 * FieldMapManager or from one of the grids. Map, grids and tables are reached through instances
 * and globals, so the fixture prepares map and sizes anew for each test.
 */
#include <gtest/gtest.h>

#include "engine/json.h"
#include "engine/report.h"
#include "engine/runtime.h"
#include "town/editing/field_build_grid.h"
#include "town/editing/field_deco_grid.h"
#include "town/ground/field_map_manager.h"
#include "town/units/field_area_data.h"
#include "town/units/field_road_script.h"

namespace
{

using namespace quillhaven;

// A clear map with things of which the index tells the size: 23 is two columns wide and three rows deep.
struct GroundTest : testing::Test
{
    GroundTest()
    {
        // Drops the reports gathered until now, so that a test which counts them sees only its
        // own.
        takeReports();
        Json kinds;
        for (const int size : {11, 22, 23, 31, 66})
            kinds.push_back({{"unit_index", size}, {"build_size_x", size / 10}, {"build_size_z", size % 10}});
        _fieldUnit_DB.loadText(Json{{"fieldunit", kinds}}.dump());
        map.CreateFieldMap(20, 16, {});
        forEachCell({0, 0, 20, 16}, [&](int x, int z) { map.Set_Map_ATT_FOG_value(x, z, FOG_CLEAR); });
    }

    // Makes a unit without telling the map. Tests use it alone to ask about a spot that nothing
    // takes up.
    static FieldUnitPtr unit(int size, int x, int z, int rotate = 0, FIELD_UNIT_TYPE type = FIELD_HOUSE)
    {
        const auto made = std::make_shared<FieldUnit>();
        made->unit_index = size;
        made->unit_type = type;
        made->pos_x = x;
        made->pos_z = z;
        made->rotate_y = rotate;
        return made;
    }

    // Puts a unit on the map: Set_Field_Size takes its cells with false and gives them back with
    // true. A road needs its FieldRoadScript, which keeps the buildings beside it.
    static FieldUnitPtr place(const FieldUnitPtr& unit)
    {
        unit->cur_Prefab = world().create("unit");
        if (unit->unit_type == FIELD_ROAD)
            unit->cur_Prefab->add<FieldRoadScript>();
        FieldAreaData::Set_Field_Size(unit, false);
        return unit;
    }
    static FieldUnitPtr placeRoad(int x, int z) { return place(unit(11, x, z, 0, FIELD_ROAD)); }

    // Members are built in the order they are declared, so the runtime is up before the map
    // instance is asked for, and both are there for the constructor's body.
    Runtime game{{}};
    FieldMapManager& map = *FieldMapManager::Instance();
};

TEST_F(GroundTest, NothingIsBeyondTheMap)
{
    // Each pair lies one step past one edge, as the indices end at 19 and 15. Writes there must
    // leave no trace, so the reads that follow get the defaults.
    for (const auto& [x, z] : {std::pair{-1, 0}, {0, -1}, {20, 0}, {0, 16}})
    {
        SCOPED_TRACE(testing::Message() << x << ", " << z);
        map.Set_Map_ATT_ALL(x, z, true, true, TileAttData::second);
        map.Set_Map_ATT_FOG_value(x, z, FOG_CLEAR);
        map.Set_Map_OBJ_DATA(x, z, {.object_type = FIELD_HOUSE});
        EXPECT_FALSE(map.Get_Map_ATT_BUILD(x, z) || map.Get_Map_ATT_BASE(x, z) || map.Get_Map_Is_STAND(x, z));
        EXPECT_FALSE(map.Get_Map_Is_BUILD(x, z, TileAttData::plain));
        EXPECT_EQ(map.Get_Map_ATT_WEIGHT(x, z), TileAttData::plain);
        EXPECT_EQ(map.Get_Map_ATT_Info(x, z).move_weight, 0);
        EXPECT_EQ(map.Get_Map_OBJ_DATA(x, z).object_type, FIELD_NONE);
        EXPECT_FALSE(map.UnitAt(x, z));
    }
    // A monster is refused in the last column and in the last row, even on empty ground, so 18, 14
    // is the furthest cell that passes.
    EXPECT_TRUE(map.Get_Map_Is_MON_STAND(18, 14));
    EXPECT_FALSE(map.Get_Map_Is_MON_STAND(19, 14) || map.Get_Map_Is_MON_STAND(18, 15));
}

TEST_F(GroundTest, ADamagedFileLeavesTheMapAsLargeAsItWas)
{
    const std::string name = mapAreaHeader.asset();
    const std::string areas = R"("AreaInfo": [{"area_x": 5, "area_z": 10, "areaIndex": 3}, {"area_x": 99}])";
    ASSERT_TRUE(areaList.loadText("{" + areas + "}"));
    // An empty list, a negative width and a width too large for a 32-bit int: none may change the
    // size of 20 by 16.
    for (const char* header : {"[]", R"([{"area_width": -4, "area_height": 8}])", R"([{"area_width": 4000000000}])"})
    {
        SCOPED_TRACE(header);
        // Cleared first, so that no header of the round before can stand in for one that fails to
        // load.
        mapAreaHeader.clear();
        mapAreaHeader.loadText(R"({"MapAreaHeader": )" + std::string(header) + "}");
        map.CreateFieldMap(name);
        EXPECT_EQ(map.Get_MapWidth(), 20);
        EXPECT_EQ(map.Get_MapHeight(), 16);
        // The areas still count though the header is bad: 5, 10 belongs to area 3 and is hidden
        // again, while the entry at column 99 does no harm.
        EXPECT_EQ(map.Get_Map_ATT_FOG(5, 10), 3);
        EXPECT_EQ(map.Get_Map_ATT_FOG_value(5, 10), FOG_HIDDEN);
    }
    EXPECT_EQ(takeReports().size(), 2u);
}

TEST_F(GroundTest, AUnitCoversItsCellsAsItIsTurned)
{
    struct Case
    {
        int size, rotate;
        CellArea cells;
    };
    // A quarter turn swaps columns and rows, so 23 covers 3 by 2 cells at 90 and 270 degrees. An
    // angle between the quarters, or an index missing from the table such as 99, covers nothing.
    for (const auto& [size, rotate, cells] : {Case{23, 0, {4, 5, 2, 3}},
                                              {23, 90, {4, 5, 3, 2}},
                                              {23, 180, {4, 5, 2, 3}},
                                              {23, 270, {4, 5, 3, 2}},
                                              {23, 45, {4, 5, 0, 0}},
                                              {99, 0, {4, 5, 0, 0}}})
    {
        SCOPED_TRACE(testing::Message() << size << " turned by " << rotate);
        const auto house = place(unit(size, 4, 5, rotate));
        int covered = 0;
        // Counts over the whole map, so a cell taken outside the expected area shows up too.
        forEachCell({0, 0, 20, 16}, [&](int x, int z) { covered += map.UnitAt(x, z) == house; });
        EXPECT_EQ(covered, cells.columns * cells.rows);
        forEachCell(cells, [&](int x, int z) {
            EXPECT_EQ(map.UnitAt(x, z), house);
            EXPECT_FALSE(map.Get_Map_Is_STAND(x, z) || map.Get_Map_Is_BUILD(x, z, TileAttData::plain));
        });
        // Frees the cells, which the next case needs at the same place.
        FieldAreaData::Set_Field_Size(house, true);
        EXPECT_FALSE(map.UnitAt(4, 5));
        EXPECT_TRUE(map.Get_Map_Is_STAND(4, 5) && map.Get_Map_Is_BUILD(4, 5, TileAttData::plain));
    }
}

TEST_F(GroundTest, RoadsAreTheQuickestWay)
{
    const auto road = placeRoad(4, 5);
    EXPECT_TRUE(map.Get_Map_Is_STAND(4, 5));
    EXPECT_FALSE(map.Get_Map_ATT_BASE(4, 5));
    EXPECT_EQ(map.Get_Map_ATT_WEIGHT(4, 5), TileAttData::road);
    FieldAreaData::Set_Field_Size(road, true);
    // Building asks for a kind of ground, so taking the road away has to bring back the plain
    // weight as well.
    EXPECT_TRUE(map.Get_Map_Is_BUILD(4, 5, TileAttData::plain));
}

TEST_F(GroundTest, ThingsOfTheWildAreInTheWayByTheirSizeType)
{
    // Type, columns and rows. 12 and 21 read as columns and rows, but 10 and 11 don't: they are
    // squares of 10 and of 3 cells.
    for (const auto& [type, columns, rows] :
         {std::array{1, 1, 1}, {7, 7, 7}, {8, 7, 7}, {9, 7, 7}, {10, 10, 10}, {12, 1, 2}, {21, 2, 1}, {11, 3, 3}})
    {
        // unit_size_type stays 1 throughout, so the area can only come from base_size_type.
        fieldNatureList.loadText(
            Json{{"fieldnature", {{{"pos_x", 3}, {"pos_z", 2}, {"base_size_type", type}, {"unit_size_type", 1}}}}}
                .dump());
        map.MakeFieldNatureMapAtt();
        int blocked = 0;
        forEachCell({3, 2, columns, rows}, [&](int x, int z) { blocked += !map.Get_Map_ATT_BASE(x, z); });
        EXPECT_EQ(blocked, columns * rows) << type;
        // The first cells past the right and lower ends are still free. The largest thing reaches
        // 12, 11, well within the map.
        EXPECT_TRUE(map.Get_Map_ATT_BASE(3 + columns, 2) && map.Get_Map_ATT_BASE(3, 2 + rows)) << type;
        EXPECT_FALSE(map.Get_Map_ATT_BUILD(3, 2));
        FieldAreaData::Set_Field_Base_Size(type, 3, 2, true);
    }
}

TEST_F(GroundTest, ABuildingTouchesRoadsWithItsSidesOnly)
{
    // The house will cover 10 to 11 both ways, so 9, 10 shares a side with it and 9, 9 meets only
    // its corner.
    const auto side = placeRoad(9, 10), corner = placeRoad(9, 9);
    // aside_Obj holds weak pointers, so only those whose building still lives are counted.
    const auto aside = [](const FieldUnitPtr& road) {
        const auto& all = road->cur_Prefab->get<FieldRoadScript>()->aside_Obj;
        return std::ranges::count_if(all, [](const auto& building) { return !building.expired(); });
    };
    const auto house = place(unit(22, 10, 10));
    EXPECT_TRUE(map.IsObjectLookAtRoad(house));
    EXPECT_EQ(aside(side), 1);
    EXPECT_EQ(aside(corner), 0);
    map.CleanLookAtRoad(house, 10, 10, 0);
    EXPECT_EQ(aside(side), 0);
    EXPECT_FALSE(map.IsObjectLookAtRoad(unit(22, 14, 10)));
    EXPECT_FALSE(map.IsObjectLookAtRoad(unit(22, 0, 0))) << "its neighbours are beyond the map";

    // The other way round: this road comes after the house, at its right side, and has to find the
    // house itself.
    const auto last = placeRoad(12, 11);
    map.AddObjectLookAtSide(last);
    EXPECT_EQ(aside(last), 1);
    // All four pointers lead to one unit, which the vector keeps alive.
    const std::vector<FieldUnitPtr> others(4, unit(11, 0, 0));
    const auto piece = last->cur_Prefab->get<FieldRoadScript>();
    // The house has one of four places, so three adds succeed and the fourth is refused. Adding
    // the same unit repeatedly is allowed.
    for (int more = 0; more < 4; ++more)
        EXPECT_EQ(piece->AddObject(others[more]), more < 3);
    // One call clears all three entries of the unit, and the house remains.
    piece->SubObject(others.front());
    EXPECT_EQ(aside(last), 1);
}

TEST_F(GroundTest, ADoorIsInTheMiddleOfItsSide)
{
    struct Case
    {
        int size, rotate, door_dir;
        vec3 door;
    };
    // What comes back without a door: the middle of cell 0, 0.
    const vec3 none(0.5f, 0, -0.5f);
    // Unturned, door_dir 1 is the side of higher z, 2 of lower x, 3 of lower z and 4 of higher x.
    // The door is the middle of the cell just outside, with z negated: 22 at 10, 10 with door 1
    // gives column 10 + 2 / 2 = 11 and row 10 + 2 = 12, so 11.5, -12.5. Turning moves the side
    // along: at 90 degrees 4 becomes 1 and 2 becomes 3.
    for (const auto& [size, rotate, door_dir, door] : {Case{22, 0, 1, {11.5f, 0, -12.5f}},
                                                       {22, 0, 0, none},
                                                       {22, 0, 2, {9.5f, 0, -11.5f}},
                                                       {23, 0, 3, {11.5f, 0, -9.5f}},
                                                       {23, 0, 4, {12.5f, 0, -11.5f}},
                                                       {23, 90, 4, {11.5f, 0, -12.5f}},
                                                       {31, 90, 2, {10.5f, 0, -9.5f}},
                                                       {31, 270, 1, {11.5f, 0, -11.5f}}})
    {
        _fieldUnit_DB.change(size)->door_dir = door_dir;
        EXPECT_EQ(map.GetObjectDoorPosition(*unit(size, 10, 10, rotate)), door)
            << size << " turned by " << rotate << ", door " << door_dir;
    }
}

TEST_F(GroundTest, SquaresShowWhereAThingCanStand)
{
    const auto grid = FieldBuildGrid::Instance();
    // The squares are told apart only by their tint: red for taken, green for free.
    const auto count = [&](Color color) {
        return std::ranges::count_if(grid->object().getBelow<CellPatches>(), [&](const auto& square) {
            return square->material.colors["_TintColor"] == color;
        });
    };
    const auto taken = [&] { return count({1, 0, 0, 0.5f}); };
    const auto free = [&] { return count({0, 1, 0, 0.5f}); };

    placeRoad(7, 8);
    // Columns 2 to 7 and rows 3 to 8, 36 squares in all.
    grid->MakeGrid({2, 0, -3}, 6, 6, 0, 1); // its last cell is the road
    EXPECT_EQ(taken(), 1);
    EXPECT_EQ(free(), 35);
    EXPECT_TRUE(grid->is_crash_area);
    EXPECT_FALSE(grid->Is_BuidableArea({2, 0, -3}, 6, 6, 0, 1));

    grid->MoveGrid({1, 0, -3});
    EXPECT_EQ(free(), 36);
    EXPECT_FALSE(grid->is_crash_area);

    // Turned by 90 degrees, 3 by 1 becomes one column of three rows. The last argument picks the
    // ground: 1 accepted plain cells above, 0 wants TileAttData::second.
    grid->MakeGrid({0, 0, 0}, 3, 1, 90, 0);
    EXPECT_EQ(taken(), 3) << "it needs the other ground";
    forEachCell({0, 0, 1, 3}, [&](int x, int z) { map.Set_Map_ATT_WEIGHT(x, z, TileAttData::second); });
    grid->MoveGrid({0, 0, 0});
    EXPECT_EQ(free(), 3);
    // Column -1 is off the map, so each square counts as taken.
    grid->MoveGrid({-1, 0, 0});
    EXPECT_EQ(taken(), 3);
    grid->HideGrid();
    EXPECT_EQ(taken() + free(), 0);
}

TEST_F(GroundTest, ADecorationLendsItsBuffToHousesNearIt)
{
    const auto grid = FieldDecoGrid::Instance();
    // The factory is next to the tree but is no house, so it must never gain anything.
    const auto near = place(unit(22, 8, 5)), far = place(unit(22, 9, 9)),
               factory = place(unit(11, 3, 5, 0, FIELD_CRAFT));
    // The tree isn't placed on the map; the grid works from its position and buff alone.
    const auto tree = unit(11, 4, 5, 0, FIELD_DECO);
    tree->buff_kind = 1;
    tree->buff_value = 5;
    const auto gains = [&] { return std::array{near->buff_value, far->buff_value, factory->buff_value}; };

    grid->MakeGrid(tree, false);
    EXPECT_EQ(gains(), (std::array{0, 0, 0})) << "one cell too far";
    // The house begins at column 8. From column 4 it is four cells away, from column 5 three,
    // which is within reach.
    tree->pos_x = 5;
    grid->MoveGrid();
    EXPECT_EQ(gains(), (std::array{5, 0, 0}));
    // false leaves the buffs in place, true at the end takes them back.
    grid->HideGrid(false);
    EXPECT_EQ(gains(), (std::array{5, 0, 0})) << "it stands there now";

    // true says that the tree stood there already, so its 5 isn't added a second time.
    grid->MakeGrid(tree, true);
    EXPECT_EQ(gains(), (std::array{5, 0, 0})) << "they have it already";
    tree->pos_z = 8;
    tree->pos_x = 7;
    grid->MoveGrid();
    EXPECT_EQ(gains(), (std::array{5, 5, 0}));
    grid->HideGrid(true);
    EXPECT_EQ(gains(), (std::array{0, 0, 0}));
}

} // namespace
