/*
 * Collects the contents of a map as JSON rows and writes each kind to a file of its own. The Add
 * methods turn world places into cells and append a row to the list of their kind; the Save
 * methods put that list into text and return whether the write succeeded. Saving doesn't empty a
 * list, so a second save writes the same rows again with whatever was added since.
 * ComputFogShapeInfo stands apart and picks the piece of fog that fits a block's neighbours.
 */
#include "town/ground/map_export.h"

#include <cmath>

#include "engine/json.h"
#include "town/ground/tilemaps_info.h"

namespace quillhaven
{

namespace
{

int cellAlong(float way)
{
    // The sign goes and the fraction is cut off: z -12.4 gives row 12. A negative x would be
    // mirrored in the same way.
    return int(std::abs(way)); // rows run against the world's z
}

// Each row has a line of its own.
std::string listText(const std::string& name, const std::vector<OrderedJson>& rows, const std::string& between = ",\n")
{
    std::string text = '"' + name + "\" : [\n";
    // The separator goes before every row but the first, which is known by its address, so none
    // trails at the end. The list is left open: the caller adds the closing bracket, and an empty
    // list still gives valid text.
    for (const OrderedJson& row : rows)
        text += (&row == rows.data() ? "" : between) + writeJson(row) + '\n';
    return text;
}

} // namespace

void MapExport::AddFieldTileListFromScene(bool walkable, bool buildable, int weight, vec3 place)
{
    tiles.push_back({{"pos_x", cellAlong(place.x)},
                     {"pos_z", cellAlong(place.z)},
                     {"walkable", walkable},
                     {"buildable", buildable},
                     {"move_weight", weight}});
}

void MapExport::AddBushFromScene(int bushIndex, int state, vec3 place)
{
    // The angle and the area number are always written as 0; only index, state and place come from
    // the caller.
    bushes.push_back({{"bush_index", bushIndex},
                      {"pos_x", cellAlong(place.x)},
                      {"pos_z", cellAlong(place.z)},
                      {"angle", 0},
                      {"bush_area_index", 0},
                      {"bush_state", state}});
}

void MapExport::AddNatureListFromScene(const FieldNature_S& thing, vec3 place)
{
    // The cell comes from the place in the scene, not from the thing's own pos_x and pos_z. The
    // height keeps its sign and fraction.
    nature.push_back({{"local_guid", thing.local_guid},
                      {"nature_index", thing.nature_index},
                      {"nature_type", thing.nature_type},
                      {"base_size_type", thing.base_size_type},
                      {"unit_size_type", thing.unit_size_type},
                      {"pos_x", cellAlong(place.x)},
                      {"pos_z", cellAlong(place.z)},
                      {"pos_height", place.y}});
}

void MapExport::AddFieldAreaListFromScene(vec3 place, int areaIndex)
{
    areas.push_back({{"area_x", cellAlong(place.x)}, {"area_z", cellAlong(place.z)}, {"areaIndex", areaIndex}});
}

void MapExport::AddUnitFromMap(int unitIndex, int column, int row)
{
    units.push_back({{"unit_index", unitIndex}, {"pos_x", column}, {"pos_z", row}, {"rotate", 0}});
}

void MapExport::AddUnitFromScene(int unitIndex, vec3 place, int rotate)
{
    AddUnitFromMap(unitIndex, cellAlong(place.x), cellAlong(place.z));
    // AddUnitFromMap has just appended the row with a rotate of 0, so the last row is the one to
    // correct.
    units.back()["rotate"] = rotate;
}

bool MapExport::SaveFileTileMap()
{
    return folder.write("rvt_fieldtile_map.json", "{\n" + listText("fieldtile", tiles) + "]\n}\n");
}

bool MapExport::SaveFileBushMap()
{
    return folder.write("rvt_fieldbush_map.json", "{\n" + listText("fieldbush", bushes) + "]\n}\n");
}

bool MapExport::SaveFileNatureMap()
{
    return folder.write("rvt_nature_map.json", "{\n" + listText("fieldnature", nature) + "]\n}\n");
}

bool MapExport::SaveFileFogAreaMap(const MapAreaHeader& map)
{
    // Written as a list with a single row, ahead of the areas in the same file.
    const OrderedJson header{{"map_number", map.map_number},
                             {"area_width", map.area_width},
                             {"area_height", map.area_height},
                             {"area_size", map.area_size}};
    return folder.write("rvt_fog_area_map.json", "{ \n " + listText("MapAreaHeader", {header}) + "]\n,\n\n" +
                                                     listText("AreaInfo", areas, ", \n\n") + "\n\n]\n}\n");
}

bool MapExport::SaveFileUnitMap()
{
    return folder.write("rvt_unit_map.json", "{\n" + listText("unitmap", units) + "]\n}\n");
}

FogTileInfo ComputFogShapeInfo(const TilemapsInfo& map, int column, int row)
{
    // By the neighbours that count: 1 the next row, 2 the column before, 4 the row before, 8 the next column
    static constexpr FogTileInfo pieces[] = {{1, 0},   {2, 0},   {2, 90},  {4, 0},   {2, 180}, {3, 0},
                                             {4, 90},  {5, 0},   {2, 270}, {4, 270}, {3, 90},  {5, 270},
                                             {4, 180}, {5, 180}, {5, 90},  {6, 0}};
    constexpr int side = TilemapsInfo::fog_area_size;
    // A neighbour counts when it has the same area number, whether or not that area is open. The
    // steps are whole blocks, since all cells of one block belong together.
    const auto counts = [&](int x, int z) { return map.Get_Map_ATT_FOG(x, z) == map.Get_Map_ATT_FOG(column, row); };
    // The sum runs from 0 to 15 and is the index into the table, so the order of its 16 entries
    // must not change. If just the next row and the column before count, 1 + 2 picks entry 3, {4,
    // 0}; with no such neighbour it is entry 0.
    return pieces[counts(column, row + side) + 2 * counts(column - side, row) + 4 * counts(column, row - side) +
                  8 * counts(column + side, row)];
}

} // namespace quillhaven
