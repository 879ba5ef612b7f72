#include "net/server_clock_requests.h"

#include "core/game_time_manager.h"
#include "net/db_send_manager.h"
#include "ui/localization_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

void OnlyJudged(const Answer&)
{} // that the server agrees is all there is to know

} // namespace

const std::vector<ServerMode> serverClockModes = {
    {"svrinfo", DBCallBack_Get_Server_Info},
    {"setlang", OnlyJudged},
};

void DBSend_Get_ServerInfo(e_ServerPHPType script, bool resetTotSecond)
{
    if (resetTotSecond)
        GameTimeManager::Instance()->ResetTotSecond();
    Send(script, "svrinfo", PostDataMaker::None(), {.netLock = false, .sessionKey = false});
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

void DBSend_Snd_GameLive(e_ServerPHPType script)
{
    SendWithoutAnswer(script, "connectstatus", PostDataMaker::None());
}

void DBSend_UserLoginHistory(e_ServerPHPType script)
{
    const auto user = UserDataManager::Instance();
    SendWithoutAnswer(script, "userloginhistory", {user->UserGuid(), user->UserLevel()});
}

void DBSend_SetServerLanguage(e_ServerPHPType script)
{
    Send(script, "setlang",
         {UserDataManager::Instance()->UserGuid(), LocalizationManager::Instance()->GetNowLanguageNameCode()});
}

} // namespace quillhaven
