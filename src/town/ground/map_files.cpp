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
    c.field<&MapAreaHeader::map_number>();
    c.field<&MapAreaHeader::area_width>(readSide);
    c.field<&MapAreaHeader::area_height>(readSide);
    c.field<&MapAreaHeader::area_size>();
}
Table<MapAreaHeader> mapAreaHeader({.asset = "fog_area_map_110", .place = {"MapAreaHeader"}});

void AreaInfo::columns(Columns<AreaInfo>& c)
{
    c.fields<&AreaInfo::area_x, &AreaInfo::area_z, &AreaInfo::areaIndex>();
}
Table<AreaInfo> areaList({.asset = "fog_area_map_110", .place = {"AreaInfo"}});

void FieldTiie::columns(Columns<FieldTiie>& c)
{
    c.fields<&FieldTiie::pos_x, &FieldTiie::pos_z, &FieldTiie::walkable, &FieldTiie::buildable,
             &FieldTiie::move_weight>();
}
Table<FieldTiie> fieldTiieList({.asset = "fieldtile_map_110", .place = {"fieldtile"}});

void FieldBushData::columns(Columns<FieldBushData>& c)
{
    using R = FieldBushData;
    c.fields<&R::bush_index, &R::pos_x, &R::pos_z, &R::angle, &R::bush_area_index, &R::bush_state>();
}
Table<FieldBushData, int64_t>
    fieldBushList({"bush_map_110", &FieldBushData::cell, Repeated::FirstWins, {"fieldbush"}, setCells});

void FieldNature_S::columns(Columns<FieldNature_S>& c)
{
    using R = FieldNature_S;
    c.fields<&R::local_guid, &R::nature_index, &R::nature_type, &R::base_size_type, &R::unit_size_type, &R::pos_x,
             &R::pos_z, &R::pos_height>();
}
Table<FieldNature_S> fieldNatureList({.asset = "nature_map", .place = {"fieldnature"}});

} // namespace quillhaven
