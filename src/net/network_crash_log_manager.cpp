#include "net/network_crash_log_manager.h"

namespace quillhaven
{

void NetworkCrashLogManager::AddMsg(int ping_id, const std::string& mode)
{
    if (showNetworkCrash)
        msgList.emplace(ping_id, mode);
}

void NetworkCrashLogManager::RemoveMsg(int ping_id)
{
    msgList.erase(ping_id);
}

void NetworkCrashLogManager::ClearMsgList()
{
    msgList.clear();
}

} // namespace quillhaven
