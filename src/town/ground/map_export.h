// For the map editor: gathers what stands in its scene, and writes it as the game reads it.
#pragma once

#include "engine/files.h"
#include "engine/json.h"
#include "town/ground/map_files.h"

namespace quillhaven
{

class TilemapsInfo;

class MapExport
{
public:
    explicit MapExport(const std::filesystem::path& folder = ".") : folder(folder) {}

    // The place in the scene tells the cell.
    void AddFieldTileListFromScene(bool walkable, bool buildable, int weight, vec3 place);
    void AddBushFromScene(int bushIndex, int state, vec3 place);
    void AddNatureListFromScene(const FieldNature_S&, vec3 place);
    void AddFieldAreaListFromScene(vec3 place, int areaIndex);
    void AddUnitFromMap(int unitIndex, int column, int row);
    void AddUnitFromScene(int unitIndex, vec3 place, int rotate); // in degrees

    // In place of an older file. False, with a report, when it can't be written.
    bool SaveFileTileMap();
    bool SaveFileBushMap();
    bool SaveFileNatureMap();
    bool SaveFileFogAreaMap(const MapAreaHeader&);
    bool SaveFileUnitMap();

private:
    Folder folder;
    std::vector<OrderedJson> tiles, bushes, nature, areas, units;
};

// How the editor shows the fog over a block: which piece, and how it is turned. Neighbours of the same area join.
struct FogTileInfo
{
    int tex_num, rotate_y;

    bool operator==(const FogTileInfo&) const = default;
};
FogTileInfo ComputFogShapeInfo(const TilemapsInfo&, int column, int row);

} // namespace quillhaven
