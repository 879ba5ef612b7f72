#include "events/season/event_requests.h"

#include "engine/time_values.h"
#include "events/season/season_event_manager.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const ServerModes eventModes{
    {"eventbwinfo", Script::Eventbw, DBCallBack_OperEventInfo},
};

void DBSend_EventBWInfo()
{
    Send("eventbwinfo");
}

void DBCallBack_OperEventInfo(const Answer& answer)
{
    const Answer& data = answer["data"];
    SeasonEventManager::Instance()->SetOperEvent(readInstant(data[0].AsText()), readInstant(data[1].AsText()),
                                                 int(data[2].AsInt()));
    UserDataManager::Instance()->isLoadOperEventData = true;
}

} // namespace quillhaven
