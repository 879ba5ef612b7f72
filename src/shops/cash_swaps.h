// Cash in exchange for gold or social points that the player lacks.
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

// The method is called once the server has agreed. Whoever asks then changes what the player has.
void DBSend_GetSwapCashForGold(e_ServerPHPType, int needGold, Ref<Object> rt_object, std::string rt_func_name);
void DBCallBack_GetSwapCashForGold(const Answer&);

// Here the answer changes it.
void DBSend_GetSwapCashForSp(e_ServerPHPType, int needSocialpoint, Ref<Object> rt_object, std::string rt_func_name);
void DBCallBack_GetSwapCashForSp(const Answer&);

extern const std::vector<ServerMode> cashSwapModes;

} // namespace quillhaven
