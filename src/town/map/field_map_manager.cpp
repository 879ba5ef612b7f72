/*
 * Loads the tables of the current map area from assets named after it, and copies the tile table
 * into the map's attributes. LoadFieldFogData has to run before LoadFieldTile, which walks the
 * tile list that it loads.
 */
#include "town/map/field_map_manager.h"

#include "net/app_client_manager.h"
#include "town/map/map_files.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

void FieldMapManager::Init()
{
    // This lowers load_Fog_DB too, so calling Init after LoadFieldFogData would make the tables
    // look absent.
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
    fieldFogData.load_Fog_DB = true;
}

void FieldMapManager::LoadFieldTile()
{
    for (const FieldTiie& tile : fieldTiieList)
        Set_Map_ATT_ALL(tile.pos_x, tile.pos_z, tile.buildable, tile.walkable, uint8_t(tile.move_weight));
}

int FieldMapManager::GetCurrentMapAreaCount() const
{
    return worldMapDataList.find(UserDataManager::Instance()->CurrentMap()).area_count;
}

} // namespace quillhaven
