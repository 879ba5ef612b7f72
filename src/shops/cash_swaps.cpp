#include "shops/cash_swaps.h"

#include "net/db_callback_manager.h"
#include "net/db_send_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const std::vector<ServerMode> cashSwapModes = {{"swapcashforgold", DBCallBack_GetSwapCashForGold}};

void DBSend_GetSwapCashForGold(e_ServerPHPType script, int needGold, Ref<Object> rt_object, std::string rt_func_name)
{
    Send(script, "swapcashforgold", {UserDataManager::Instance()->UserGuid(), needGold},
         {.ping = {ReturnTarget(rt_object, std::move(rt_func_name))}});
}

void DBCallBack_GetSwapCashForGold(const Answer& answer)
{
    TakeReturnTarget(answer).Call();
}

} // namespace quillhaven
