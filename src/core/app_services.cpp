#include "core/app_services.h"

#include "core/game_util_manager.h"

namespace quillhaven
{

void ResetAllLocalNotification(bool isSend)
{
    LocalNotificationController::AllClearLocalNotification();
    if (isSend)
        SetLocalPushAccessDate();
    const auto manager = GameUtilManager::Instance();
    for (const auto& [type, pushes] : manager->curLocalPushData)
        if (const auto counted = pushes.find(manager->m_typePushKeys.at(type)); counted != pushes.end())
            SetLocalPushNotification(counted->second);
    if (isSend)
        LocalNotificationController::SetScheduleLocalNotification();
}

void CloseApp(bool resetLocalPush)
{
    if (resetLocalPush)
        ResetAllLocalNotification(true);
    services().quit();
}

void OpenURL(const std::string& url)
{
    services().openAddress(url);
}

void InitRemoteConfig()
{
    services().remoteConfig->start([](bool) {});
}

void StartLoadingIndicator(float x, float y, std::string_view text)
{
    services().loadingIndicator->start({x, y}, text);
}

void UpdateIndicatorText(std::string_view text)
{
    services().loadingIndicator->setText(text);
}

void StopLoadingIndicator()
{
    services().loadingIndicator->stop();
}

} // namespace quillhaven
