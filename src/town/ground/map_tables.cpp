#include "town/ground/map_tables.h"
#include "data/table_reading.h"

#include "data/game_data_manager.h"
#include "production/storehouse/material_tables.h"

namespace quillhaven
{

void WorldMapData::columns(Columns<WorldMapData>& c)
{
    c.fields<&WorldMapData::map, &WorldMapData::area_count>();
}
Table<WorldMapData> worldMapDataList({"worldmapinfo_110", &WorldMapData::map, Repeated::Kept, {"worldmapinfo"}});

void FieldFogArea_DB::columns(Columns<FieldFogArea_DB>& c)
{
    using R = FieldFogArea_DB;
    c.keys<&R::map>(worldMapDataList);
    c.fields<&R::area_index, &R::gold, &R::req_level, &R::tag_tile_x, &R::tag_tile_y, &R::conv>();
    c.keys<&R::mtrl1>(materialAllData);
    c.field<&R::mtrl1_amount>();
    c.keys<&R::mtrl2>(materialAllData).mayLack();
    c.field<&R::mtrl2_amount>().mayLack();
    c.field<&R::tag_height>();
    c.row("exp", [](const Json&, R&) {}); // the server gives it
}
Table<FieldFogArea_DB>
    _fieldFogArea_DB({"fieldfogdata_110", &FieldFogArea_DB::area_index, Repeated::Kept, {"fieldarea"}});

bool Fog_In_eventobject(int sel_EventType)
{
    const auto& kinds = GameDataManager::Instance()->fog_eventobject_info;
    return std::ranges::find(kinds, sel_EventType) != kinds.end();
}

} // namespace quillhaven
