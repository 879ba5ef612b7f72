#include "shops/cash_swaps.h"

#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

void DBCallBack_GetSwapCashForSp(const Answer& answer)
{
    const auto user = UserDataManager::Instance();
    user->AddSocialPoint(answer["data"][0].AsInt());
    user->SpendCash(answer["data"][1].AsInt());
}

const ServerModes cashSwapModes{
    {"swapcashforgold", Script::User},
    {"swapcashforsp", Script::User, DBCallBack_GetSwapCashForSp, {.target = {1}}},
};

} // namespace

PendingAnswer DBSend_GetSwapCashForGold(int needGold)
{
    return Send("swapcashforgold", {needGold});
}

void DBSend_GetSwapCashForSp(int needSocialpoint)
{
    Send("swapcashforsp", {needSocialpoint});
}

} // namespace quillhaven
