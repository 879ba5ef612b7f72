// The shop of the town, and the whale that carries its goods.
// The feature itself is still to come.
#pragma once

#include <array>

#include "core/singletons.h"
#include "engine/time_values.h"

namespace quillhaven
{

class SocialShopManager : public NamedManager<SocialShopManager>
{
public:
    static constexpr const char* objectName = "SocialShopManager";

    int dragonshop_level = 0;
    std::array<int, 3> npcShopState{};
    bool npcShopCallState = false;      // the server has told what the town's shop offers
    int seasonBuildOpenCount = 0;       // buildings of a season on sale
    Duration whaleDeliveryWaitTimeSpan; // left until it is back

    void SocialShopInit() {}
    void ReloadData() {}
    void ShowReadyNpcShopSet(int /*mark*/, int /*state*/, bool /*reset*/) {}
};

} // namespace quillhaven
