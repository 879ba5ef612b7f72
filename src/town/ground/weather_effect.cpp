#include "town/ground/weather_effect.h"

namespace quillhaven
{

namespace
{

void Flow(Particles& particles, float rate)
{
    particles.rate = rate;
    if (rate > 0)
        particles.play();
    else
        particles.stop();
}

} // namespace

void WeatherEffect::Show(const Weather& weather)
{
    constexpr float mostDrops = 400, mostClouds = 1.2f; // a second
    constexpr float slant = 0.4f;                       // of the picture, too
    rain->spriteName = weather.isWindy ? "rain_in_wind" : "rain";
    rain->speed.x = weather.isWindy ? slant * rain->speed.y : 0;
    Flow(*rain, weather.rain * mostDrops);
    Flow(*mist, weather.mist * mostClouds);
}

const LayoutClasses weatherEffectClass{classOf<WeatherEffect>};

void WeatherEffect::describe(Class<WeatherEffect> c)
{
    c.fields<&WeatherEffect::rain, &WeatherEffect::mist>();
}

} // namespace quillhaven
