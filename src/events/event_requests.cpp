#include "events/event_requests.h"

#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const ServerModes dailyRewardModes{{"dailyrewardrefresh", Script::User}};

void DBSend_EventBWInfo()
{
    UserDataManager::Instance()->isLoadOperEventData = true;
}

void DBSend_GetDailyRewardRefresh()
{
    Send("dailyrewardrefresh");
}

} // namespace quillhaven
