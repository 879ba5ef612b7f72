// One more slot for a workshop.
#pragma once

#include <string>

#include "net/pending_answer.h"

namespace quillhaven
{

PendingAnswer DBSend_Set_UnlockSlot(const std::string& unit_guid, int slot_num); // counted from 0

} // namespace quillhaven
