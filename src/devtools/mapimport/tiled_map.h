// A map as the editor Tiled keeps it: sets of tiles, and layers that tell which of them lies on each cell.
#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

namespace quillhaven
{

struct TilesetData
{
    std::string name;
    int firstgid = 0; // of its tiles in the map
    int tilewidth = 0, tileheight = 0, spacing = 0, margin = 0;
    std::string imagesource;
    float imagewidth = 0, imageheight = 0;
    int tilesPerRow = 0, tilesPerColumn = 0, amountTiles = 0;

    bool Has(int gid) const { return gid >= firstgid && gid < firstgid + amountTiles; }
};

struct TilelayerData
{
    std::string name;
    std::vector<int> gids; // row by row; 0: nothing lies there
};

// What a tile stands for.
struct TileObjetInfo
{
    int field_att_type = 0, event_index = 0;
};

struct TiledMap
{
    int width = 0, height = 0, tileWidth = 0, tileHeight = 0;
    std::vector<TilesetData> tilesets;
    std::vector<TilelayerData> layers;
    std::map<int, TileObjetInfo> tileObjetInfoDic; // by gid

    const TilesetData* TilesetOf(int gid) const;
};

// None, with a report, when the document is damaged. Only maps of the town have tiles that stand for something: all
// those of the second set do.
std::optional<TiledMap> ReadTiledMap(const std::string& document, bool isOfTown);

} // namespace quillhaven
