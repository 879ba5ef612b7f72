// Tells the server that a building has reached its next level. The server takes what that costs, as the game does.
#pragma once

#include "engine/answer.h"
#include "net/asker.h"

namespace quillhaven
{

struct FieldUnit;

// The method is called once the server has agreed.
void DBSend_Get_FunitLevelUp(const FieldUnit&, const Asker& = {});
void DBCallBack_Get_FunitLevelUp(const Answer&);

// The same for one that takes a house in.
void DBSend_MergeHouse(const FieldUnit& building, const FieldUnit& house, const Asker& = {});
void DBCallBack_MergeHouse(const Answer&);

} // namespace quillhaven
