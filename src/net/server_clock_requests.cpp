#include "net/server_clock_requests.h"

#include <algorithm>

#include "core/game_time_manager.h"
#include "core/session.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "ui/localization_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

struct ServerTime
{
    Instant asked = utcNow(); // by the device's clock
};

} // namespace

const ServerModes serverClockModes{
    {"svrinfo", Script::User, DBCallBack_Get_Server_Info, {.beforeSession = true}},
    {"setlang", Script::User},
    {"userloginhistory", Script::User},
    {"connectstatus", Script::User, nullptr, {.beginsWith = NoId}},
};

void DBSend_Get_ServerInfo(bool resetTotSecond)
{
    if (resetTotSecond)
        GameTimeManager::Instance()->ResetTotSecond();
    My<ServerTime>().asked = utcNow();
    Send("svrinfo", PostDataMaker::None(), {.netLock = false});
}

// Where no time comes with it, the game goes on by the device's clock.
void DBCallBack_Get_Server_Info(const Answer& answer)
{
    TakeServerTime(answer["data"][0], answer["milliseconds"], std::max(utcNow() - My<ServerTime>().asked, Duration()));
    GameTimeManager::Instance()->firstTimeLoad = true;
}

// It was that time when the answer left, and other servers tell only whole seconds. A clock that may be right stays as
// it is.
void TakeServerTime(const Answer& time, const Answer& milliseconds, Duration onItsWay)
{
    const Instant second = readInstant(time.AsText());
    if (!second.isSet())
        return;
    const Duration part = std::chrono::milliseconds(milliseconds.AsInt()),
                   cut = milliseconds.AsText().empty() ? 1s : 1ms;
    const auto clock = GameTimeManager::Instance();
    clock->on_physics(); // what has passed of this frame counts, too
    clock->g_ServerTime = std::clamp(clock->g_ServerTime, second + part, second + part + cut + onItsWay);
}

void DBSend_Snd_GameLive()
{
    SendWithoutAnswer("connectstatus", PostDataMaker::None());
}

void DBSend_UserLoginHistory()
{
    SendWithoutAnswer("userloginhistory", {UserDataManager::Instance()->UserLevel()});
}

void DBSend_SetServerLanguage()
{
    Send("setlang", {LocalizationManager::Instance()->GetNowLanguageNameCode()});
}

} // namespace quillhaven
