// Tells the server that a building has reached its next level. The server takes what that costs, as the game does.
#pragma once

#include "net/pending_answer.h"

namespace quillhaven
{

struct FieldUnit;

PendingAnswer DBSend_Get_FunitLevelUp(const FieldUnit&, bool isAwaited = false);
void DBSend_MergeHouse(const FieldUnit& building, const FieldUnit& house); // which it takes in

} // namespace quillhaven
