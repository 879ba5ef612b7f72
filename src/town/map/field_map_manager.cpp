#include "town/map/field_map_manager.h"

#include "net/app_client_manager.h"
#include "town/map/map_tables.h"

namespace quillhaven
{

void FieldMapManager::LoadFieldFogData()
{
    const std::string& area = AppClientManager::Instance()->map_area_name;
    worldMapDataList.useAsset("worldmapinfo" + area);
    fieldFogArea_DB.useAsset("fieldfogdata" + area);
    fieldFogData.load_Fog_DB = true;
}

} // namespace quillhaven
