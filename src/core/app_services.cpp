#include "core/app_services.h"

#include "core/local_push.h"
#include "core/remote_config_manager.h"
#include "engine/services.h"

namespace quillhaven
{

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
    RemoteConfigManager::Instance()->InitializeAsync();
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
