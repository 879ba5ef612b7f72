// Light and weather of the town: after each long day comes a short night.
#pragma once

#include <array>

#include "core/singletons.h"

namespace quillhaven
{

struct Weather;

enum LIGHT_STATE
{
    LIGHT_SUN,
    LIGHT_SUN_TO_MOON,
    LIGHT_MOON,
    LIGHT_MOON_TO_SUN,
};

class GameLightManager : public NamedManager<GameLightManager>
{
public:
    static constexpr const char* objectName = "GameLightManager";
    static constexpr bool livesWithScene = true;

    double dayTime = 1200, nightTime = 60; // seconds, each with the dusk or dawn that begins it
    LIGHT_STATE field_light = LIGHT_SUN;

    bool GetLight() const { return field_light == LIGHT_SUN || field_light == LIGHT_MOON_TO_SUN; }
    void SetLight(bool isDay); // dusk and dawn can't be turned back halfway

    void FogBoxReset(); // the light over a touched fog area begins to pulse

    void PlaySnow(bool playState);
    void ShowRain(bool state);
    void ShowFirSmoke(bool state);
    void ShowTornado(bool state);

    void on_start() override;
    void on_destroy() override; // other scenes lie in daylight

private:
    Sequence DaysAndNights();
    Sequence Turn(bool isDay);
    Sequence Pulse();
    void ShowWeather(const Weather&);

    std::array<Ref<Object>, 2> snow; // near the camera and far from it, once it has fallen
    Running pulse;
};

} // namespace quillhaven
