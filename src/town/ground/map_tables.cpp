#include "town/ground/map_tables.h"
#include "data/table_reading.h"

#include "data/game_data_manager.h"
#include "production/storehouse/material_tables.h"

namespace quillhaven
{

void WorldMapData::columns(Columns<WorldMapData>& c)
{
    c.field("map", &WorldMapData::map);
    c.field("area_count", &WorldMapData::area_count);
}
Table<WorldMapData> worldMapDataList({"worldmapinfo_110", &WorldMapData::map, Repeated::Kept, {"worldmapinfo"}});

void FieldFogArea_DB::columns(Columns<FieldFogArea_DB>& c)
{
    using R = FieldFogArea_DB;
    c.field("map", &R::map).leadsTo(worldMapDataList, &R::map);
    c.field("area_index", &R::area_index);
    c.field("gold", &R::gold);
    c.field("req_level", &R::req_level);
    c.field("tag_tile_x", &R::tag_tile_x);
    c.field("tag_tile_y", &R::tag_tile_y);
    c.field("conv", &R::conv);
    c.field("mtrl1", &R::mtrl1).leadsTo(materialAllData, &R::mtrl1);
    c.field("mtrl1_amount", &R::mtrl1_amount);
    c.field("mtrl2", &R::mtrl2).leadsTo(materialAllData, &R::mtrl2);
    c.field("mtrl2_amount", &R::mtrl2_amount);
    c.field("tag_height", &R::tag_height);
}
Table<FieldFogArea_DB>
    _fieldFogArea_DB({"fieldfogdata_110", &FieldFogArea_DB::area_index, Repeated::Kept, {"fieldarea"}});

bool Fog_In_eventobject(int sel_EventType)
{
    const auto& kinds = GameDataManager::Instance()->fog_eventobject_info;
    return std::ranges::find(kinds, sel_EventType) != kinds.end();
}

} // namespace quillhaven
