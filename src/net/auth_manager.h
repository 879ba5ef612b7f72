// Signs the player in with the platforms that the device offers.
#pragma once

#include "core/singletons.h"

namespace quillhaven
{

class AuthManager : public HVSingleton<AuthManager>
{
public:
    void InitCI() {} // the desktop offers none

    std::string ADID;              // by which advertisers know the device
    bool isFirstConnectGP = false; // signed in, but the game server does not know yet
    void GamePlatformConnectGameServer() {}
    void SignOutAccountDelete() {} // of every platform

    std::string fbUID; // the linked social account
    bool IsFacebookLogined() const { return false; }

    // Offers of partners, see services/offerwall.cpp
    void OfferwallInit();
    void StartPreLoadPlacement();
    void GetOfferwallCurrencyBalance(int delay = 0);
    void ShowPlacement(std::string_view place);
};

} // namespace quillhaven
