// A town that has grown for years, beside one half that size: entering it, and a frame of it at the widest view.
#include <benchmark/benchmark.h>

#include "bench/limits.h"
#include "data/game_data_manager.h"
#include "data/local_json_call_manager.h"
#include "engine/json.h"
#include "game/start_game.h"
#include "net/db_send_manager.h"
#include "production/inventory.h"
#include "production/material_stock.h"
#include "production/material_tables.h"
#include "production/product_manager.h"
#include "production/ui_product_drag.h"
#include "town/input/action_cam.h"
#include "town/input/field_drag_script.h"
#include "town/input/field_input_manager.h"
#include "town/map/field_map_manager.h"
#include "town/map/field_unit_manager.h"
#include "ui/open_screen.h"

namespace
{

using namespace quillhaven;

constexpr int rowsOfTables = 1500;

// The kinds that there are, again and again under new numbers.
Json grow(Json rows, const char* key)
{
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

class GrownTown
{
public:
    explicit GrownTown(int units)
    {
        growTables();
        for (int i = 0; i < 3; ++i)
            game.frame(0.02); // until the screen is measured
        told_ = parseAnswer(Json{{"data", plan(units)}}.dump(), "bench");
    }

    void enter()
    {
        FieldUnitManager::Instance()->LoadUnitListFromMsgPack(told_);
        FieldUnitManager::Instance()->InstanceUnitObjects();
    }
    void clear()
    {
        FieldUnitManager::Instance()->DeleteAllFieldUnit();
        const auto map = FieldMapManager::Instance();
        map->CreateFieldMap("fog_area_map_110");
        for (int row = 0; row < map->Get_MapHeight(); row += TilemapsInfo::fog_area_size)
            for (int column = 0; column < map->Get_MapWidth(); column += TilemapsInfo::fog_area_size)
                map->Set_Map_ATT_FOG_value_Area(column, row, FOG_CLEAR);
    }

    Runtime game{[] {
        RuntimeSettings settings = gameSettings();
        settings.width = 1920;
        settings.height = 1080;
        return settings;
    }()};

private:
    // Streets between rows of houses, fields, workshops and gardens: half of all are roads, walls and decorations.
    static Json plan(int units)
    {
        constexpr int road = 50, wall = 56, tree = 62, house = 20, field = 39, workshop = 42;
        Json town = Json::array();
        const auto add = [&](int kind, int column, int row, Json products = Json::array()) {
            if (int(town.size()) < units)
                town.push_back({town.size() + 1, kind, 1, 0, column, 0, row, kind == road ? 3 : 0, "", 0, 2,
                                std::move(products), 0, "", 0, 0});
        };
        for (int row = 0; row < 78; row += 3)
            for (int column = 0; column < 78; column += 2)
            {
                const int building = column % 20 == 0 ? workshop : column % 4 == 0 ? field : house;
                add(road, column, row);
                add(column % 6 == 0 ? wall : column % 6 == 2 ? tree : road, column + 1, row);
                add(building, column, row + 1, building == field ? Json{{1, "", 0, 2, 1, 1, 0, 0, 0}} : Json::array());
            }
        return town;
    }

    Answer told_;
    const bool started_ = (startGame(), true);
};

void EnterTown(benchmark::State& state)
{
    GrownTown town(int(state.range(0)));
    for (auto _ : state)
    {
        state.PauseTiming();
        town.clear();
        state.ResumeTiming();
        town.enter();
    }
    if (FieldUnitManager::Instance()->HaveUnitCountAll() != state.range(0))
        state.SkipWithError("Some units are missing.");
}

void FrameOfTown(benchmark::State& state)
{
    GrownTown town(int(state.range(0)));
    town.clear();
    town.enter();
    Object& look = world().create("LookObject");
    look.setPosition({40, 0, -40});
    look.setAngles({0, 315, 0});
    Object& eye = world().create("Camera");
    eye.add<Camera>().main = true;
    actionCam& camera = eye.add<actionCam>();
    camera.field_look_object = look;
    camera.cam_dist = 1.8f;
    town.game.drawing = true;
    town.game.frame(0.02); // draws pictures
    for (auto _ : state)
        town.game.frame(0.02);
}

// Reaps all fields of a square and sows them again, each in one sweep; 100 fields beside 400.
void SweepOverFields(benchmark::State& state)
{
    const int side = int(state.range(0));
    GrownTown town(0);
    town.clear();
    town.game.frame(0.02);
    Json fields = Json::array({{1, 7, 1, 0, 70, 0, 70, 0, "", 0, 0, Json::array(), 0, "", 0, 0}}); // and a storehouse
    for (int i = 0; i < side * side; ++i)
        fields.push_back({i + 2, 39, 1, 0, i % side * 2, 0, i / side * 2, 0, "", 0, 1,
                          Json{{1, "", 0, 2, 1, 1, 0, 0, 0}}, 0, "", 0, 0});
    const auto units = FieldUnitManager::Instance();
    units->LoadUnitListFromMsgPack(parseAnswer(Json{{"data", fields}}.dump(), "bench"));
    units->InstanceUnitObjects();
    GameDataManager::Instance()->gExtraWareVolume = 1'000'000'000;
    ProductManager::Instance()->FarmProductDataLevelSet();
    InsertMaterialInven(1, 1, true);
    DBSendManager::Instance()->isNetworkError = true; // nobody listens

    const auto hand = FieldInputManager::Instance();
    const auto panel = UiManager::Instance()->GetUIProductDragScrt();
    const FieldUnitPtr first = units->GetProductUnitListByIndex(39).front();
    const auto sweep = [&](e_EditMode mode) {
        panel->StartProductDrag(first, mode == e_EditMode::Havesting);
        panel->ProductItemSet(1);
        hand->BeginSweep(mode);
        const auto finger = hand->object().get<FieldDragScript>();
        for (int row = 0; row < side; ++row)
            for (const int end : {0, 1}) // there and back
                finger->AddMoveTarget({(row + end) % 2 * (side * 2 - 1) + 0.5f, 0, -row * 2 - 0.5f});
        panel->ProductDragEnd();
    };
    for (auto _ : state)
    {
        sweep(e_EditMode::Havesting);
        sweep(e_EditMode::Seeding);
        state.PauseTiming();
        town.game.frame(0.02);
        for (const FieldUnitPtr& field : units->GetProductUnitListByIndex(39))
            field->pMtrlData[0].MtrlCompletTime = {};
        state.ResumeTiming();
    }
    state.counters["goods"] = MaterialInvenCountByIndex(1);
}

BENCHMARK(SweepOverFields)->Arg(10)->Arg(20);
BENCHMARK(EnterTown)->Arg(1500)->Arg(3000);
BENCHMARK(FrameOfTown)->Arg(1500)->Arg(3000);
const Limits limits{{"SweepOverFields/10", 10ms}, {"SweepOverFields/20", 5, "SweepOverFields/10"},
                    {"EnterTown/1500", 80ms},     {"EnterTown/3000", 2.5, "EnterTown/1500"},
                    {"FrameOfTown/1500", 80ms},   {"FrameOfTown/3000", 2.2, "FrameOfTown/1500"}};

} // namespace
