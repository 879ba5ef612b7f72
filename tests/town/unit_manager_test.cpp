/*
 * Checks how the town's unit manager turns the server's list of units into standing buildings, and
 * what that does to population, happiness, shop counts and order boards. A test describes its town
 * in short rows; these are written out as the server's positional arrays, loaded by the manager,
 * and then made into objects on a fresh map. The results are read back from the same singletons
 * the game uses, so state outlives a single call: the fixture reloads tables and resets the player
 * before each test, and a test that builds a second town first deletes the units of the one
 * before. Reports collected along the way show how many units were refused.
 */
#include "buildings/building_tables.h"
#include "core/game_time_manager.h"
#include "core/state_manager.h"
#include "data/game_data_manager.h"
#include "heroes/work/buff_lab.h"
#include "production/storehouse/inventory.h"
#include "shops/orders/order_boards.h"
#include "tests/ui/screens.h"
#include "tests/user/asked_server.h"
#include "town/ground/field_map_manager.h"
#include "town/ground/map_files.h"
#include "town/units/field_unit_manager.h"
#include "town/units/planned_units.h"
#include "town/units/unit_requests.h"
#include "town/views/field_unit_object.h"
#include "town/views/unit_model_script.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;

// These numbers must match unit_index in the table that loadTables fills. For the kinds here
// unit_type has the same number, except LostHouse: its index is 99 but its type is 4, so it counts
// as a house.
enum Kind
{
    Castle = 1,
    House = 4,
    Workshop = 6,
    Pavement = 8,
    Tree = 9,
    Dragon = 14,
    Well = 16,
    Field = 20,
    Lab = 22,
    Hennery = 37,
    EventMall = 38,
    EventInfo = 40,
    LostHouse = 99, // has no model
    Wheat = 1,      // a material
};

// Takes the place of loading model files. Any path with "Building" in it gets the same small
// layout, so the "_flip" and "_02" variants exist for every unit without being listed. A path with
// "lost" in it gives null, which is how LostHouse, whose model is lost_001, comes to have nothing
// to show.
LayoutPtr makeModel(const std::string& path)
{
    if (path.find("Building") == std::string::npos || path.find("lost") != std::string::npos)
        return nullptr;
    // The holder is off centre on purpose for the checks: with x 1 and z -0.5 a swap or a change
    // of sign shows up in the position that a turned building ends with.
    return parseLayout(R"({"FieldUnitObject": {}, "children": [
        {"name": "Holder", "position": [1, 0, -0.5], "children": [{"name": "Model", "unit_model_script": {}}]}]})",
                       path);
}

// A unit as the server tells it.
struct Told
{
    // The defaults describe a finished unit of level 1 at cell (0, 0), so a test names only what
    // matters to it.
    int guid = 0, kind = 0, x = 0, z = 0, level = 1;
    int turns = 0; // of a road: its look
    std::string built = "";
    int openSlots = 0;
    Json slots = Json::array();
    int merged = 0;

    // Lets a row be pushed straight into a Json array. The loader goes by position, not by name,
    // so the order and the number of the elements below must stay as they are.
    operator Json() const
    {
        return {guid, kind, level, 0, x, 0, z, turns, built, 0, openSlots, slots, 0, "", 0, merged};
    }
};

class UnitManager : public Screens
{
protected:
    // The order matters: models and tables have to be there before the shop list is worked out for
    // level 5, and the reports are emptied last so that a test counts only its own.
    UnitManager()
    {
        layoutMaker = makeModel;
        loadTables();
        StateManager::Instance()->curRunFieldState = RUN_MY_FIELD;
        user->UserLevel() = 5;
        user->ClearPopulationSet();
        user->ResetHappyPoint();
        units->LevelUpBuildingNameList(5, true);
        hud = screens->GetUiMainScript();
        takeReports();
    }
    // The maker is a global that would otherwise go on serving these models to tests that run
    // afterwards.
    ~UnitManager() override { layoutMaker = nullptr; }

