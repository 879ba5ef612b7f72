/*
 * Turns day into night and back, and shows the weather. One endless sequence waits out each day
 * and night and asks SetLight for the change, which a second sequence then carries out frame by
 * frame. field_light holds the state between them and keeps two turns from overlapping. The light
 * over touched fog and the weather run apart from this cycle.
 */
#include "town/ground/game_light_manager.h"

#include <cmath>

#include "core/game_res_manager.h"
#include "core/state_manager.h"
#include "engine/camera.h"
#include "engine/field/town_light.h"
#include "town/ground/season_mood.h"
#include "town/ground/weather_effect.h"

namespace quillhaven
{

namespace
{

void SetNight(float share)
{
    // A share of 0 is full day, 1 full night.
    townLight().setNumber("g_DayPower", share);
    townLight().setNumber("g_LightPower", share);
}

// Neither dusk nor dawn comes while the player arranges the town or takes its picture.
bool MayTurn()
{
    const auto state = StateManager::Instance();
    return !state->activeFieldEditState && !state->activeCastleEditState;
}

// It turns slowly at first, then ever faster: all of it in little more than half a second.
float TurnedSince(double began)
{
    constexpr double growth = 3;
    // After 0.3 seconds this gives 0.27, and from about 0.58 seconds on it is 1. The limit makes
    // the turn end on exactly 1, which also ends the loop in Turn.
    return float(std::min(1., growth * std::pow(Time::game - began, 2)));
}

} // namespace

void GameLightManager::on_start()
{
    start(DaysAndNights());
}

void GameLightManager::on_destroy()
{
    SetNight(0);
}

Sequence GameLightManager::DaysAndNights()
{
    for (;;)
    {
        co_await seconds(dayTime);
        // A change that falls due during editing is put off, not dropped, and the next wait begins
        // only after it.
        co_await until(MayTurn);
        SetLight(false);
        co_await seconds(nightTime);
        co_await until(MayTurn);
        SetLight(true);
    }
}

void GameLightManager::SetLight(bool isDay)
{
    // Only a finished night can turn to day and only a finished day to night; other calls do
    // nothing.
    if (field_light == (isDay ? LIGHT_MOON : LIGHT_SUN))
        start(Turn(isDay));
}

Sequence GameLightManager::Turn(bool isDay)
{
    field_light = isDay ? LIGHT_MOON_TO_SUN : LIGHT_SUN_TO_MOON;
    const double began = Time::game;
    for (float turned = 0; turned < 1;)
    {
        co_await nextFrame();
        turned = TurnedSince(began);
        SetNight(isDay ? 1 - turned : turned);
    }
    field_light = isDay ? LIGHT_SUN : LIGHT_MOON;
}

void GameLightManager::FogBoxReset()
{
    // Restarting replaces a pulse that still runs, so two never write the same number in turn.
    restart(pulse, Pulse());
}

Sequence GameLightManager::Pulse()
{
    constexpr float middle = 0.7f, swing = 0.2f;
    constexpr double length = 4;
    const double began = Time::game;
    for (double passed = 0; passed <= length; passed = Time::game - began)
    {
        // Starts at 0.9, sinks to 0.5 after about 3.1 seconds and is left near 0.57 when the four
        // seconds are over.
        townLight().setNumber("g_FogBoxPower", middle + swing * float(std::cos(passed)));
        co_await nextFrame();
    }
}

void GameLightManager::PlaySnow(bool playState)
{
    constexpr const char* effects[] = {"Eff_Snow_2018", "Eff_Snow_2018_world"};
    const auto camera = mainCamera();
    // With a SeasonMood in the scene, its own effect gets the wish and playState becomes false, so
    // the loop below switches the snow off.
    if (const auto mood = world().first<SeasonMood>())
        mood->falling->setActive(std::exchange(playState, false)); // something else falls
    for (size_t i = 0; i < snow.size(); ++i)
    {
        // Made when first wanted, as a child of the camera, and afterwards only switched on and
        // off.
        if (!snow[i] && playState && camera)
            snow[i] = instantiate(GameResManager::Instance()->LoadFieldObjectRes(e_ResourceType::EFFECT, effects[i]),
                                  camera->object());
        if (snow[i])
            snow[i]->setActive(playState);
    }
}

void GameLightManager::ShowRain(bool state)
{
    // A whole Weather is handed over each time, and an empty one stands for none. ShowRain(false)
    // therefore passes the same as ShowTornado(false).
    ShowWeather(state ? Weather{.rain = 0.56f, .mist = 0.5f} : Weather{});
}

void GameLightManager::ShowFirSmoke(bool state)
{
    ShowWeather(state ? Weather{.mist = 0.7f} : Weather{});
}

void GameLightManager::ShowTornado(bool state)
{
    ShowWeather(state ? Weather{.rain = 0.4f, .mist = 0.5f, .isWindy = true} : Weather{});
}

void GameLightManager::ShowWeather(const Weather& weather)
{
    const auto sky = world().findTagged("UI_Effect");
    if (const auto effect = sky ? sky->get<WeatherEffect>() : nullptr)
        effect->Show(weather);
}

} // namespace quillhaven
