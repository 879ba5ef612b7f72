#include <gtest/gtest.h>

#include "core/session.h"
#include "core/state_manager.h"
#include "engine/field/cell_patches.h"
#include "engine/field/hit_box.h"
#include "engine/field/unit_layout.h"
#include "engine/runtime.h"
#include "town/editing/field_unit_grid.h"
#include "town/units/field_unit_manager.h"
#include "town/views/field_unit_object.h"
#include "town/views/unit_model_script.h"
#include "town/views/unit_parts.h"
#include "user/records/tower_game.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;

LayoutPtr makeLook(const std::string& path)
{
    const std::string name = path.substr(path.rfind('/') + 1);
    if (!name.starts_with("U_"))
        return nullptr;
    UnitFacts facts{.name = name, .pictures = {"house"}};
    if (name.starts_with("U_road"))
        facts.shape = UnitShape::Road;
    else if (name.starts_with("U_wall"))
        facts.shape = UnitShape::Wall;
    else if (name.starts_with("U_gate"))
        facts = {.name = name, .shape = UnitShape::Gate, .columns = 2, .pictures = {"house"}};
    Layout look = coverLayout(name).value_or(unitLayout(facts, name.ends_with("_flip") ? "_flip" : ""));
    look["FieldUnitObject"] = Layout::object();
    look["children"][0]["children"][0]["unit_model_script"] = Layout::object();
    return std::make_shared<const Layout>(look);
}

class TownPieces : public testing::Test
{
protected:
    enum Kind
    {
        Road = 1,
        Gravel,
        Wall,
        Hedge,
        Gate,
        Field,
        Wheat,
        Tower,
        House,
        Castle,
    };

    TownPieces()
    {
        layoutMaker = makeLook;
        _fieldUnit_DB.loadText(R"({"fieldunit": [
            {"unit_index": 1, "unit_type": 8, "model_name": "U_road_001"},
            {"unit_index": 2, "unit_type": 8, "model_name": "U_road_002"},
            {"unit_index": 3, "unit_type": 21, "model_name": "U_wall_001", "wall_group": 1},
            {"unit_index": 4, "unit_type": 21, "model_name": "U_wall_002", "wall_group": 2},
            {"unit_index": 5, "unit_type": 24, "model_name": "U_gate_001", "wall_group": 1, "build_size_x": 2},
            {"unit_index": 6, "unit_type": 20, "model_name": "U_field_001", "moving": 1},
            {"unit_index": 7, "unit_type": 20, "model_name": "U_wheat_001"},
            {"unit_index": 8, "unit_type": 29, "model_name": "U_tower_001"},
            {"unit_index": 9, "unit_type": 4, "model_name": "U_house_001", "moving": 1,
             "build_size_x": 2, "build_size_z": 3, "ground": 2},
            {"unit_index": 10, "unit_type": 1, "model_name": "U_castle_001", "build_size_x": 5, "build_size_z": 2}
        ]})");
        town->fieldUnitObjGroup = world().create("units");
    }
    ~TownPieces() override { layoutMaker = nullptr; }

    FieldUnitPtr place(Kind kind, int x, int z, int rotate = 0)
    {
        const auto unit = std::make_shared<FieldUnit>();
        unit->unit_index = kind;
        unit->unit_type = unit->_unit_DB().unit_type;
        unit->local_guid = int(town->_fieldUnitList.size()) + 1;
        unit->guid = std::to_string(unit->local_guid);
        unit->pos_x = x;
        unit->pos_z = z;
        unit->rotate_y = rotate;
        const std::string side = kind == Gate && rotate != 0 ? "_flip" : "";
        unit->cur_Prefab = instantiate(makeLook(unit->_unit_DB().model_name + side), town->fieldUnitObjGroup);
        unit->cur_Prefab->setPosition({x, 0, -z});
        unit->cur_Prefab->get<FieldUnitObject>()->fieldUnit = unit;
        town->_fieldUnitList.push_back(unit);
        if (unit->unit_type == FIELD_ROAD)
            town->_fieldRoadList.push_back(unit);
        if (unit->unit_type == FIELD_WALL)
            town->_fieldWallList.push_back(unit);
        if (unit->unit_type == FIELD_JOIN_DECO)
            town->_fieldJoindecoList.push_back(unit);
        return unit;
    }

    static Ref<Object> modelOf(const FieldUnit& unit) { return unit.cur_Prefab->child(size_t(0))->child(size_t(0)); }

    // The numbers of the parts that are switched on.
    static std::string partsOf(const FieldUnit& unit)
    {
        std::string shown;
        for (const auto& part : modelOf(unit)->children())
            if (part->activeSelf() && part->name.starts_with("unit_sub_"))
                shown += part->name.substr(9);
        return shown;
    }

    Runtime game{{.contentFolder = "content"}};
    Ref<FieldUnitManager> town = FieldUnitManager::Instance();
};