    // Loads small tables with just the columns the tests rely on. Loading them anew for each test
    // also undoes what the last one changed in them, such as shop counts or the ground of a house.
    static void loadTables()
    {
        _fieldUnit_DB.loadText(R"({"fieldunit": [
            {"unit_index": 1, "unit_type": 1, "model_name": "castle_001", "build_size_x": 2, "build_size_z": 2, "upgrading": 1},
            {"unit_index": 4, "unit_type": 4, "model_name": "house_001", "build_size_x": 2, "build_size_z": 1, "pop_incr": 5, "hp_point": 3},
            {"unit_index": 6, "unit_type": 6, "model_name": "bakery_001", "build_size_x": 2, "build_size_z": 1, "upgrading": 1,
             "slot3_cash": 30, "slot4_cash": 40, "slot5_cash": 50, "slot6_cash": 60},
            {"unit_index": 8, "unit_type": 8, "model_name": "road_001", "build_size_x": 1, "build_size_z": 1},
            {"unit_index": 9, "unit_type": 9, "model_name": "tree_001", "build_size_x": 1, "build_size_z": 1, "hp_point": 2},
            {"unit_index": 14, "unit_type": 14, "model_name": "dragon_001", "build_size_x": 1, "build_size_z": 1},
            {"unit_index": 16, "unit_type": 16, "model_name": "well_001", "build_size_x": 1, "build_size_z": 1, "maxPop_incr": 20},
            {"unit_index": 20, "unit_type": 20, "model_name": "field_001", "build_size_x": 1, "build_size_z": 1},
            {"unit_index": 22, "unit_type": 22, "model_name": "lab_001", "build_size_x": 1, "build_size_z": 1, "buff_group": 100},
            {"unit_index": 37, "unit_type": 37, "model_name": "hennery_001", "build_size_x": 1, "build_size_z": 1},
            {"unit_index": 38, "unit_type": 38, "model_name": "mall_001", "build_size_x": 1, "build_size_z": 1},
            {"unit_index": 40, "unit_type": 40, "model_name": "info_001", "build_size_x": 1, "build_size_z": 1},
            {"unit_index": 99, "unit_type": 4, "model_name": "lost_001", "build_size_x": 1, "build_size_z": 1, "pop_incr": 7}
        ]})");
        // Kind 6 has rows for levels 1 and 2 only. That makes 2 its highest level, gives 15 as the
        // reward at level 2, and leaves a workshop of level 3 without a row.
        upgradeAllData.loadText(R"([[1, 1, 1, 1, 0, 0, 0, 0, 0, 0, 0, [], "0", 0],
                                    [6, 1, 1, 1, 0, 0, 0, 0, 0, 5, 0, [], "0", 0],
                                    [6, 2, 1, 2, 0, 0, 0, 0, 0, 15, 0, [], "0", 0]])");
        materialAllData.loadText(
            R"([{"material_index": 1, "name": "Wheat", "unit_index": 77, "farmProductTime": 60}])");
        // Shop rows are read by column, so all 57 must be present. The tree is copied while the
        // row is still all zeros, and gets none of the house's limits and prices set below.
        Json house = Json::array_t(57, 0), tree = house;
        house[0] = House;
        house[3] = 1;
        // One entry for each house that may be built, holding the level it needs. At level 5 the
        // entries 1 and 1 are reached and 9 is not, so two houses are allowed.
        house[8] = "1,1,9";
        // Prices by the number of houses already there: 100 for the first, 200 for the second and
        // for those after it.
        house[9] = "100,200";
        // Build times in the same manner: the second house takes 20.
        house[19] = "10,20";
        house[46] = 1;
        tree[0] = Tree;
        _fieldUnitShop_DB.loadText(Json({house, tree}).dump());
        // Both rows put up a tree. The last two numbers are the range of player levels: 1 to 5
        // takes in the fixture's level 5, while 6 to 9 does not.
        AD_UnitData.loadText("[[1, 9, [7, 0, 7], 0, 1, 5], [2, 9, [8, 0, 7], 0, 6, 9]]");
        // Columns run from 0 to 19 and rows from 0 to 9; the tests for the edge of the map depend
        // on this size.
        mapAreaHeader.loadText(
            R"({"MapAreaHeader": [{"map_number": 1, "area_width": 20, "area_height": 10, "area_size": 5}]})");
        areaList.loadText(R"({"AreaInfo": []})");
    }

    // Loads the list without making objects, so that a test can still add units before they are
    // put up. The list goes through text and the parser, as a real answer would.
    void tell(const std::vector<Told>& town)
    {
        FieldMapManager::Instance()->CreateFieldMap(mapAreaHeader.asset()); // each town begins on an empty map
        Json data = Json::array();
        for (const Told& unit : town)
            data.push_back(unit);
        units->LoadUnitListFromMsgPack(parseAnswer(Json{{"data", data}}.dump(), "town"));
    }

    // Loads a town and puts it up at once. The flag must be set even if some units were refused or
    // the town is empty, since it tells that the work is over and not that everything stands.
    void build(const std::vector<Told>& town)
    {
        tell(town);
        units->InstanceUnitObjects();
        EXPECT_TRUE(units->create_Unit_OK);
    }

    // Guids are numbers in the tests but strings in the manager. The result is null for a unit
    // that was left out.
    FieldUnitPtr unit(int guid) const { return units->FieldUnitByGuid(std::to_string(guid)); }

    Ref<FieldUnitManager> units = FieldUnitManager::Instance();
    Ref<UserDataManager> user = UserDataManager::Instance();
    Ref<UIMain> hud;
};

