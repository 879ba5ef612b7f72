#include "shops/cash_swaps.h"

#include "net/db_callback_manager.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const ServerModes cashSwapModes{
    {"swapcashforgold", Script::User, DBCallBack_GetSwapCashForGold},
    {"swapcashforsp", Script::User, DBCallBack_GetSwapCashForSp},
};

void DBSend_GetSwapCashForGold(int needGold, const Asker& asker)
{
    Send("swapcashforgold", {needGold}, {.ping = {ReturnTarget(asker)}});
}

void DBCallBack_GetSwapCashForGold(const Answer& answer)
{
    TakeReturnTarget(answer).Call();
}

void DBSend_GetSwapCashForSp(int needSocialpoint)
{
    Send("swapcashforsp", {needSocialpoint});
}

void DBCallBack_GetSwapCashForSp(const Answer& answer)
{
    const auto user = UserDataManager::Instance();
    user->AddSocialPoint(answer["data"][0].AsInt());
    user->SpendCash(answer["data"][1].AsInt());
}

} // namespace quillhaven
