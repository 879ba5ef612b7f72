#include "events/passes/level_pass_requests.h"

#include "core/state_manager.h"
#include "events/passes/level_pass.h"
#include "events/passes/pass_reward_slot.h"
#include "events/passes/ui_panel_level_pass.h"
#include "net/db_send_manager.h"
#include "net/reward_answers.h"
#include "net/server_modes.h"
#include "ui/open_screen.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const ServerModes levelPassModes{
    {"mylevelpass", Script::User, DBCallBack_MyLevelPass},
    {"getlevelpass", Script::User, DBCallBack_GetLevelPass},
};

namespace
{

void RefreshLevelPassButton()
{
    if (const auto hud = UserDataManager::Instance()->FindMainUILabel())
        hud->SetLevelPassButton(IsOwnTown());
}

} // namespace

void DBSend_MyLevelPass()
{
    Send("mylevelpass", {}, {.netLock = false});
}

void DBCallBack_MyLevelPass(const Answer& answer)
{
    for (const Answer& row : answer["data"])
        SetLevelPassRewardData(int(row[0].AsInt()), row[1].AsInt() != 0, row[2].AsInt() != 0);
    RefreshLevelPassButton();
}

void DBSend_GetLevelPass(int level, eLevelPassRewardType type)
{
    Send("getlevelpass", {level, type}, {.ping = {level, type}});
}

void DBCallBack_GetLevelPass(const Answer& answer)
{
    const Answer& pong = answer["pong"];
    const int level = int(pong[1].AsInt());
    SetLevelPassRewardTaken(level, eLevelPassRewardType(pong[2].AsInt()));
    RefreshLevelPassButton();
    const auto screen = FindOpenScreen<UIPanelLevelPass>();
    const Ref<Object> place = screen ? screen->PlaceOfPicked() : UiManager::Instance()->GetUiMain();
    for (const Answer& row : answer["data"])
        TakePassReward(place, RewardIn(row));
    if (screen)
        screen->Refresh();
}

} // namespace quillhaven
