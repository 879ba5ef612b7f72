#include "shops/cash_swaps.h"

#include "net/db_callback_manager.h"
#include "net/db_send_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const std::vector<ServerMode> cashSwapModes = {{"swapcashforgold", DBCallBack_GetSwapCashForGold},
                                               {"swapcashforsp", DBCallBack_GetSwapCashForSp}};

void DBSend_GetSwapCashForGold(e_ServerPHPType script, int needGold, Ref<Object> rt_object, std::string rt_func_name)
{
    Send(script, "swapcashforgold", {UserDataManager::Instance()->UserGuid(), needGold},
         {.ping = {ReturnTarget(rt_object, std::move(rt_func_name))}});
}

void DBCallBack_GetSwapCashForGold(const Answer& answer)
{
    TakeReturnTarget(answer).Call();
}

void DBSend_GetSwapCashForSp(e_ServerPHPType script, int needSocialpoint, Ref<Object> rt_object,
                             std::string rt_func_name)
{
    Send(script, "swapcashforsp", {UserDataManager::Instance()->UserGuid(), needSocialpoint},
         {.ping = {ReturnTarget(rt_object, std::move(rt_func_name))}});
}

void DBCallBack_GetSwapCashForSp(const Answer& answer)
{
    const auto user = UserDataManager::Instance();
    user->AddSocialPoint(answer["data"][0].AsInt(), true, false);
    user->AddCash(-answer["data"][1].AsInt(), true, false);
    TakeReturnTarget(answer).Call();
}

} // namespace quillhaven
