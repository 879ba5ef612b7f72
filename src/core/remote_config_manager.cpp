#include "core/remote_config_manager.h"

#include "core/app_services.h"
#include "engine/json.h"
#include "engine/services.h"

namespace quillhaven
{

void RemoteConfigManager::InitializeAsync()
{
    if (IsInitialized)
        return;
    services().remoteConfig->start([self = Ref(this)](bool available) {
        if (!available || self->IsInitialized)
            return;
        self->IsInitialized = true;
        self->InitializeMessaging();
        self->SetupRemoteConfigDefaultsAsync();
    });
}

void RemoteConfigManager::InitializeMessaging()
{
    services().pushMessages->listen([](const std::string&) {}, [](const std::string&) {});
}

void RemoteConfigManager::SetupRemoteConfigDefaultsAsync()
{
    constexpr int longest = 60;
    services().remoteConfig->fetch({{"Test", false}}, longest, [self = Ref(this)] {
        self->ApplyRemoteConfigValues();
        self->IsFetchCompleted = true;
    });
}

void RemoteConfigManager::ApplyRemoteConfigValues()
{
    if (const std::string page = services().remoteConfig->value("Notice_Links"); !page.empty())
        OpenURL(page);
}

} // namespace quillhaven
