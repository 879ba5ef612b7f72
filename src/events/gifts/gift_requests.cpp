#include "events/gifts/gift_requests.h"

#include "net/db_send_manager.h"
#include "net/server_modes.h"

namespace quillhaven
{

const ServerModes giftModes{
    {"dailyrewardrefresh", Script::User},
};

void DBSend_GetDailyRewardRefresh()
{
    Send("dailyrewardrefresh");
}

} // namespace quillhaven
