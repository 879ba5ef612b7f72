// Maps that were drawn with the editor Tiled.
#include <gtest/gtest.h>

#include "devtools/mapimport/tile_samples.h"
#include "devtools/mapimport/tiled_tilemaps.h"
#include "engine/files.h"
#include "engine/json.h"
#include "engine/report.h"
#include "engine/runtime.h"
#include "engine/text.h"
#include "game/start_game.h"
#include "town/fighters/field_event_manager.h"

namespace
{

using namespace quillhaven;

std::string tilesOf(const std::vector<int>& gids)
{
    std::string tiles;
    for (const int gid : gids)
        tiles += "<tile gid=\"" + std::to_string(gid) + "\"/>";
    return "<data>" + tiles + "</data>";
}

// Three columns and two rows. The second set has a tree, a place and a house.
std::string drawnTown(const std::string& layers, const std::string& size = R"(width="3" height="2")")
{
    // The ids count from 0 within their set, and this set begins at 17, so a layer names the tree
    // 17, the place 18 and the house 19.
    const auto thing = [](int id, int kind, int index) {
        return formatText(R"(<tile id="{0}"><properties><property name="field_att_type" value="{1}"/>)"
                          R"(<property name="event_index" value="{2}"/></properties></tile>)",
                          id, kind, index);
    };
    // A tile takes 16 + 2 pixels here, so the picture of 144 by 36 holds 8 columns and 2 rows.
    // These 16 tiles have the numbers 1 to 16, right up to the next set.
    return "<?xml version=\"1.0\"?><map " + size + R"( tilewidth="16" tileheight="16">
        <tileset name="ground" firstgid="1" tilewidth="16" tileheight="16" spacing="2" margin="1">
            <image source="ground.png" width="144" height="36"/></tileset>
        <tileset name="things" firstgid="17" tilewidth="16" tileheight="16"><image source="things.png" width="64" height="16"/>)" +
           thing(0, 0, 61) + thing(1, 1, 7) + thing(2, 2, 20) + "</tileset>" + layers + "</map>";
}

std::string layer(const std::string& name, const std::vector<int>& gids)
{
    return "<layer name=\"" + name + "\">" + tilesOf(gids) + "</layer>";
}

// Members are made in the order they stand in, so the runtime is there before world() is asked for
// the town. The constructor's body comes last and drops the reports of that start.
class TiledTown : public testing::Test
{
protected:
    TiledTown() { takeReports(); }

    bool import(const std::string& document)
    {
        town.tiledXMLFile = document;
        return town.ReloadMap();
    }

    Runtime game{gameSettings()};
    TiledTilemaps_tri& town = world().create("Town").add<TiledTilemaps_tri>();
};

TEST_F(TiledTown, LayersSayWhatItsCellsAreLike)
{
    // A layer of an unknown name goes on with what is in the way.
    ASSERT_TRUE(import(drawnTown(layer("ground", {1, 9, 0, 1, 1, 1}) + layer("object", {0, 17, 0, 0, 0, 0}) +
                                 layer("hedges", {0, 0, 0, 2, 0, 0}) + layer("fog", {3, 0, 0, 0, 0, 0}))));
    const TilemapsInfo& cells = town.layers_Att;
    EXPECT_EQ(cells.Get_MapWidth(), 3);
    EXPECT_EQ(cells.Get_Map_ATT_FOG(0, 0), 3);
    std::string open;
    // A cell is open unless the object layer or the hedges have something on it: 17 lies on cell 1
    // and 2 on cell 3.
    for (int cell = 0; cell < 6; ++cell)
        open += cells.Get_Map_ATT_BUILD(cell % 3, cell / 3) ? '.' : '#';
    EXPECT_EQ(open, ".#.#.."); // nothing lies on the third one, but one can walk there

    const auto meshes = town.object().getBelow<Mesh>(true);
    ASSERT_EQ(meshes.size(), 2u);
    // Five ground tiles and one hedge make 6 squares of 4 corners each. The tree and the fog add
    // none.
    EXPECT_EQ(meshes[0]->vertices.size(), 4u * 6); // the ground and the hedge
    EXPECT_EQ(meshes[1]->vertices.size(), 0u);
    EXPECT_EQ(meshes[0]->vertices[0], vec3(0, -0.1f, -1));
    // The ninth tile begins the second row of the picture.
    EXPECT_NEAR(meshes[0]->uvs[4].x, 1 / 144.f + town.BleedingOffset, 1e-5);
    // The tile starts at pixel 1 + 18 = 19 and ends at 35, counted from the top, and its first
    // corner is the lower left one. BleedingOffset moves both values inwards.
    EXPECT_NEAR(meshes[0]->uvs[4].y, 35 / 36.f - town.BleedingOffset, 1e-5);
}