TEST_F(UnitManager, BuildsEachUnitAsTheServerTells)
{
    GameTimeManager::Instance()->g_ServerTime = readInstant("260101120000");
    // The sixth element is the slot, counted from 1, so 2 lands in pMtrlData[1]. The other two
    // name slots 0 and 7, outside the six there are, and must be dropped without touching a
    // neighbour.
    const Json wheat = {Wheat, "260101130000", 10, 3, 4, 2, 1, 0, 102}, // in the second slot
        nowhere = {Wheat, "", 0, 3, 4, 0, 0, 0, 0}, beyond = {Wheat, "", 0, 3, 4, 7, 0, 0, 0};
    // A slot that exists but holds no material, which makes the hennery one of those waiting for
    // work.
    const Json empty = {0, "", 0, 0, 0, 1, 0, 0, 0};
    struct Case
    {
        Told told;
        // A plain function pointer, so the checks can't capture anything from the test and reach
        // the managers through Instance().
        void (*check)(const FieldUnit&);
    };
    const std::vector<Case> cases = {
        {{.guid = 1, .kind = Castle, .x = 3, .z = 2},
         [](const FieldUnit& castle) {
             // Rows grow towards negative z in the world: row 2 becomes -2. The castle covers two
             // by two cells, so the map is asked about the far corner, (3 + 1, 2 + 1).
             EXPECT_EQ(castle.cur_Prefab->worldPosition(), vec3(3, 0, -2));
             EXPECT_EQ(GameDataManager::Instance()->castleFieldUnit->fieldUnit.get(), &castle);
             EXPECT_EQ(FieldMapManager::Instance()->Get_Map_OBJ_DATA(4, 3).object_type, FIELD_CASTLE);
         }},
        {{.guid = 2, .kind = Pavement, .x = 0, .z = 0, .level = 1, .turns = 5},
         [](const FieldUnit& road) {
             // For a road the turns choose its look: 5 ends up as its level, and the object itself
             // isn't rotated.
             EXPECT_EQ(road.level, 5);
             EXPECT_EQ(road.rotate_y, 0);
             EXPECT_EQ(FieldUnitManager::Instance()->_fieldRoadList.find(cellKey(0, 0)).get(), &road);
         }},
        {{.guid = 3, .kind = House, .x = 6, .z = 0, .turns = 3},
         [](const FieldUnit& house) {
             // Three quarter turns make 270 degrees. The flipped model already shows the turn, so
             // its child must not be rotated as well.
             EXPECT_EQ(house.rotate_y, 270);
             EXPECT_TRUE(house.cur_Prefab->name.ends_with("house_001_flip")) << house.cur_Prefab->name;
             EXPECT_EQ(house.cur_Prefab->child(size_t(0))->angles(), vec3(0));
         }},
        {{.guid = 4,
          .kind = Workshop,
          .x = 8,
          .z = 0,
          .level = 2,
          .turns = 1,
          .openSlots = 4,
          .slots = {wheat, nowhere, beyond}},
         [](const FieldUnit& bakery) {
             EXPECT_TRUE(bakery.cur_Prefab->name.ends_with("bakery_001_02")) << bakery.cur_Prefab->name;
             const auto holder = bakery.cur_Prefab->child(size_t(0));
             // Here the plain model of level 2 is turned by its holder: x becomes 0.5, the old z
             // of -0.5 negated, and z becomes -1, the old x negated. The mirrored scale goes with
             // it.
             EXPECT_EQ(holder->position(), vec3(0.5f, 0, -1));
             EXPECT_EQ(holder->angles(), vec3(0, 90, 0));
             EXPECT_EQ(holder->scale(), vec3(-1, 1, 1));
             EXPECT_EQ(bakery.upgrade_max_level, 2);
             EXPECT_EQ(bakery.upgrade_reward_value(), 15);
             // Four slots are open, so the third and fourth cost nothing more, while the fifth and
             // sixth keep their prices from the table.
             EXPECT_EQ((std::array{bakery.slot3_cash, bakery.slot4_cash, bakery.slot5_cash, bakery.slot6_cash}),
                       (std::array{0, 0, 50, 60}));
             const s_Material& bread = bakery.pMtrlData[1];
             EXPECT_EQ(bread.product_count, 3);
             EXPECT_EQ(bread.product_tot_time, 50);
             EXPECT_TRUE(bread.is_event_hero_bouns && bread.is_mastery_mtrladd && !bread.is_bouns);
             // Only wheat was taken in; the materials for slots 0 and 7 have left no trace.
             EXPECT_EQ(std::ranges::count(bakery.pMtrlData, 0, &s_Material::material_index), 5);
         }},
        {{.guid = 5, .kind = House, .x = 11, .z = 0, .built = "260101120500"},
         [](const FieldUnit& site) {
             EXPECT_TRUE(site.UnitGauge_Prefab);
             EXPECT_EQ(site.pro_state, BUILDING_STATE_START);
             // The second house in the list, hence 20 from "10,20". Its end is five minutes after
             // the server's clock, and as 300 seconds are left, more than 20, the total is raised
             // to 300.
             EXPECT_EQ(site.build_time_src, 20);
             EXPECT_EQ(site.build_time_tot, 300) << "no bar is fuller than full";
         }},
        {{.guid = 6, .kind = Hennery, .x = 14, .z = 0, .slots = Json::array({empty})},
         [](const FieldUnit& hennery) {
             const auto& waiting = FieldUnitManager::Instance()->_needProductV10List;
             ASSERT_EQ(waiting.size(), 1u);
             EXPECT_EQ(waiting.front()->fieldUnit.get(), &hennery);
         }},
        {{.guid = 7, .kind = Dragon, .x = 15, .z = 0},
         [](const FieldUnit& board) {
             EXPECT_TRUE(board.is_reactive);
             EXPECT_EQ(My<OrderBoards>().dragonShopNum, Dragon);
         }},
        {{.guid = 8, .kind = Lab, .x = 16, .z = 0, .level = 3},
         [](const FieldUnit&) { EXPECT_EQ(GetUserBuffLabWorkListByUnitGuid("8").target_buff_group, 103); }},
    };

    std::vector<Told> town;
    for (const Case& each : cases)
        town.push_back(each.told);
    build(town);
    EXPECT_EQ(units->HaveUnitCountAll(), int(cases.size()));
    for (const Case& each : cases)
    {
        SCOPED_TRACE(each.told.guid);
        // Stops here if the unit is missing, as the check below dereferences it.
        ASSERT_TRUE(unit(each.told.guid));
        each.check(*unit(each.told.guid));
    }
    EXPECT_EQ(user->GetPopulationLimit(), 5) << "nobody lives on a building site";
    // Happiness starts at 100 and the finished house adds 3. The one still being built adds
    // nothing.
    EXPECT_EQ(user->GetHappyPoint(), 103);

    // Keeps a handle to the object to see that deleting the units destroys it too, and doesn't
    // merely forget it.
    const auto object = unit(3)->cur_Prefab;
    units->DeleteAllFieldUnit();
    EXPECT_FALSE(object);
    EXPECT_EQ(units->_fieldRoadList.size(), 0u);
}

