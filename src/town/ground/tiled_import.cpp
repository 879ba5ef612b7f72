#include "town/ground/tiled_import.h"
#include "data/table_reading.h"

#include <sstream>

#include <boost/property_tree/xml_parser.hpp>

#include "engine/report.h"
#include "town/ground/tilemaps_info.h"

namespace quillhaven
{

namespace
{

using Element = boost::property_tree::ptree;

Element readDocument(const std::string& text)
{
    std::istringstream stream(text);
    Element document;
    boost::property_tree::read_xml(stream, document);
    return document.get_child("map");
}

template <class T = int>
T attribute(const Element& element, const std::string& name)
{
    return element.get<T>("<xmlattr>." + name);
}

// With the rules that hold for the game's own maps.
MapAreaHeader readSize(const Element& map)
{
    MapAreaHeader header;
    readCell(Json{{"area_width", attribute(map, "width")}, {"area_height", attribute(map, "height")}}, header);
    return header;
}

// The tiles of the first set stand for the areas.
void readAreas(const Element& layer, int columns, int firstTile, std::vector<AreaInfo>& areas)
{
    int cell = 0;
    for (const auto& [kind, tile] : layer.get_child("data"))
        if (kind == "tile")
        {
            if (const int number = attribute(tile, "gid"); number > 0)
                areas.push_back({cell % columns, cell / columns, number - firstTile + 1});
            ++cell;
        }
}

} // namespace

bool ImportTiledXML(TilemapsInfo& map, const std::string& document)
try
{
    const Element drawn = readDocument(document);
    const MapAreaHeader size = readSize(drawn);
    std::vector<AreaInfo> areas;
    bool isFog = false; // the layer of that name, and all above it
    for (const auto& [kind, layer] : drawn)
        if (kind == "layer" && (isFog |= attribute<std::string>(layer, "name") == "fog"))
            readAreas(layer, size.area_width, attribute(drawn.get_child("tileset"), "firstgid"), areas);
    map.CreateFieldMap(size.area_width, size.area_height, areas);
    return true;
}
catch (const std::exception& fault)
{
    report("The map drawn with Tiled: ", fault.what());
    return false;
}

} // namespace quillhaven
