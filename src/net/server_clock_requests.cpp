#include "net/server_clock_requests.h"

#include "core/game_time_manager.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "ui/localization_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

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
    Send("svrinfo", PostDataMaker::None(), {.netLock = false});
}

void DBCallBack_Get_Server_Info(const Answer& answer)
{
    TakeServerTime(answer["data"][0]);
}

void TakeServerTime(const Answer& time)
{
    const std::string text = time.AsText();
    if (text.empty())
        return;
    const auto clock = GameTimeManager::Instance();
    clock->g_ServerTime = readInstant(text);
    clock->firstTimeLoad = true;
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