// Five units are refused with a report each: the unknown kind, the tree on the house's second cell
// (2, 1), the house that would need column 20, the tree in row -1 and the workshop without a level
// 3.
TEST_F(UnitManager, LeavesOutWhatCannotStand)
{
    build({{.guid = 1, .kind = 500, .x = 1, .z = 1},                  // no such kind
           {.guid = 2, .kind = House, .x = 1, .z = 1},                //
           {.guid = 3, .kind = Tree, .x = 2, .z = 1},                 // on the house
           {.guid = 4, .kind = House, .x = 19, .z = 1},               // half of it beyond the map
           {.guid = 5, .kind = Tree, .x = 3, .z = -1},                //
           {.guid = 6, .kind = Workshop, .x = 5, .z = 5, .level = 3}, // no such level
           {.guid = 7, .kind = LostHouse, .x = 8, .z = 8},            // people live there, though it isn't seen
           {.guid = 8, .kind = Tree, .x = 4, .z = 1}});
    EXPECT_EQ(units->HaveUnitCountAll(), 2);
    EXPECT_TRUE(unit(2) && unit(8));
    // 5 from the house that stands and 7 from the one without a model. The house at the edge was
    // refused and adds nothing.
    EXPECT_EQ(user->GetPopulationLimit(), 12);
    EXPECT_EQ(takeReports().size(), 5u);

    units->DeleteAllFieldUnit();
    build({});
    EXPECT_EQ(units->HaveUnitCountAll(), 0);
    // An empty list counts as a finished town, but it is reported.
    EXPECT_EQ(takeReports().size(), 1u);
}

