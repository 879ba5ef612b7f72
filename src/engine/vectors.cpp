/*
 * Blends colours, reads them from hexadecimal text and finds the rectangle around a set of points.
 */
#include "engine/vectors.h"

#include <charconv>
#include <cmath>

namespace engine
{

Color mix(Color from, Color to, float share)
{
    return {std::lerp(from.r, to.r, share), std::lerp(from.g, to.g, share), std::lerp(from.b, to.b, share),
            std::lerp(from.a, to.a, share)};
}

std::optional<Color> parseColor(std::string_view text)
{
    uint32_t bits = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), bits, 16);
    // Comparing `end` refuses text with other characters after the digits, such as "12345x".
    if (error != std::errc() || end != text.data() + text.size() || (text.size() != 6 && text.size() != 8))
        return {};
    // Six digits get full alpha: "ff0000" becomes ff0000ff, opaque red.
    if (text.size() == 6)
        bits = bits << 8 | 0xff;
    const auto channel = [bits](int shift) { return float(bits >> shift & 0xff) / 255; };
    return Color{channel(24), channel(16), channel(8), channel(0)};
}

Rect boundsOf(std::span<const vec2> points)
{
    // There must be at least one point, as front() of an empty span is undefined.
    Rect bounds{points.front(), points.front()};
    for (const vec2 point : points)
        bounds = {glm::min(bounds.low, point), glm::max(bounds.high, point)};
    return bounds;
}

} // namespace engine
