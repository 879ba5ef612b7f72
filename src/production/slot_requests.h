// One more slot for a workshop.
#pragma once

#include <string>

#include "core/game.h"
#include "engine/answer.h"
#include "engine/ref.h"

namespace engine
{
class Object;
}

namespace quillhaven
{

void DBSend_Set_UnlockSlot(Ref<Object> rt_object, std::string rt_func_name, const std::string& unit_guid,
                           int slot_num); // counted from 0
void DBCallBack_Set_UnlockSlot(const Answer&);

} // namespace quillhaven
