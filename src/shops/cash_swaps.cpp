#include "shops/cash_swaps.h"

#include "data/cash_prices.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

const ServerModes cashSwapModes{
    {"swapcashforgold", Script::User},
    {"swapcashforsp", Script::User, nullptr, {.target = {1}}},
};

} // namespace

PendingAnswer DBSend_GetSwapCashForGold(int needGold)
{
    return Send("swapcashforgold", {needGold});
}

void DBSend_GetSwapCashForSp(int needSocialpoint)
{
    Send("swapcashforsp", {needSocialpoint}).Then([=](const Answer& answer) {
        const auto user = UserDataManager::Instance();
        const Answer& data = answer["data"]; // [points, gems], or nothing: then it is what the player has seen
        user->AddSocialPoint(data.empty() ? needSocialpoint : data[0].AsInt());
        user->SpendCash(data.empty() ? TransNeedSocialpointCash(needSocialpoint) : data[1].AsInt());
    });
}

} // namespace quillhaven