TEST_F(TownPieces, RoadsJoinTheirOwnKind)
{
    const struct
    {
        std::string_view roads;
        std::array<int, 6> looks;
    } rows[] = {
        {".aa.aa", {0, 2, 4, 0, 6, 8}},   {"a..aaa", {5, 0, 0, 6, 11, 12}}, {"a.baaa", {9, 0, 1, 10, 15, 12}},
        {"aaaaba", {14, 7, 3, 16, 1, 9}}, {".a..aa", {0, 13, 0, 0, 2, 16}},
    };
    for (int z = 0; z < 5; ++z)
        for (int x = 0; x < 6; ++x)
            if (const char road = rows[z].roads[size_t(x)]; road != '.')
                town->ChangeAsideRoad(place(road == 'a' ? Road : Gravel, x, z), true);
    for (const FieldUnitPtr& road : town->_fieldRoadList)
    {
        const int look = rows[road->pos_z].looks[size_t(road->pos_x)];
        EXPECT_EQ(road->level, look) << road->pos_x << ", " << road->pos_z;
        EXPECT_EQ(std::stoi(partsOf(*road)), look);
    }
}

TEST_F(TownPieces, ARoadTurnsByAQuarter)
{
    constexpr std::array turned{1, 5, 9, 13, 4, 8, 12, 16, 3, 7, 11, 15, 2, 6, 10, 14};
    const auto road = place(Road, 3, 3);
    for (int look = 1; look <= 16; ++look)
    {
        road->level = look;
        town->ChangeRotateRoadSelected(*road);
        EXPECT_EQ(road->level, turned[size_t(look - 1)]) << look;
    }
}

TEST_F(TownPieces, EachChangedNeighbourIsToldOnce)
{
    const auto west = place(Road, 1, 5), east = place(Road, 3, 5), moved = place(Road, 2, 4);
    town->_replace_SelectList.push_back(moved);
    const auto middle = place(Road, 2, 5);
    for (int i = 0; i < 2; ++i)
        town->ChangeAsideRoad(middle, true);
    EXPECT_EQ(west->level, 2);
    EXPECT_EQ(east->level, 4);
    EXPECT_EQ(moved->level, 5);
    EXPECT_TRUE(std::ranges::equal(town->_reverse_FindList, std::vector{west, east}));

    town->_fieldRoadList.remove(middle);
    town->ReverseAsideRoad(middle);
    EXPECT_EQ(west->level, 1);
    EXPECT_EQ(east->level, 1);
    EXPECT_EQ(moved->level, 1);
    EXPECT_EQ(town->_reverse_FindList.size(), 2u);
}

TEST_F(TownPieces, AWallReachesForTheNextRowAndColumn)
{
    const auto middle = place(Wall, 5, 5), north = place(Wall, 5, 6), east = place(Wall, 6, 5);
    const auto west = place(Wall, 4, 5), south = place(Wall, 5, 4);
    place(Hedge, 5, 7);
    town->ChangeAsideWall(middle, true);
    const auto looks = [&] {
        std::string all;
        for (const auto& wall : {middle, north, east, west, south})
            all += std::to_string(wall->level) + ":" + partsOf(*wall) + " ";
        return all;
    };
    EXPECT_EQ(looks(), "4:0102 1: 1: 3:02 2:01 ");

    town->_fieldWallList.remove(middle);
    town->ReverseAsideWall(middle);
    EXPECT_EQ(looks(), "4: 1: 1: 1: 1: ");
}

TEST_F(TownPieces, AGateJoinsTheWallsAtItsEnds)
{
    const auto lying = place(Gate, 2, 2), standing = place(Gate, 8, 2, 270), alone = place(Gate, 12, 2);
    place(Hedge, 1, 2);
    place(Wall, 8, 1);
    place(Wall, 8, 4);
    place(Wall, 12, 1);
    town->StartUpdateJoindeco();
    place(Wall, 4, 2); // of the same group
    town->StartUpdateJoindeco();
    EXPECT_EQ(partsOf(*lying), "02");
    EXPECT_EQ(partsOf(*standing), "");
    game.frame(0.02);
    EXPECT_EQ(partsOf(*standing), "0102");

    modelOf(*alone)->child("unit_sub_01")->setActive(true);
    town->StopUpdateJoindeco();
    game.frame(0.02);
    EXPECT_EQ(partsOf(*alone), "01");
    town->ChangeAsideJoinDeco(*alone);
    EXPECT_EQ(partsOf(*alone), "");
}

