// Light and weather of the town.
// The feature itself is still to come.
#pragma once

#include "core/singletons.h"

namespace quillhaven
{

class GameLightManager : public NamedManager<GameLightManager>
{
public:
    static constexpr const char* objectName = "GameLightManager";
    static constexpr bool livesWithScene = true;

    void FogBoxReset() {} // the light over a touched fog area begins to pulse
    void PlaySnow(bool) {}
    void ShowRain(bool) {}
    void ShowFirSmoke(bool) {}
};

} // namespace quillhaven
