#include "events/event_requests.h"

#include "net/db_send_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

void DBSend_EventBWInfo()
{
    UserDataManager::Instance()->isLoadOperEventData = true;
}

void DBSend_GetDailyRewardRefresh(e_ServerPHPType script)
{
    Send(script, "dailyrewardrefresh", {UserDataManager::Instance()->UserGuid()});
}

} // namespace quillhaven
