#include "core/game_util_manager.h"

namespace quillhaven
{

void GameUtilManager::on_focus(bool has)
{
    if (has)
        LocalNotificationController::AllClearLocalNotification();
}

void GameUtilManager::on_pause(bool paused)
{
    if (paused)
        ResetAllLocalNotification(true);
}

} // namespace quillhaven

template const engine::ClassInfo& engine::classOf<quillhaven::GameUtilManager>();
