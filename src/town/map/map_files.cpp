#include "town/map/map_files.h"

namespace quillhaven
{

void MapAreaHeader::columns(Columns<MapAreaHeader>& c)
{
    c.field("map_number", &MapAreaHeader::map_number);
    c.field("area_width", &MapAreaHeader::area_width);
    c.field("area_height", &MapAreaHeader::area_height);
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
Table<FieldBushData> fieldBushList({.asset = "bush_map_110", .place = {"fieldbush"}});

} // namespace quillhaven
