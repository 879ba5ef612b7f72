// Texts: the numbers in them, the values put into their placeholders, and their characters. Nothing here follows the
// device's language. Texts are UTF-8; bytes that are not become U+FFFD.
#pragma once

#include <array>
#include <charconv>
#include <cmath>
#include <concepts>
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>

#include "engine/report.h"

namespace engine
{

// Plain decimals, no more than the number needs: 12.5
std::string toText(float);
std::string toText(double);
std::string toText(std::integral auto number)
{
    return std::to_string(number);
}

// None unless the whole text is a number that the type can hold.
template <class Number>
std::optional<Number> parseNumber(std::string_view text)
{
    Number number{};
    const char* const textEnd = text.data() + text.size();
    const auto [end, error] = std::from_chars(text.data(), textEnd, number);
    if (error != std::errc() || end != textEnd || !std::isfinite(double(number)))
        return {};
    return number;
}

// The same for texts that should be right: a wrong one is reported and counts as 0.
template <class Number>
Number readNumber(std::string_view text)
{
    const auto number = parseNumber<Number>(text);
    if (!number)
        report("\"", text, "\" is not a number that fits here");
    return number.value_or(Number());
}

int64_t rounded(double);   // halves to the even neighbour
int64_t truncated(double); // toward zero

using FormatValue = std::variant<int64_t, float, double, std::string_view>;

std::string formatValues(std::string_view format, std::span<const FormatValue> values);

template <class T>
FormatValue toFormatValue(const T& value)
{
    if constexpr (std::is_integral_v<T> || std::is_enum_v<T>)
        return int64_t(value);
    else
        return value;
}

// Fills {0}, {1} ... with the values. For numbers {0:00} and {0:D2} ask for at least two digits, {0:F1} and {0:0.0} for
// one decimal, {0:0.##} for up to two. A placeholder that no value fits is reported and stays as it stands.
template <class... Values>
std::string formatText(std::string_view format, const Values&... values)
{
    return formatValues(format, std::array<FormatValue, sizeof...(Values)>{toFormatValue(values)...});
}

std::u16string toUtf16(std::string_view);
std::string toUtf8(std::u16string_view);

// Lengths and places count UTF-16 units, as the game's limits do: an emoji is two long.
size_t textLength(std::string_view);
std::string subText(std::string_view, size_t start, size_t length = std::u16string::npos);
std::string firstCharacters(std::string_view, size_t most); // cuts none in two
std::string withoutLastCharacter(std::string_view);

struct CharacterRange
{
    char32_t first, last;
};

std::string keepCharacters(std::string_view text, std::span<const CharacterRange> kept);

} // namespace engine
