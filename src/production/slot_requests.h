// One more slot for a workshop.
#pragma once

#include <string>

#include "engine/answer.h"
#include "net/asker.h"

namespace quillhaven
{

void DBSend_Set_UnlockSlot(const Asker&, const std::string& unit_guid, int slot_num); // counted from 0
void DBCallBack_Set_UnlockSlot(const Answer&);

} // namespace quillhaven
