#include "server/social/written.h"

#include <algorithm>
#include <array>

#include "core/game.h"
#include "engine/text.h"
#include "ui/typed_text.h"

namespace quillhaven
{

std::string readable(std::string_view text)
{
    constexpr auto signs =
        std::to_array<CharacterRange>({{' ', '~'}, {0xa0, 0x2027}, {0x202f, 0x2065}, {0x206a, 0x10ffff}});
    return keepCharacters(text, signs);
}

std::string readableName(std::string_view text)
{
    return CheckInputText(readable(text));
}

std::string withoutCapitals(std::string_view name)
{
    std::string small(name);
    std::ranges::transform(small, small.begin(), [](char c) { return 'A' <= c && c <= 'Z' ? char(c + 32) : c; });
    return small;
}

} // namespace quillhaven
