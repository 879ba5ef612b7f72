// The ways back from the town or a broken start.
#include "core/app_services.h"
#include "core/state_manager.h"
#include "net/db_send_manager.h"

namespace quillhaven
{

void DBSendManager::MoveInitStartScene(bool)
{
    StateManager::Instance()->ChangeScene(START_SCENE);
}

void DBSendManager::MoveInitIntroScene()
{
    StateManager::Instance()->ChangeScene(INTRO_SCENE);
}

void DBSendManager::CloseApp()
{
    quillhaven::CloseApp(true);
}

} // namespace quillhaven
