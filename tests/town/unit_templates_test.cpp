#include <gtest/gtest.h>

#include "town/units/unit_templates.h"

#include "data/resource_paths.h"
#include "engine/animation/animator.h"
#include "engine/field/field_sprite.h"
#include "engine/field/footprint.h"
#include "engine/field/hit_box.h"
#include "engine/report.h"
#include "game/start_game.h"
#include "server/town/first_town.h"
#include "town/ground/map_files.h"
#include "town/units/field_road_script.h"
#include "town/views/field_unit_object.h"
#include "town/views/unit_frame_script.h"
#include "town/views/unit_model_script.h"

namespace
{

using namespace quillhaven;

const Folder tables("content/tables"); // as the server reads them

class UnitTemplatesTest : public testing::Test
{
protected:
    UnitTemplatesTest()
    {
        takeReports();
        layoutMaker = makeUnitTemplate;
        EXPECT_TRUE(_fieldUnit_DB.loadText(tables.read("town/fieldunitdata.json").value()));
    }
    ~UnitTemplatesTest() override { EXPECT_EQ(takeReports(), std::vector<std::string>{}); }

    static Ref<Object> make(const std::string& model)
    {
        return instantiate(ResourcePaths::unitPrefabResUrl + model, {});
    }

    Runtime game{gameSettings()};
};

TEST_F(UnitTemplatesTest, EveryKindHasItsOwnLookInAllStates)
{
    std::map<std::string, std::string> modelsByPicture;
    for (const FieldUnitData_DB& unit : _fieldUnit_DB)
        for (const char* variant : {"", "_flip", "_02"})
        {
            const std::string name = unit.model_name + variant;
            const auto made = make(name);
            ASSERT_TRUE(made) << name;
            EXPECT_TRUE(made->get<FieldUnitObject>()) << name;
            EXPECT_EQ(bool(made->get<FieldRoadScript>()), unit.unit_type == FIELD_ROAD) << name;
            EXPECT_TRUE(made->child("Holder")->get<unit_frame_script>()) << name;
            EXPECT_TRUE(made->child("Holder/Model")->get<unit_model_script>()) << name;
            EXPECT_EQ(made->child("Holder")->get<Footprint>()->area().columns,
                      variant == std::string("_flip") ? unit.build_size_z : unit.build_size_x);

            std::string look;
            for (const auto& sprite : made->getBelow<FieldSprite>(true))
            {
                EXPECT_TRUE(pictures().find(sprite->atlas, sprite->picture)) << name << ": " << sprite->picture;
                look += sprite->picture + " ";
            }
            const auto [other, isNew] = modelsByPicture.try_emplace(look, unit.model_name);
            EXPECT_TRUE(isNew || look.empty() || other->second == unit.model_name)
                << name << " looks like " << other->second;
        }
}

TEST_F(UnitTemplatesTest, EveryOfferHasItsPictureInTheShop)
{
    EXPECT_TRUE(_fieldUnitShop_DB.loadText(tables.read("town/unitshop.json").value()));
    for (const FieldUnitShopData_DB& offer : _fieldUnitShop_DB)
        EXPECT_TRUE(pictures().find("UI/IconBuildTb_Texture", offer.model_name)) << offer.model_name;
}

TEST_F(UnitTemplatesTest, ATowerStandsUnderItsRoofAtEveryHeight)
{
    const auto model = make("brick_tower_001")->child("Holder/Model");
    const auto touched = model->getBelow<HitBox>().front();
    const float aboveRoof = touched->size.y - model->child("unit_sub_01")->position().y;
    for (const int height : {5, 1, 2})
    {
        model->get<unit_model_script>()->UpdateTower(height);
        float top = 0;
        int storeys = 0;
        for (const auto& sprite : model->getBelow<FieldSprite>())
            if (sprite->picture == "brick_tower_storey")
                ++storeys, top = sprite->object().position().y + 1;
        EXPECT_EQ(storeys, height);
        EXPECT_FLOAT_EQ(model->child("unit_sub_01")->position().y, top);
        EXPECT_FLOAT_EQ(touched->size.y, top + aboveRoof);
    }
}

TEST_F(UnitTemplatesTest, DustFliesWhereABuildingChangesBehindItsCurtain)
{
    const auto curtain = make("U_ScreenCurtain_001/U_ScreenCurtain_001_3X2")->child("Holder/Model/unit_curtain");
    game.frame(0.05);
    EXPECT_EQ(curtain->get<Animator>()->current(), "still");
    for (int i = 0; i < 10; ++i)
        game.frame(0.05);
    EXPECT_EQ(curtain->get<Animator>()->current(), "shakes");
    const auto dust = world().find("Eff_UpgradeDust2X2");
    ASSERT_TRUE(dust);
    EXPECT_EQ(dust->worldPosition(), curtain->worldPosition());
}

TEST_F(UnitTemplatesTest, SkinsAndSitesAreMadeToMeasure)
{
    const std::pair<const char*, int> widths[] = {
        {"castle_winter_001", 5}, {"inn_winter_001", 3}, {"cottage_snow_001_flip", 2}, {"U_work_002_3X4", 3}};
    for (const auto& [name, width] : widths)
    {
        const auto made = make(name);
        ASSERT_TRUE(made) << name;
        EXPECT_EQ(made->child("Holder")->get<Footprint>()->area().columns, width) << name;
        EXPECT_TRUE(made->get<FieldUnitObject>()) << name;
    }
    EXPECT_FALSE(makeUnitTemplate("FieldObject/Building/castle_002"));
    EXPECT_FALSE(makeUnitTemplate("FieldObject/Bush/castle_001"));
}

class FirstTownTest : public UnitTemplatesTest
{
protected:
    using Place = std::pair<int, int>; // column and row

