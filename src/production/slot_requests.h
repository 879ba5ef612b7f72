// One more slot for a workshop.
#pragma once

#include <string>

#include "engine/ref.h"
#include "net/server_modes.h"
#include "net/server_scripts.h"

namespace engine
{
class Object;
}

namespace quillhaven
{

void DBSend_Set_UnlockSlot(e_ServerPHPType, Ref<Object> rt_object, std::string rt_func_name,
                           const std::string& unit_guid, int slot_num); // counted from 0
void DBCallBack_Set_UnlockSlot(const Answer&);

extern const std::vector<ServerMode> slotModes;

} // namespace quillhaven
