#include "town/ground/map_files.h"
#include "data/table_reading.h"

#include "town/units/unit_list.h"

namespace quillhaven
{

namespace
{

void readSide(const Json& cell, int& side)
{
    side = int(readWholeNumber(cell, 1, MapAreaHeader::longestSide));
}

void setCells(std::vector<FieldBushData>& bushes)
{
    for (FieldBushData& bush : bushes)
        bush.cell = cellKey(bush.pos_x, bush.pos_z);
}

} // namespace

void MapAreaHeader::columns(Columns<MapAreaHeader>& c)
{
    c.field("map_number", &MapAreaHeader::map_number);
    c.field("area_width", &MapAreaHeader::area_width, readSide);
    c.field("area_height", &MapAreaHeader::area_height, readSide);
    c.field("area_size", &MapAreaHeader::area_size);
}
Table<MapAreaHeader> mapAreaHeader({.asset = "fog_area_map_110", .place = {"MapAreaHeader"}});

void AreaInfo::columns(Columns<AreaInfo>& c)
{
    c.field("area_x", &AreaInfo::area_x);
    c.field("area_z", &AreaInfo::area_z);
    c.field("areaIndex", &AreaInfo::areaIndex);
}
Table<AreaInfo> areaList({.asset = "fog_area_map_110", .place = {"AreaInfo"}});

void FieldTiie::columns(Columns<FieldTiie>& c)
{
    c.field("pos_x", &FieldTiie::pos_x);
    c.field("pos_z", &FieldTiie::pos_z);
    c.field("walkable", &FieldTiie::walkable);
    c.field("buildable", &FieldTiie::buildable);
    c.field("move_weight", &FieldTiie::move_weight);
}
Table<FieldTiie> fieldTiieList({.asset = "fieldtile_map_110", .place = {"fieldtile"}});

void FieldBushData::columns(Columns<FieldBushData>& c)
{
    c.field("bush_index", &FieldBushData::bush_index);
    c.field("pos_x", &FieldBushData::pos_x);
    c.field("pos_z", &FieldBushData::pos_z);
    c.field("angle", &FieldBushData::angle);
    c.field("bush_area_index", &FieldBushData::bush_area_index);
    c.field("bush_state", &FieldBushData::bush_state);
}
Table<FieldBushData, int64_t>
    fieldBushList({"bush_map_110", &FieldBushData::cell, Repeated::FirstWins, {"fieldbush"}, setCells});

void FieldNature_S::columns(Columns<FieldNature_S>& c)
{
    c.field("local_guid", &FieldNature_S::local_guid);
    c.field("nature_index", &FieldNature_S::nature_index);
    c.field("nature_type", &FieldNature_S::nature_type);
    c.field("base_size_type", &FieldNature_S::base_size_type);
    c.field("unit_size_type", &FieldNature_S::unit_size_type);
    c.field("pos_x", &FieldNature_S::pos_x);
    c.field("pos_z", &FieldNature_S::pos_z);
    c.field("pos_height", &FieldNature_S::pos_height);
}
Table<FieldNature_S> fieldNatureList({.asset = "nature_map", .place = {"fieldnature"}});

} // namespace quillhaven