// Merged units aren't placed, which is why all four can share cell (0, 0) without a report. What
// they give is still added up: the finished house its 5 people and 3 happiness, the well its 20.
// The unfinished house adds neither, and the tree's 2 happiness is left out.
TEST_F(UnitManager, CountsWhatBecameAPartOfAnother)
{
    build({{.guid = 1, .kind = House, .merged = 1},
           {.guid = 2, .kind = House, .built = "300101120000", .merged = 1},
           {.guid = 3, .kind = Well, .merged = 1},
           {.guid = 4, .kind = Tree, .merged = 1}});
    EXPECT_EQ(units->HaveUnitCountAll(), 0);
    EXPECT_EQ(user->GetPopulationLimit(), 5);
    EXPECT_EQ(user->GetPublicPopulationLimit(), 20);
    EXPECT_EQ(user->GetHappyPoint(), 103);
    EXPECT_EQ(_fieldUnitShop_DB.find(House).buildCount, 1);
    EXPECT_EQ(_fieldUnitShop_DB.find(Tree).buildCount, 0);
}

TEST_F(UnitManager, CountsHousesForTheShop)
{
    // Asks the table anew at each call and returns a copy; a row kept from before would go on
    // showing old counts.
    const auto house = [] { return _fieldUnitShop_DB.find(House); };
    build({{.guid = 1, .kind = House, .x = 0}, {.guid = 2, .kind = House, .x = 2}, {.guid = 3, .kind = House, .x = 4}});
    EXPECT_EQ(unit(1)->build_gold, 100);
    EXPECT_EQ(unit(2)->build_gold, 200);
    EXPECT_EQ(unit(3)->build_gold, 200) << "the last price holds for all that follow";
    EXPECT_EQ(house().buildCount, 3);

    units->DeleteAllFieldUnit();
    build({{.guid = 1, .kind = House}});
    units->LevelUpBuildingNameList(5, false);
    // The delete and the single house leave one of two allowed, so the shop can still offer a
    // second.
    EXPECT_EQ(house().buildMaxCount, 2);
    EXPECT_EQ(house().new_state, 1) << "there may be another one";
    const auto store = [](const char* list) { DBCallBack_GetUserInventory(parseAnswer(list, "storage")); };
    // Each entry is an id and a kind, so this is one house and one tree in storage. Stored units
    // count like standing ones: 1 + 1 reaches the limit of 2 and the mark goes out.
    store(R"({"data": [["5", 4], ["6", 9]]})");
    EXPECT_EQ(house().buildCount, 2);
    EXPECT_EQ(house().new_state, 0);
    EXPECT_EQ(_fieldUnitShop_DB.find(Tree).buildCount, 1);
    // A new answer replaces the stored part of the counts. If it were added instead, the house
    // would stay at 2.
    store(R"({"data": []})");
    EXPECT_EQ(house().buildCount, 1);
    EXPECT_EQ(_fieldUnitShop_DB.find(Tree).buildCount, 0);
}

