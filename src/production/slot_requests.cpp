#include "production/slot_requests.h"

#include "net/db_callback_manager.h"
#include "net/db_send_manager.h"
#include "town/units/field_unit_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const std::vector<ServerMode> slotModes = {{"unlockslot", DBCallBack_Set_UnlockSlot}};

void DBSend_Set_UnlockSlot(e_ServerPHPType script, Ref<Object> rt_object, std::string rt_func_name,
                           const std::string& unit_guid, int slot_num)
{
    Send(script, "unlockslot", {UserDataManager::Instance()->UserGuid(), unit_guid, slot_num + 1},
         {.ping = {ReturnTarget(rt_object, std::move(rt_func_name)), unit_guid}});
}

void DBCallBack_Set_UnlockSlot(const Answer& answer)
{
    const auto unit = FieldUnitManager::Instance()->FieldUnitByGuid(answer["pong"][2].AsText());
    if (unit && unit->unit_type == FIELD_FACTORY_V2)
        ++unit->product_slot_count;
    TakeReturnTarget(answer).Call();
}

} // namespace quillhaven
