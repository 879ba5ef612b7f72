// Rain and mist between the town and its HUD.
#pragma once

#include "core/game.h"
#include "engine/animation/particles.h"

namespace quillhaven
{

struct Weather
{
    float rain = 0, mist = 0; // 0: none … 1: the most that there can be
    bool isWindy = false;
};

class WeatherEffect : public Component
{
public:
    Ref<Particles> rain, mist;

    void Show(const Weather&);

    static void describe(Class<WeatherEffect>);
};

} // namespace quillhaven