// To its right, to its left, before it and behind it. Decorations and the first of a type come where the player looks.
TEST_F(UnitManager, OffersGroundBesideTheLastOfItsType)
{
    constexpr int meadow = 1;
    const vec3 whereThePlayerLooks(0);
    _fieldUnit_DB.change(House)->ground = meadow;
    std::vector<Told> town{{.guid = 1, .kind = House, .x = 2, .z = 2}, {.guid = 2, .kind = House, .x = 8, .z = 5}};
    // The last house covers (8, 5) and (9, 5), so its neighbours of the same size start at column
    // 10 or 6, or in row 6 or 4. Each round takes the cell just offered with a tree, which pushes
    // the next offer to the following side. With all four taken the first is offered again.
    for (const Cell free : {Cell{10, 5}, {6, 5}, {8, 6}, {8, 4}, {10, 5}}) // the last time all are taken
    {
        SCOPED_TRACE(town.size());
        build(town);
        // Each build makes a new map, so the fog has to be cleared again in every round before
        // ground is asked for.
        for (int column = 0; column < 20; ++column)
            for (int row = 0; row < 10; ++row)
                FieldMapManager::Instance()->Set_Map_ATT_FOG_value(column, row, FOG_CLEAR);
        EXPECT_EQ(units->GetAsidePosForSameUnit(House, 0), cellCorner(free));
        EXPECT_EQ(units->GetAsidePosForSameUnit(Tree, 0), whereThePlayerLooks);
        EXPECT_EQ(units->GetAsidePosForSameUnit(Workshop, 0), whereThePlayerLooks);
        // Trees go in at the front to keep the house at (8, 5) the last of its type. The growing
        // size of the town keeps their guids apart.
        town.insert(town.begin(), {.guid = 10 + int(town.size()), .kind = Tree, .x = free.column, .z = free.row});
        units->DeleteAllFieldUnit();
    }
    takeReports(); // the last tree has found no room
}

// The state is switched before anything is asked or built, since both depend on it: the request
// carries the friend's id, and the units are put up without adding to the player's own sums.
TEST_F(UnitManager, ChangesNothingOfThePlayersInAFriendsTown)
{
    AskedServer server;
    const auto state = StateManager::Instance();
    state->curRunFieldState = RUN_FRIEND_FIELD;
    state->visitfriendData.friendUserId = 77;
    DBSend_Get_Funit();
    EXPECT_EQ(server.asked(), std::vector<std::string>{R"(map ["77","1"])"});

    build(
        {{.guid = 1, .kind = House, .x = 0}, {.guid = 2, .kind = House, .x = 2}, {.guid = 3, .kind = Hennery, .x = 4}});
    EXPECT_EQ(units->HaveUnitCountAll(), 3);
    // In the player's own town the second house would cost 200. Here houses aren't counted, so
    // each gets the first price.
    EXPECT_EQ(unit(2)->build_gold, 100);
    EXPECT_EQ(user->GetPopulationLimit(), 0);
    EXPECT_EQ(user->GetHappyPoint(), 100);
    EXPECT_EQ(_fieldUnitShop_DB.find(House).buildCount, 0);
    // The friend's hennery is idle as well, but it isn't the player's to fill.
    EXPECT_TRUE(units->_needProductV10List.empty());
}

