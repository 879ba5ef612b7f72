// Values that can change without a new version of the game. Nothing needs them yet: nobody starts it.
#pragma once

#include "core/singletons.h"

namespace quillhaven
{

class RemoteConfigManager : public HVSingleton<RemoteConfigManager>
{
public:
    bool IsInitialized = false;    // the device has the service
    bool IsFetchCompleted = false; // the values are there, or won't come

    void InitializeAsync();

private:
    void InitializeMessaging();
    void SetupRemoteConfigDefaultsAsync();
    void ApplyRemoteConfigValues();
};

} // namespace quillhaven
