// What the server is asked about the town and what stands in it.
#pragma once

#include "net/server_scripts.h"
#include "town/map/field_map_manager.h"
#include "town/map/field_unit_manager.h"

namespace quillhaven
{

inline void DBSend_Get_Funit(e_ServerPHPType, bool /*netLock*/ = false)
{
    FieldUnitManager::Instance()->load_UnitList = true;
}

inline void DBSend_GetFieldFog_User(e_ServerPHPType)
{
    FieldMapManager::Instance()->fieldFogData.load_Fog_UserData = true;
}

inline void DBSend_GetUserInventory(e_ServerPHPType)
{}
inline void DBSend_CheckWareBuff(int /*type*/)
{}

} // namespace quillhaven
