// Vectors, colours and rectangles. World and UI axes: x right, y up. Pixels: y down.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string_view>

#include <glm/glm.hpp>

namespace engine
{

using glm::vec2;
using glm::vec3;

struct Color
{
    float r = 1, g = 1, b = 1, a = 1;

    bool operator==(const Color&) const = default;
    friend Color operator*(Color x, Color y) { return {x.r * y.r, x.g * y.g, x.b * y.b, x.a * y.a}; }
};

Color mix(Color from, Color to, float share);

inline uint8_t toByte(float channel)
{
    return uint8_t(glm::clamp(channel, 0.f, 1.f) * 255 + 0.5f);
}

std::optional<Color> parseColor(std::string_view); // "rrggbb" or "rrggbbaa"

// From the lower to the higher corner on both axes.
struct Rect
{
    vec2 low{0, 0}, high{0, 0};

    bool operator==(const Rect&) const = default;
    vec2 size() const { return high - low; }
    vec2 centre() const { return (low + high) * 0.5f; }
    bool contains(vec2 p) const { return p.x >= low.x && p.x < high.x && p.y >= low.y && p.y < high.y; }
    Rect cutTo(const Rect& other) const { return {glm::max(low, other.low), glm::min(high, other.high)}; }
};

Rect boundsOf(std::span<const vec2>);

} // namespace engine
