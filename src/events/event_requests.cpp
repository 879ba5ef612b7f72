#include "events/event_requests.h"

#include "user/user_data_manager.h"

namespace quillhaven
{

void DBSend_EventBWInfo()
{
    UserDataManager::Instance()->isLoadOperEventData = true;
}

} // namespace quillhaven
