/*
 * Turns the XML of a Tiled map into a TiledMap and checks it on the way. ReadTiledMap reads the
 * sets of tiles, makes sure that they don't overlap, and then reads the layers, whose numbers are
 * looked up in those sets. The helpers throw on the first fault, and ReadTiledMap alone catches,
 * so a caller gets a whole map or none.
 */
#include "devtools/mapimport/tiled_map.h"

#include <algorithm>
#include <sstream>
#include <stdexcept>

#include <boost/property_tree/xml_parser.hpp>

#include "engine/report.h"
#include "town/ground/map_files.h"

namespace quillhaven
{

namespace
{

using Element = boost::property_tree::ptree;

// Throws when the attribute is missing or can't be converted, so whatever is read through it is
// required. Spacing and margin are read with a default of 0 instead.
template <class T = int>
T attribute(const Element& element, const std::string& name)
{
    return element.get<T>("<xmlattr>." + name);
}

// The limits hold before readLayer multiplies both sides to get the number of cells.
int readSide(const Element& map, const std::string& name)
{
    const int side = attribute(map, name);
    if (side < 1 || side > MapAreaHeader::longestSide)
        throw std::runtime_error("its " + name + " is " + std::to_string(side));
    return side;
}

TilesetData readTileset(const Element& set)
{
    TilesetData read{.name = attribute<std::string>(set, "name"),
                     .firstgid = attribute(set, "firstgid"),
                     .tilewidth = attribute(set, "tilewidth"),
                     .tileheight = attribute(set, "tileheight"),
                     .spacing = set.get("<xmlattr>.spacing", 0),
                     .margin = set.get("<xmlattr>.margin", 0)};
    const Element& image = set.get_child("image");
    read.imagesource = attribute<std::string>(image, "source");
    read.imagewidth = attribute<float>(image, "width");
    read.imageheight = attribute<float>(image, "height");
    // The last tile has no spacing behind it, so one spacing is added before dividing. With tiles
    // of 16, spacing 2 and margin 1, a width of 72 gives (72 - 2 + 2) / 18 = 4. A part of a tile
    // at the end doesn't count.
    const auto tilesAlong = [&read](float pixels, int tile) {
        if (tile + read.spacing < 1)
            throw std::runtime_error("the tiles of \"" + read.name + "\" have no size");
        return int((pixels - 2 * float(read.margin) + float(read.spacing)) / float(tile + read.spacing));
    };
    read.tilesPerRow = tilesAlong(read.imagewidth, read.tilewidth);
    read.tilesPerColumn = tilesAlong(read.imageheight, read.tileheight);
    read.amountTiles = read.tilesPerRow * read.tilesPerColumn;
    return read;
}

// The first two properties count.
TileObjetInfo readObject(const Element& tile)
{
    TileObjetInfo read;
    // The name decides only for field_att_type; the value of a property with another name goes to
    // event_index.
    int properties = 0;
    for (const auto& [kind, property] : tile.get_child("properties"))
        if (kind == "property" && ++properties <= 2)
            (attribute<std::string>(property, "name") == "field_att_type" ? read.field_att_type : read.event_index) =
                attribute(property, "value");
    if (properties < 2)
        throw std::runtime_error("tile " + std::to_string(attribute(tile, "id")) + " doesn't say what it stands for");
    return read;
}

TilelayerData readLayer(const Element& layer, const TiledMap& map)
{
    // All cells start at 0, so a layer with too few tiles leaves the rest empty; tiles beyond the
    // last cell are ignored.
    TilelayerData read{attribute<std::string>(layer, "name"), std::vector<int>(size_t(map.width * map.height))};
    size_t cell = 0;
    for (const auto& [kind, tile] : layer.get_child("data"))
    {
        if (kind != "tile" || cell == read.gids.size())
            continue;
        const int gid = attribute(tile, "gid");
        // Later lookups of a number from a layer can rely on finding its set.
        if (gid != 0 && !map.TilesetOf(gid))
            throw std::runtime_error("no set of tiles has " + std::to_string(gid));
        read.gids[cell++] = gid;
    }
    return read;
}

// Works on a copy, as the map has to keep its sets in the order of the document. Once sorted,
// comparing neighbours is enough: a set of 1 to 100 followed by one that starts at 90 is refused.
void checkSets(std::vector<TilesetData> sets)
{
    std::ranges::sort(sets, {}, &TilesetData::firstgid);
    for (size_t i = 1; i < sets.size(); ++i)
        if (sets[i - 1].Has(sets[i].firstgid))
            throw std::runtime_error("\"" + sets[i - 1].name + "\" and \"" + sets[i].name + "\" share tiles");
}

} // namespace

// The pointer leads into tilesets and is valid only until that vector changes.
const TilesetData* TiledMap::TilesetOf(int gid) const
{
    const auto set = std::ranges::find_if(tilesets, [gid](const TilesetData& tiles) { return tiles.Has(gid); });
    return set == tilesets.end() ? nullptr : &*set;
}

std::optional<TiledMap> ReadTiledMap(const std::string& document, bool isOfTown)
try
{
    constexpr size_t objects = 2; // the set that has them
    std::istringstream stream(document);
    Element root;
    boost::property_tree::read_xml(stream, root);
    const Element& drawn = root.get_child("map");
    TiledMap map{.width = readSide(drawn, "width"),
                 .height = readSide(drawn, "height"),
                 .tileWidth = attribute(drawn, "tilewidth"),
                 .tileHeight = attribute(drawn, "tileheight")};
    for (const auto& [kind, set] : drawn)
    {
        if (kind != "tileset")
            continue;
        // Tiles are numbered from 0 within their set: id 5 in a set that starts at 101 is 106 in
        // the map.
        const int first = map.tilesets.emplace_back(readTileset(set)).firstgid;
        if (isOfTown && map.tilesets.size() == objects)
            for (const auto& [part, tile] : set)
                if (part == "tile")
                    map.tileObjetInfoDic[first + attribute(tile, "id")] = readObject(tile);
    }
    // Has to precede the layers, so that each number belongs to one set at most. The layers get a
    // loop of their own because they need all sets, wherever these stand in the document.
    checkSets(map.tilesets);
    for (const auto& [kind, layer] : drawn)
        if (kind == "layer")
            map.layers.push_back(readLayer(layer, map));
    return map;
}
catch (const std::exception& fault)
{
    engine::report("The map drawn with Tiled: ", fault.what());
    return {};
}

} // namespace quillhaven