TEST_F(TownPieces, RoadsAreFoundAroundACell)
{
    EXPECT_EQ(town->GetRandomRoad(), vec3(0));
    const auto corner = place(Road, 4, 4);
    EXPECT_EQ(town->GetRandomRoad(), vec3(4.5f, 0, -4.5f));
    EXPECT_EQ(town->FindRoadToSelect(5, 5), corner);
    EXPECT_EQ(town->FindRoadToSelect(5, 4), corner);
    EXPECT_FALSE(town->FindRoadToSelect(4, 4));
    const auto below = place(Gravel, 5, 4);
    EXPECT_EQ(town->FindRoadToSelect(5, 5), below);
}

TEST_F(TownPieces, AFieldShowsItsCrop)
{
    const auto field = place(Field, 1, 1);
    const auto bare = modelOf(*field);
    town->ChangeFarmPrefab(field, Wheat);
    const auto wheat = modelOf(*field);
    EXPECT_FALSE(bare);
    EXPECT_EQ(field->cur_farm_index, Wheat);
    town->ChangeFarmPrefab(field, Wheat);
    EXPECT_EQ(modelOf(*field), wheat);

    town->ChangeFarmPrefab(field, Field);
    EXPECT_NE(modelOf(*field), wheat);
    EXPECT_EQ(field->cur_farm_index, 0);
}

TEST_F(TownPieces, TheTowerFollowsTheGameOfBricks)
{
    int& floor = My<s_UserTowerGameData>().floorLevel;
    const auto tower = place(Tower, 3, 4, 90);
    const auto first = tower->cur_Prefab;
    floor = 1;
    town->ChangeTowerDirect(tower);
    EXPECT_EQ(tower->cur_Prefab, first);

    floor = 2;
    town->ChangeTowerDirect(tower);
    EXPECT_FALSE(first);
    ASSERT_TRUE(tower->cur_Prefab);
    EXPECT_EQ(tower->cur_Prefab->name, "U_tower_001_02");
    EXPECT_EQ(tower->cur_Prefab->worldPosition(), vec3(3, 0, -4));
    EXPECT_EQ(tower->cur_Prefab->get<FieldUnitObject>()->fieldUnit, tower);

    StateManager::Instance()->curRunFieldState = RUN_FRIEND_FIELD; // whose tower the player hasn't built
    town->ChangeTowerDirect(tower);
    EXPECT_EQ(tower->level, 1);
}

TEST_F(TownPieces, ASiteStandsWhereAModelIsMissing)
{
    const auto siteOf = [&](Kind kind, int rotate) {
        FieldUnit unit;
        unit.unit_index = kind;
        unit.rotate_y = rotate;
        town->ChangeFieldUnitPrefabForDummy(unit);
        return town->fieldUnitObjGroup->child(town->fieldUnitObjGroup->childCount() - 1);
    };
    const auto house = siteOf(House, 90);
    EXPECT_EQ(house->name, "U_work_004_2X3");
    EXPECT_EQ(house->child(size_t(0))->position(), vec3(1.5f, -1.5f, -1));
    EXPECT_TRUE(hitsAlong({{1.5f, 50, -1}, {0, -1, 0}}).empty());
    EXPECT_EQ(siteOf(Castle, 0)->name, "U_work_004_4X4");
}

TEST_F(TownPieces, UnitsMakeRoomForTheirSquares)
{
    const auto house = place(House, 2, 2, 90), castle = place(Castle, 10, 10);
    const auto heights = [&] {
        return vec2(house->cur_Prefab->worldPosition().y, castle->cur_Prefab->worldPosition().y);
    };
    const auto squares = FieldUnitGrid::Instance();
    town->HideAllFieldUnitGroup(false);
    EXPECT_EQ(heights(), vec2(0));
    for (int i = 0; i < 2; ++i)
        town->HideAllFieldUnitGroup(true);
    EXPECT_EQ(heights(), vec2(-500, 0));
    ASSERT_EQ(squares->object().childCount(), 1u);
    const auto grid = squares->object().child(size_t(0))->get<CellPatches>();
    EXPECT_EQ(grid->columns, 3);
    EXPECT_EQ(grid->rows, 2);
    EXPECT_EQ(grid->object().worldPosition(), vec3(3.5f, 0, -3));

    for (int i = 0; i < 2; ++i)
    {
        town->HideAllFieldUnitGroup(false);
        squares->RemoveUnitGrid();
    }
    EXPECT_EQ(heights(), vec2(0));
    EXPECT_EQ(squares->object().childCount(), 0u);
}

} // namespace
