// What the player is told when the road to the server breaks, and where it leads.
#include "net/db_send_manager.h"

#include "core/state_manager.h"
#include "net/network_crash_log_manager.h"

namespace quillhaven
{

void DBSendManager::NetworkFailed(bool, const std::string&)
{
    isNetworkError = true;
}

void DBSendManager::SessionKeyRefused(int)
{}

void DBSendManager::ReturnCodeFailed(const Answer&)
{}

void DBSendManager::CodeRefused()
{}

void DBSendManager::UnknownMode(const std::string&, int)
{
    isNetworkError = true;
}

void DBSendManager::MoveStartScene()
{
    StateManager::Instance()->ChangeScene(START_SCENE);
}

} // namespace quillhaven
