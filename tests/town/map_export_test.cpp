/*
 * Checks that the map files written by MapExport have the exact text expected and load into the
 * game's own tables, and that fog pieces are chosen by neighbouring blocks. Things are added from
 * scene positions or from cells, a save call writes one file per kind, and the test reads it back
 * from a temporary folder.
 */
#include <gtest/gtest.h>

#include "town/ground/map_export.h"

#include "engine/json.h"
#include "engine/report.h"
#include "engine/runtime.h"
#include "town/ground/tilemaps_info.h"

namespace
{

using namespace quillhaven;

TEST(MapExport, TheGameReadsWhatTheEditorWrites)
{
    Runtime game({});
    const std::filesystem::path folder = std::filesystem::temp_directory_path() / "map";
    // Reads the file afresh on each call; a missing one gives an empty text, which no comparison
    // here accepts.
    const auto written = [&](const char* name) { return Folder(folder).read(name).value_or(""); };
    MapExport map(folder);

    // Saved before anything is added: an empty list must still be complete JSON.
    map.SaveFileBushMap();
    EXPECT_EQ(written("rvt_fieldbush_map.json"), "{\n\"fieldbush\" : [\n]\n}\n");
    // Scene positions lose their sign and fraction: -3.7, -5.2 becomes block 3, 5. The next bush
    // falls on the same block and is dropped, so state 1 stays.
    map.AddBushFromScene(2, 1, {-3.7f, 0, -5.2f});
    map.AddBushFromScene(4, 0, {3, 0, -5});
    map.SaveFileBushMap();
    ASSERT_TRUE(fieldBushList.loadText(written("rvt_fieldbush_map.json")));
    EXPECT_EQ(fieldBushList.first().pos_x, 3);
    EXPECT_EQ(fieldBushList.first().pos_z, 5);
    EXPECT_EQ(fieldBushList.first().bush_state, 1);
    EXPECT_EQ(fieldBushList.size(), 1u) << "a block has one bush, the first";

    map.AddFieldTileListFromScene(false, true, 20, {3, 1, -4});
    map.AddFieldTileListFromScene(true, false, 10, {4, 0, -4});
    map.SaveFileTileMap();
    EXPECT_EQ(written("rvt_fieldtile_map.json"),
              "{\n\"fieldtile\" : [\n"
              R"({"pos_x":3,"pos_z":4,"walkable":false,"buildable":true,"move_weight":20})"
              "\n,\n"
              R"({"pos_x":4,"pos_z":4,"walkable":true,"buildable":false,"move_weight":10})"
              "\n]\n}\n");
    EXPECT_TRUE(fieldTiieList.loadText(written("rvt_fieldtile_map.json")));

    // The height of the position, 1.5, is kept in pos_height with its fraction.
    map.AddNatureListFromScene({.local_guid = 9, .unit_size_type = 12}, {7, 1.5f, -8});
    map.SaveFileNatureMap();
    ASSERT_TRUE(fieldNatureList.loadText(written("rvt_nature_map.json")));
    EXPECT_EQ(fieldNatureList.first().unit_size_type, 12);
    EXPECT_EQ(fieldNatureList.first().pos_height, 1.5);

    // This one takes cells as they are and writes rotate 0; the scene variant converts a position
    // and takes the angle.
    map.AddUnitFromMap(20, 7, 8);
    map.AddUnitFromScene(50, {3.7f, 0, -4.2f}, 90);
    map.SaveFileUnitMap();
    EXPECT_EQ(written("rvt_unit_map.json"), "{\n\"unitmap\" : [\n"
                                            R"({"unit_index":20,"pos_x":7,"pos_z":8,"rotate":0})"
                                            "\n,\n"
                                            R"({"unit_index":50,"pos_x":3,"pos_z":4,"rotate":90})"
                                            "\n]\n}\n");

    map.AddFieldAreaListFromScene({5, 0, -10}, 7);
    map.AddFieldAreaListFromScene({10, 0, -10}, 8);
    map.SaveFileFogAreaMap({1, 80, 60, 5});
    EXPECT_EQ(written("rvt_fog_area_map.json"), "{ \n \"MapAreaHeader\" : [\n"
                                                R"({"map_number":1,"area_width":80,"area_height":60,"area_size":5})"
                                                "\n]\n,\n\n\"AreaInfo\" : [\n"
                                                R"({"area_x":5,"area_z":10,"areaIndex":7})"
                                                "\n, \n\n"
                                                R"({"area_x":10,"area_z":10,"areaIndex":8})"
                                                "\n\n\n]\n}\n");
    // One file holds two tables, and each loader picks its own list from it.
    EXPECT_TRUE(areaList.loadText(written("rvt_fog_area_map.json")));
    EXPECT_TRUE(mapAreaHeader.loadText(written("rvt_fog_area_map.json")));
    std::filesystem::remove_all(folder);
}

TEST(FogPieces, FollowFromTheNeighboursInTheSameArea)
{
    TilemapsInfo map;
    // Blocks of five cells, three across and two down. 0, 5 has no area, and 10, 5 belongs to
    // another one.
    map.CreateFieldMap(15, 10, {{0, 0, 1}, {5, 0, 1}, {10, 0, 1}, {5, 5, 1}, {10, 5, 2}});
    // Same-area neighbours on three sides, left, right and below, give piece 5.
    EXPECT_EQ(ComputFogShapeInfo(map, 5, 0), (FogTileInfo{5, 270}));
    // Only the block above matches here, and only the left one for 10, 0: the same piece 2, turned
    // differently.
    EXPECT_EQ(ComputFogShapeInfo(map, 5, 5), (FogTileInfo{2, 180}));
    EXPECT_EQ(ComputFogShapeInfo(map, 10, 0), (FogTileInfo{2, 90}));
    // Alone in area 2, so it gets the single piece.
    EXPECT_EQ(ComputFogShapeInfo(map, 10, 5), (FogTileInfo{1, 0}));
}

} // namespace
