#include "engine/field/town_light.h"

#include "engine/field/hours.h"

namespace engine
{

namespace
{

constexpr Hours sunlight{{}, {1, 0.86f, 0.72f}, {0.5f, 0.58f, 0.8f}};
constexpr Color lamplight{1, 0.88f, 0.66f};

} // namespace

float TownLight::number(std::string_view name) const
{
    const auto found = numbers_.find(name);
    return found == numbers_.end() ? 0 : found->second;
}

void TownLight::setNumber(std::string_view name, float value)
{
    numbers_.insert_or_assign(std::string(name), value);
    const Color tint{1 - number("g_LessRed"), 1 - number("g_LessGreen"), 1 - number("g_LessBlue")}; // of a season
    onGround_ = sunlight.at(number("g_DayPower")) * tint;
    onUnits_ = mix(onGround_, lamplight, number("g_LightPower") * 0.15f);
}

} // namespace engine
