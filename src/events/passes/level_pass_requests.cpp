#include "events/passes/level_pass_requests.h"

#include "core/session.h"
#include "core/state_manager.h"
#include "events/passes/level_pass.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

void RefreshLevelPassButton()
{
    if (const auto hud = UserDataManager::Instance()->FindMainUILabel())
        hud->SetLevelPassButton(IsOwnTown());
}

void DBCallBack_MyLevelPass(const Answer& answer)
{
    for (const Answer& row : answer["data"])
        SetLevelPassRewardData(Number(row[0]), row[1].AsInt() != 0, row[2].AsInt() != 0);
    My<TakenLevelRewards>().areTold = true;
    RefreshLevelPassButton();
}

void DBCallBack_GetLevelPassReward(const Answer& answer)
{
    const Answer& pong = answer["pong"];
    SetLevelPassRewardTaken(Number(pong[1]), eLevelPassRewardType(pong[2].AsInt()));
    RefreshLevelPassButton();
}

} // namespace

const ServerModes levelPassModes{
    {"mylevelpass", Script::User, DBCallBack_MyLevelPass},
    {"getlevelpass", Script::User, DBCallBack_GetLevelPassReward},
};

void DBSend_MyLevelPass()
{
    Send("mylevelpass", {}, {.netLock = false});
}

PendingAnswer DBSend_GetLevelPass(int level, eLevelPassRewardType type)
{
    return Send("getlevelpass", {level, type}, {.ping = {level, type}});
}

} // namespace quillhaven
