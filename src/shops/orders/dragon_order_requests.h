// The dragon's orders.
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

// What follows a cancelled order.
struct s_DragonReorderInfo
{
    std::string reorderTime; // until then there is none
    int reorderAdValue = 0;  // above 0: a video brings it at once
};

void DBSend_GetNpcDelOrder(int slot, int order, Ref<Object> popup); // slots count from 1
void DBCallBack_GetNpcDelOrder(const Answer&);

} // namespace quillhaven
