// The signed-in player's own state.
#pragma once

#include <array>

#include "core/singletons.h"

namespace quillhaven
{

class UserDataManager : public NamedManager<UserDataManager>
{
public:
    static constexpr const char* objectName = "0_UserDataManager";

    std::string Session_Key() const { return preferences().text("Session_Key"); }
    int64_t UserGuid() const { return 0; }
    int UserLevel() const { return 1; }

    // Whether the server has told ...
    bool isLoadMyHero = false, isLoadMyHeroCollect = false;
    bool isLoadSocialShopData = false, isLoadOperEventData = false;
    std::array<bool, 2> isLoadADUnitAlertArr{};
    struct
    {
        bool IsLoad = false;
    } mapMarketInfo;
};

} // namespace quillhaven
