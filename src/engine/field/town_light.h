// Numbers that colour the whole town, set by name: "g_DayPower" goes from 0 by day to 1 at night, "g_LightPower"
// likewise lights the lamps. Others are kept for those who draw by them.
#pragma once

#include <map>
#include <string>

#include "engine/vectors.h"

namespace engine
{

class TownLight
{
public:
    float number(std::string_view name) const; // 0 until it is set
    void setNumber(std::string_view name, float);

    // To be multiplied with a colour by day.
    Color onGround() const { return onGround_; }
    Color onUnits() const { return onUnits_; }

private:
    std::map<std::string, float, std::less<>> numbers_;
    Color onGround_, onUnits_;
};

TownLight& townLight();

} // namespace engine
