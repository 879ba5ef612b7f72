/*
 * Asks the server for one more slot and raises the building's own count only when the request has
 * gone through.
 */
#include "production/slot_requests.h"

#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "quests/quest_manager.h"
#include "town/units/field_unit_manager.h"

namespace quillhaven
{

const ServerModes slotModes{{"unlockslot", Script::Funit, nullptr, {.target = {1}}}};

namespace
{

void CountSlot(const std::string& guid)
{
    // Looked up again by guid, as the building may be gone when the answer comes.
    const auto unit = FieldUnitManager::Instance()->FieldUnitByGuid(guid);
    if (!unit || unit->unit_type != FIELD_FACTORY_V2)
        return;
    ++unit->product_slot_count;
    QuestManager::Instance()->QuestStateChange(eMissionKind::SECOND_PRODUCTION_SLOT_ADD, unit->unit_index, 1);
}

} // namespace

PendingAnswer DBSend_Set_UnlockSlot(const std::string& unit_guid, int slot_num)
{
    // The request counts slots from 1: slot 2 is sent as 3.
    return Send("unlockslot", {unit_guid, slot_num + 1}, {.ping = {unit_guid}}).Then([unit_guid] {
        CountSlot(unit_guid);
    });
}

} // namespace quillhaven