// They come without the server, give way to one another, and leave no invisible obstacle.
TEST_F(UnitManager, SeasonsPutUpBuildings)
{
    build({{.guid = 1, .kind = House, .x = 0}});
    const auto typeAt = [](int x, int z) { return FieldMapManager::Instance()->Get_Map_OBJ_DATA(x, z).object_type; };
    // The last argument is the level, which picks the model ending in "_02".
    units->CreateEventUnit_Active(EventMall, {5, 0, 3}, 0, 2);
    units->CreateEventUnit_Active(EventInfo, {8, 0, 3}, 0, 1);
    const FieldUnitPtr mall = units->GetUnitOfType(FIELD_EVENT_MALL);
    ASSERT_TRUE(mall);
    EXPECT_TRUE(mall->cur_Prefab->name.ends_with("mall_001_02")) << mall->cur_Prefab->name;
    EXPECT_EQ(typeAt(5, 3), FIELD_EVENT_MALL);

    // Putting up the same kind elsewhere takes the old one away, and its former cell must be free
    // again.
    units->CreateEventUnit_Active(EventInfo, {9, 0, 5}, 0, 1);
    EXPECT_EQ(typeAt(8, 3), FIELD_NONE);
    EXPECT_EQ(typeAt(9, 5), FIELD_EVENT_INFO);
    units->CreateEventUnit_Active(EventMall, {0, 0, 0}, 0, 1); // there stands a house
    EXPECT_EQ(takeReports().size(), 1u);
    units->DeleteAllSeasonEventUnit();
    EXPECT_EQ(typeAt(5, 3), FIELD_NONE);
    EXPECT_EQ(units->HaveUnitCountAll(), 2) << "the house, and what tells of the next event";
}

// Unit 1 holds wheat with no end time, so it is ready to be collected; units 2 and 3 are idle, and
// unit 4 is still being built. The search prefers the kind asked for. For collecting and producing
// it falls back on another kind, but not for finished buildings.
TEST_F(UnitManager, FindsWhoCouldWork)
{
    const Json wheat = {Wheat, "", 0, 3, 4, 1, 0, 0, 0};
    build({{.guid = 1, .kind = Workshop, .x = 0, .slots = Json::array({wheat})},
           {.guid = 2, .kind = Field, .x = 2},
           {.guid = 3, .kind = Hennery, .x = 3},
           {.guid = 4, .kind = Workshop, .x = 4, .built = "300101120000"}});
    const auto find = [&](int kind, const char* state) { return units->FieldProductStateUnitByIndex(kind, state); };
    EXPECT_EQ(find(Workshop, "MtrlReap"), unit(1));
    EXPECT_EQ(find(Field, "MtrlReap"), unit(1)) << "another kind will do";
    EXPECT_EQ(find(Field, "MtrlProduct"), unit(2));
    // Neither workshop can take work: one still holds its wheat and the other isn't built. The
    // field and the hennery could, and the later of them is returned.
    EXPECT_EQ(find(Workshop, "MtrlProduct"), unit(3)) << "the last that could";
    EXPECT_EQ(find(Workshop, "BuildOk"), nullptr);
    unit(4)->pro_state = BUILDING_STATE_COMPLET_TOUCH;
    EXPECT_EQ(find(Workshop, "BuildOk"), unit(4));
    EXPECT_EQ(find(Field, "BuildOk"), nullptr);
    // Waiting to be touched isn't complete yet, so this still finds unit 1 and not unit 4.
    EXPECT_EQ(units->CompletedFieldUnitByIndex(Workshop), unit(1));
    EXPECT_EQ(units->GetUnitByBuildState(FIELD_FACTORY_V1), unit(4));
}

