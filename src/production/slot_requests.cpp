#include "production/slot_requests.h"

#include "net/db_callback_manager.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "town/units/field_unit_manager.h"

namespace quillhaven
{

const ServerModes slotModes{{"unlockslot", Script::Funit, DBCallBack_Set_UnlockSlot}};

void DBSend_Set_UnlockSlot(const Asker& asker, const std::string& unit_guid, int slot_num)
{
    Send("unlockslot", {unit_guid, slot_num + 1}, {.ping = {ReturnTarget(asker), unit_guid}});
}

void DBCallBack_Set_UnlockSlot(const Answer& answer)
{
    const auto unit = FieldUnitManager::Instance()->FieldUnitByGuid(answer["pong"][2].AsText());
    if (unit && unit->unit_type == FIELD_FACTORY_V2)
        ++unit->product_slot_count;
    TakeReturnTarget(answer).Call();
}

} // namespace quillhaven
