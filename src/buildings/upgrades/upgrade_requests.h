// Tells the server that a building has reached its next level. The server takes what that costs, as the game does.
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

struct FieldUnit;

// The method is called once the server has agreed.
void DBSend_Get_FunitLevelUp(const FieldUnit&, Ref<Object> rt_object = {}, std::string rt_func_name = "");
void DBCallBack_Get_FunitLevelUp(const Answer&);

// The same for one that takes a house in.
void DBSend_MergeHouse(const FieldUnit& building, const FieldUnit& house, Ref<Object> rt_object = {},
                       std::string rt_func_name = "");
void DBCallBack_MergeHouse(const Answer&);

} // namespace quillhaven