    struct Unit
    {
        const FieldUnitData_DB& kind;
        Place place;
        int look;
    };

    FirstTownTest()
    {
        for (const Json& unit : firstTown(tables, utcNow()))
            units.push_back({_fieldUnit_DB.find(unit[1]), {unit[4], unit[6]}, unit[7]});
    }

    template <class Visit>
    static void eachCell(const Unit& unit, const Visit& visit)
    {
        for (int row = 0; row < unit.kind.build_size_z; ++row)
            for (int column = 0; column < unit.kind.build_size_x; ++column)
                visit(Place(unit.place.first + column, unit.place.second + row));
    }

    std::vector<Unit> units;
};

TEST_F(FirstTownTest, StandsInTheOpenWithoutOverlap)
{
    EXPECT_TRUE(areaList.loadText(tables.read("town/fog_area_map_110.json").value()));
    EXPECT_TRUE(fieldTiieList.loadText(tables.read("town/fieldtile_map_110.json").value()));
    std::set<Place> free;
    for (const AreaInfo& area : areaList)
        for (int cell = 0; cell < 25 && area.areaIndex <= 2; ++cell)
            free.emplace(area.area_x + cell % 5, area.area_z + cell / 5);
    for (const FieldTiie& tile : fieldTiieList)
        free.erase({tile.pos_x, tile.pos_z});

    std::map<FIELD_UNIT_TYPE, int> counts;
    for (const Unit& unit : units)
    {
        ++counts[unit.kind.unit_type];
        eachCell(unit, [&](Place cell) {
            EXPECT_TRUE(free.erase(cell)) << unit.kind.model_name << " at " << cell.first << ", " << cell.second;
        });
        if (unit.kind.unit_type == FIELD_CASTLE)
        {
            EXPECT_EQ(unit.place, Place(1, 39)); // where fireworks rise
        }
    }
    for (const auto& [type, least] : {std::pair(FIELD_CASTLE, 1),
                                      {FIELD_STORAGE, 1},
                                      {FIELD_HOUSE, 4},
                                      {FIELD_FACTORY_V0, 2},
                                      {FIELD_FACTORY_V1, 1}})
        EXPECT_GE(counts[type], least) << type;
}

TEST_F(FirstTownTest, RoadsJoinAndLeadToAllBuildings)
{
    std::map<Place, int> roads;
    for (const Unit& unit : units)
        if (unit.kind.unit_type == FIELD_ROAD)
            roads[unit.place] = unit.kind.unit_index;

    const std::vector<std::string> looks{"",   "E",   "WE",   "W",   "N", "NE", "NWE", "NW",
                                         "NS", "NSE", "NWSE", "NWS", "S", "SE", "WSE", "WS"};
    for (const Unit& unit : units)
    {
        const auto [column, row] = unit.place;
        if (unit.kind.unit_type == FIELD_ROAD)
        {
            std::string joined;
            for (const auto& [side, next] : {std::pair('N', Place(column, row + 1)),
                                             {'W', {column - 1, row}},
                                             {'S', {column, row - 1}},
                                             {'E', {column + 1, row}}})
                if (roads.contains(next) && roads[next] == unit.kind.unit_index)
                    joined += side;
            EXPECT_EQ(looks.at(size_t(unit.look) - 1), joined) << column << ", " << row;
        }
        else if (unit.kind.check_road)
        {
            bool isReached = false;
            eachCell(unit, [&, column = column, row = row](Place cell) {
                for (const Place& next :
                     {Place(cell.first, row - 1), Place(cell.first, row + unit.kind.build_size_z),
                      Place(column - 1, cell.second), Place(column + unit.kind.build_size_x, cell.second)})
                    isReached |= roads.contains(next);
            });
            EXPECT_TRUE(isReached) << unit.kind.model_name << " at " << column << ", " << row;
        }
    }
}

} // namespace
