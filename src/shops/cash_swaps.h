// Cash in exchange for gold or social points that the player lacks.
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

// The method is called once the server has agreed. Whoever asks then changes what the player has.
void DBSend_GetSwapCashForGold(int needGold, Ref<Object> rt_object, std::string rt_func_name);
void DBCallBack_GetSwapCashForGold(const Answer&);

// Here the answer changes it.
void DBSend_GetSwapCashForSp(int needSocialpoint, Ref<Object> rt_object, std::string rt_func_name);
void DBCallBack_GetSwapCashForSp(const Answer&);

} // namespace quillhaven
