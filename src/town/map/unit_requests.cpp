#include "town/map/unit_requests.h"

#include "town/map/field_unit_manager.h"

namespace quillhaven
{

void DBSend_Get_Funit(e_ServerPHPType, bool)
{
    FieldUnitManager::Instance()->load_UnitList = true;
}

void DBCallBack_Get_Funit(const Answer&)
{}
void DBSend_GetUserInventory(e_ServerPHPType)
{}
void DBCallBack_GetUserInventory(const Answer&)
{}

const std::vector<ServerMode> unitModes = {};

} // namespace quillhaven
