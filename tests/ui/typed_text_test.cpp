/*
 * Checks what survives of typed text and how forbidden words are treated: chat hides them behind
 * stars, names are refused. The word lists are filled after a Runtime is made, and chat and
 * nicknames have separate calls for adding words.
 */
#include <gtest/gtest.h>

#include "ui/typed_text.h"

#include "engine/runtime.h"

namespace
{

using namespace quillhaven;

TEST(TypedText, KeepsWhatCanBeShown)
{
    const std::string scripts = "Zoë 홍길동 ㅋㅋ さくら 小明 ไทย Ёж ㄅˇ";
    std::string together = scripts;
    std::erase(together, ' ');
    // Spaces, signs, line breaks and the emoji go, while the letter between the brackets stays.
    EXPECT_EQ(CheckInputText(scripts + "!\r\n[b]\t'😀"), together + "b");
    EXPECT_EQ(CheckInputTextNickName("a b·c"), "ab·c");
    EXPECT_EQ(CheckInputTextWithSpace(scripts + "!\r\n[b]\t😀"), scripts + "![b]\t");
    const std::string signs = "It's 100% \"good\" (isn’t it…) – 1+1=2; a/b ☆♥";
    EXPECT_EQ(CheckInputTextWithSpace(signs), signs);
}

TEST(TypedText, HidesForbiddenWords)
{
    Runtime game({});
    // "ab" is also the start of "ABcd", and the empty word must not hide anything.
    for (const char* word : {"ab", "ABcd", "Ёж", "바보", ""})
        AddWordFilterTableForChat(word);
    // There is one star for a character, not for a byte: the two Korean syllables give "**".
    // Letter case doesn't matter, in Cyrillic either. In "aabab" two hits stand side by side,
    // giving "a****".
    const std::pair<const char*, const char*> cases[] = {
        {"xxABCDyy", "xx****yy"}, {"abc", "**c"},   {"aabab", "a****"}, {"xabx ёЖ", "x**x **"},
        {"너 바보야", "너 **야"}, {"fine", "fine"}, {"", ""},
    };
    for (const auto& [text, shown] : cases)
        EXPECT_EQ(WordFilteringChat(text), shown);
}

TEST(TypedText, RefusesNamesWithForbiddenWords)
{
    Runtime game({});
    EXPECT_TRUE(WordFilteringNickName("xBadx"));
    AddWordFilterTableForNickName("bad");
    EXPECT_FALSE(WordFilteringNickName("xBadx"));
    EXPECT_TRUE(WordFilteringNickName("bax"));
    // An empty name is refused although it holds no forbidden word.
    EXPECT_FALSE(WordFilteringNickName(""));
}

} // namespace
