/*
 * Loads the tables of the map and answers simple questions about it. LoadFieldFogData must run
 * before the other methods here that read tiles or bushes, because it points the tables at the
 * files of the current area. LoadFieldTile then copies the listed tiles into the cell attributes
 * that this class inherits.
 */
#include "town/ground/field_map_manager.h"

#include "core/state_manager.h"
#include "net/app_client_manager.h"
#include "town/units/field_area_data.h"
#include "town/units/unit_list.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

void FieldMapManager::Init()
{
    fieldFogData = {};
}

void FieldMapManager::LoadFieldFogData()
{
    const std::string& area = AppClientManager::Instance()->map_area_name;
    worldMapDataList.useAsset("worldmapinfo" + area);
    _fieldFogArea_DB.useAsset("fieldfogdata" + area);
    mapAreaHeader.useAsset("fog_area_map" + area);
    areaList.useAsset("fog_area_map" + area);
    fieldTiieList.useAsset("fieldtile_map" + area);
    fieldBushList.useAsset("bush_map" + area);
}

void FieldMapManager::LoadFieldTile()
{
    // Only cells in the list are written; the others keep the attributes they had.
    for (const FieldTiie& tile : fieldTiieList)
        Set_Map_ATT_ALL(tile.pos_x, tile.pos_z, tile.buildable, tile.walkable, uint8_t(tile.move_weight));
}

int FieldMapManager::GetBushIndex(int column, int row) const
{
    return fieldBushList.find(cellKey(column, row)).bush_index;
}

int FieldMapManager::GetCurrentMapAreaCount() const
{
    return worldMapDataList.find(UserDataManager::Instance()->CurrentMap()).area_count;
}

int ShownMap()
{
    constexpr int first = 1;
    return IsFriendTown() ? first : UserDataManager::Instance()->CurrentMap();
}

void FieldMapManager::MakeFieldNatureMapAtt()
{
    for (const FieldNature_S& thing : fieldNatureList)
    {
        // The two sizes are independent: a thing may block by either, by both or, with zeros, by
        // neither.
        if (thing.base_size_type > 0)
            FieldAreaData::Set_Field_Base_Size(thing.base_size_type, thing.pos_x, thing.pos_z, false);
        if (thing.unit_size_type > 0)
            FieldAreaData::Set_Field_Build_Size(thing.unit_size_type, thing.pos_x, thing.pos_z, false);
    }
}

} // namespace quillhaven

// The header declares this extern, so other sources rely on the one instantiation here and would
// not link without it.
template const engine::ClassInfo& engine::classOf<quillhaven::FieldMapManager>();
