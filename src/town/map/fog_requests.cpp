#include "town/map/fog_requests.h"

#include "town/map/field_map_manager.h"

namespace quillhaven
{

void DBSend_GetFieldFog_User(e_ServerPHPType)
{
    FieldMapManager::Instance()->fieldFogData.load_Fog_UserData = true;
}

const std::vector<ServerMode> fogModes = {};

} // namespace quillhaven
