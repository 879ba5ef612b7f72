#include "engine/field/town_light.h"

namespace engine
{

namespace
{

constexpr Color moonlight{0.42f, 0.48f, 0.76f}, lamplight{1, 0.88f, 0.66f};

} // namespace

float TownLight::number(std::string_view name) const
{
    const auto found = numbers_.find(name);
    return found == numbers_.end() ? 0 : found->second;
}

void TownLight::setNumber(std::string_view name, float value)
{
    numbers_.insert_or_assign(std::string(name), value);
    onGround_ = mix({}, moonlight, number("g_DayPower"));
    onUnits_ = mix(onGround_, lamplight, number("g_LightPower") * 0.4f);
}

} // namespace engine