TEST_F(UnitManager, AsksForAnOrderInEachFreePlaceOfTheDragon)
{
    const auto game = GameDataManager::Instance();
    game->goblin_init_slot = 2;
    // At level 5 the slots for levels 3 and 5 are open and the one for 6 is not. With the 2 from
    // the start that makes 4 places.
    game->goblin_slot_level = {3, 5, 6};
    units->_fieldSellproductList_DB = {{2, {.whaleDeliveryWaitTime = 9}}};
    units->FieldSellproductListAdd(); // there is no dragon yet
    EXPECT_EQ(units->_fieldSellproductList_DB.size(), 1u);
    build({{.guid = 1, .kind = Dragon}});
    units->FieldSellproductListAdd();
    // The new orders come with the server's answers, which take a moment to arrive.
    player.wait(0.5);
    EXPECT_EQ(units->_fieldSellproductList_DB.size(), 4u);
    // The order that was already in place 2 is kept; only the three free places are filled.
    EXPECT_EQ(units->_fieldSellproductList_DB[2].whaleDeliveryWaitTime, 9);
}

TEST_F(UnitManager, PutsUpItsOwnBuildingsForSomeLevels)
{
    My<PlannedUnits>().userADUnitData = {1, 2, 3, 1}; // the second is for higher levels, and there is no third
    tell({{.guid = 1, .kind = Tree}});
    units->Add_ADUnit();
    // The tree and planned unit 1 twice; ids 2 and 3 add nothing to the list.
    EXPECT_EQ(units->_fieldUnit_NetList.size(), 3u);
    // Takes every 1 out of the saved ids, but both units stay in the list already loaded. They
    // share cell (7, 7), so the first one stands and the second is reported.
    units->Sub_ADUnit(1);
    EXPECT_EQ(My<PlannedUnits>().userADUnitData, (std::vector{2, 3}));
    units->InstanceUnitObjects();
    EXPECT_EQ(FieldMapManager::Instance()->Get_Map_OBJ_DATA(7, 7).object_type, FIELD_DECO);
    EXPECT_EQ(units->HaveUnitCountAll(), 2);
    EXPECT_EQ(takeReports().size(), 1u) << "nothing stands twice in one place";
}

TEST_F(UnitManager, HappinessAddsToWhatDeliveriesTeach)
{
    GameDataManager::Instance()->happyPointDataList = {{0, 49, 0}, {50, 100, 15}};
    units->_fieldSellproductList_DB[1].reward_xp = 7;
    units->elephantshop_DB[3].mtrlInfoList = {{.product_reward_xp = 20}};
    units->_whaleShopProduct_DB.order_material_info = {{.product_reward_xp = 1}};
    const struct
    {
        int level, happiness;
        std::array<int, 3> extra;
    } cases[] = {{11, 80, {2, 3, 1}}, {11, 30, {0, 0, 0}}, {10, 80, {0, 0, 0}}};
    for (const auto& [level, happiness, extra] : cases)
    {
        user->UserLevel() = level;
        user->cur_UserData.happyPoint = happiness;
        units->ComputeDragonStoreExtraXP();
        units->ComputeElephantStoreExtraXP(3);
        units->ComputeElephantStoreExtraXP(4); // there is no such board
        units->ComputeWhaleStoreExtraXP();
        const std::array<int, 3> found{units->_fieldSellproductList_DB[1].happy_reward_xp,
                                       units->elephantshop_DB[3].mtrlInfoList[0].product_happy_reward_xp,
                                       units->_whaleShopProduct_DB.order_material_info[0].product_happy_reward_xp};
        EXPECT_EQ(found, extra) << level << ", " << happiness;
    }
}

} // namespace