TEST_F(TiledTown, IsAsLargeAsItsPixelsWhenItIsShownAsDrawn)
{
    auto& plain = world().create("Map").add<TiledTilemaps>();
    plain.tiledXMLFile = drawnTown(layer("object", {0, 2, 0, 0, 0, 0}));
    ASSERT_TRUE(plain.ReloadMap());
    const Mesh& ground = *plain.object().getBelow<Mesh>(true).front();
    // Sixteen pixels become 0.25, so the tile in column 1 reaches from 0.25 to 0.5.
    const std::vector<vec3> corners{{0.25f, -0.1f, 0}, {0.5f, -0.1f, 0}, {0.25f, -0.1f, 0.25f}, {0.5f, -0.1f, 0.25f}};
    EXPECT_EQ(ground.vertices, corners);
}

TEST_F(TiledTown, IsWrittenAsMapFiles)
{
    const auto folder = std::filesystem::temp_directory_path() / "tiled_town";
    // The place is in cell 1 and the house in cell 4, which is column 4 % 3 = 1 and row 4 / 3 = 1.
    ASSERT_TRUE(import(drawnTown(layer("ground", {1, 1, 1, 1, 1, 1}) + layer("object", {17, 18, 0, 0, 19, 0}) +
                                 layer("fog", {5, 0, 0, 0, 0, 0}))));
    for (int time = 0; time < 2; ++time) // the second one takes the place of the first
        ASSERT_TRUE(town.Save(folder));
    const auto rows = [&](const char* file, const char* list) {
        return Json::parse(Folder(folder).read(file).value())[list];
    };
    EXPECT_EQ(rows("rvt_fieldtile_map.json", "fieldtile").size(), 3u);
    EXPECT_EQ(rows("rvt_nature_map.json", "fieldnature")[0]["nature_index"], 61);
    EXPECT_EQ(rows("rvt_unit_map.json", "unitmap"),
              Json::parse(R"([{"unit_index": 20, "pos_x": 1, "pos_z": 1, "rotate": 0}])"));
    EXPECT_EQ(rows("rvt_fog_area_map.json", "AreaInfo")[0]["areaIndex"], 5);
    // Places are looked up in the manager, not in a file. One entry after two saves shows that the
    // list is filled anew rather than added to.
    const auto& events = FieldEventManager::Instance()->_fieldEvent_MapList;
    ASSERT_EQ(events.size(), 1u);
    EXPECT_EQ(events[0].event_index, 7);
    EXPECT_EQ(events[0].pos_x, 1);
    std::filesystem::remove_all(folder);
}

TEST_F(TiledTown, StaysAsItIsWhenADocumentIsDamaged)
{
    // The fog of 4 is the mark of the good map. No damaged document below has a fog layer, so it
    // can only come from here.
    ASSERT_TRUE(import(drawnTown(layer("fog", {4, 0, 0, 0, 0, 0}))));
    const std::string ground = layer("ground", {1, 1, 1, 1, 1, 1});
    for (const std::string& damaged :
         {std::string(), std::string("<map"), std::string("<town/>"), drawnTown(ground, R"(width="0" height="2")"),
          drawnTown(ground, R"(width="3")"), drawnTown("<layer><data/></layer>"),
          drawnTown(R"(<layer name="ground"><data><tile/></data></layer>)"), drawnTown(layer("ground", {99})),
          drawnTown(layer("object", {1})), drawnTown(ground + R"(<tileset name="more" firstgid="3" tilewidth="16"
              tileheight="16"><image source="" width="16" height="16"/></tileset>)")})
    {
        EXPECT_FALSE(import(damaged)) << damaged;
        EXPECT_EQ(town.layers_Att.Get_Map_ATT_FOG(0, 0), 4);
        // takeReports() also empties the list, so each document has to bring exactly one report of
        // its own.
        EXPECT_EQ(takeReports().size(), 1u) << damaged;
    }
}

} // namespace
