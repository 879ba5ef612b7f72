#include "ui/typed_text.h"

#include "core/game_util_manager.h"
#include "engine/text.h"

namespace quillhaven
{

namespace
{

constexpr std::array letters = std::to_array<CharacterRange>({
    {'a', 'z'},       {'A', 'Z'},       {'0', '9'},       {0x0080, 0x02af},                   // Latin
    {0x02c7, 0x02c7}, {0x02c9, 0x02cb}, {0x02d9, 0x02d9},                                     // tone marks
    {0x0400, 0x04ff},                                                                         // Cyrillic
    {0x0e00, 0x0e7f},                                                                         // Thai
    {0xac00, 0xd7a3}, {0x3131, 0x3163}, {0x318d, 0x318d}, {0x119e, 0x119e}, {0x11a2, 0x11a2}, // Korean
    {0x3040, 0x30ff},                                                                         // Japanese
    {0x2f00, 0x2f03}, {0x31c0, 0x31ef}, {0x3400, 0x4dbf}, {0x4e00, 0x9fff},                   // Chinese
    {0x3105, 0x312c}, {0x31a0, 0x31b7},                                                       // Bopomofo
    {0xff0c, 0xff0c}, {0x3001, 0x3002}, {0xff1f, 0xff1f}, {0xff01, 0xff01}, {0x2022, 0x2022}, // their punctuation
    {0x2025, 0x2025}, {0xfe55, 0xfe55},
});

constexpr std::array signs = std::to_array<CharacterRange>({
    {' ', '~'},
    {0x2010, 0x2027}, // with quotes and dashes, as neighbours write them, too
    {0x2605, 0x2606},
    {0x25cb, 0x25cb},
    {0x25cf, 0x25cf},
    {0x2661, 0x2661},
    {0x2665, 0x2665},
    {'\t', '\t'},
    {'\v', '\f'},
    {0x1680, 0x1680},
    {0x2000, 0x200a},
    {0x2028, 0x2029},
    {0x202f, 0x202f},
    {0x205f, 0x205f},
    {0x3000, 0x3000},
});

} // namespace

std::string CheckInputText(std::string_view text)
{
    return keepCharacters(text, letters);
}

std::string CheckInputTextNickName(std::string_view text)
{
    return CheckInputText(text);
}

std::string CheckInputTextWithSpace(std::string_view text)
{
    std::vector<CharacterRange> kept(letters.begin(), letters.end());
    kept.insert(kept.end(), signs.begin(), signs.end());
    return keepCharacters(text, kept);
}

void AddWordFilterTableForChat(std::string_view word)
{
    GameUtilManager::Instance()->chatWordFilter.AddWordFilter(word);
}

void AddWordFilterTableForNickName(std::string_view word)
{
    GameUtilManager::Instance()->nickNameWordFilter.AddWordFilter(word);
}

std::string WordFilteringChat(std::string_view text)
{
    return GameUtilManager::Instance()->chatWordFilter.CheckWordFilterForChat(text);
}

bool WordFilteringNickName(std::string_view text)
{
    return !text.empty() && GameUtilManager::Instance()->nickNameWordFilter.CheckWordFilterForNickName(text);
}

} // namespace quillhaven
