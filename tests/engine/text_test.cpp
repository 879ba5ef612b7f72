/*
 * Checks how numbers and texts turn into each other, how placeholders in a format are filled, and
 * how UTF-8 is counted and cut in UTF-16 units. Most tests run a table of inputs against the
 * expected output. Failures are seen through a shared list of reports, which takeReports hands
 * over and empties, so a test empties it before it counts.
 */
#include <gtest/gtest.h>

#include "engine/text.h"

#include "engine/report.h"

namespace
{

using namespace engine;

TEST(Text, NumbersArePlainDecimals)
{
    EXPECT_EQ(toText(12.5f), "12.5");
    EXPECT_EQ(toText(0.1f), "0.1");
    EXPECT_EQ(toText(1e15), "1000000000000000");
    EXPECT_EQ(toText(-0.0), "0");
    // This is -(2^53 + 1), which a double cannot hold, so whole numbers must not pass through one.
    EXPECT_EQ(toText(int64_t(-9007199254740993)), "-9007199254740993");
}

TEST(Text, OnlyWholeNumbersThatFitAreParsed)
{
    EXPECT_EQ(parseNumber<int>("-12"), -12);
    EXPECT_EQ(parseNumber<float>("2.5"), 2.5f);
    // 2147483648 is one more than the largest 32-bit int; it must be refused, not wrapped.
    for (const auto* text : {"", " 1", "1,2", "1.5", "2147483648"})
        EXPECT_FALSE(parseNumber<int>(text)) << text;
    for (const auto* text : {"nan", "inf", "1e999", "2,5"})
        EXPECT_FALSE(parseNumber<double>(text)) << text;

    takeReports();
    EXPECT_EQ(readNumber<int>("many"), 0);
    EXPECT_EQ(takeReports().size(), 1);
}

TEST(Text, HalvesAreRoundedToTheEvenNeighbour)
{
    // 2.5 lies as near to 2 as to 3, and the even one wins; -2.5 gives -2 likewise.
    EXPECT_EQ((std::array{rounded(2.5), rounded(3.5), rounded(-2.5)}), (std::array<int64_t, 3>{2, 4, -2}));
    EXPECT_EQ((std::array{truncated(1.9), truncated(-1.9)}), (std::array<int64_t, 2>{1, -1}));
}

TEST(Text, PlaceholdersTakeTheirValues)
{
    const std::string name = "Mina";
    // A minus sign is no digit of the padding: -1 in the form 00 gives -01. A value that rounds to
    // zero loses its sign, so -0.2 gives 0.
    const std::pair<std::string, std::string> cases[] = {
        {formatText("{0} x{1:D2}, {0}!", name, 3), "Mina x03, Mina!"},
        {formatText("{0:00}:{1:00}:{2:00}", 123, 5, -1), "123:05:-01"},
        {formatText("U_{0:000}/{1:D3}/{2:D1}", 7, size_t(7), 7), "U_007/007/7"},
        {formatText("{0:F} {0:F1} {0:F0} {0:0.0}", 3.14159f), "3.14 3.1 3 3.1"},
        {formatText("{0:0.#####} {1:0.#####} {2:0.#####}", 4.99, 5.0, 10), "4.99 5 10"},
        {formatText("{0:F2} {1:00.0} {2:F0}", 5, -1.5, -0.2), "5.00 -01.5 0"},
        {formatText("100 %"), "100 %"},
    };
    for (const auto& [made, expected] : cases)
        EXPECT_EQ(made, expected);
}

TEST(Text, KoreanParticlesFitTheWordBeforeThem)
{
    // A final consonant picks the first particle, as in 빵을, and a vowel the second, as in 우유를.
    // (으)로 also drops its 으 after ㄹ, as in 마을로. Digits count as they are read: 7 is 칠, so 은
    // follows. Quotes, brackets and marks in between do not hide the word.
    const std::pair<std::string, std::string> cases[] = {
        {formatText("\"{0}\"을(를) 팔까요?", "빵"), "\"빵\"을 팔까요?"},
        {formatText("\"{0}\"을(를) 팔까요?", "우유"), "\"우유\"를 팔까요?"},
        {formatText("{0}은(는) {1}과(와) {2}이(가)", "7", "Ned", "Ann"), "7은 Ned와 Ann이"},
        {formatText("{0}(으)로, {1}(으)로, {2}(으)로", "성", "마을", "4"), "성으로, 마을로, 4로"},
        {formatText("{0}({1})과(와) [d0281b]{0}[-]이(가)", "겨울 성", "7일"), "겨울 성(7일)과 [d0281b]겨울 성[-]이"},
    };
    for (const auto& [made, expected] : cases)
        EXPECT_EQ(made, expected);
}

TEST(Text, APlaceholderWithoutAFittingValueIsReportedAndStays)
{
    // The one value is 1.5 at index 0, so {1} finds nothing and D2, a form for whole numbers, does
    // not fit.
    for (const std::string format :
         {"{1} left", "{", "{}", "{0", "{x}", "{-1}", "{0:D2}", "{0:F999999999}", "{0:N0}", "{0:0..0}", "{0:.0}"})
    {
        takeReports();
        EXPECT_EQ(formatText(format, 1.5), format);
        EXPECT_EQ(takeReports().size(), 1) << format;
    }
}

TEST(Text, LengthsCountUtf16Units)
{
    // The units are 1 + 1 + 2 + 1 = 5, as the emoji is a surrogate pair at 2 and 3; a cut at 3
    // leaves its second half.
    const std::string_view text = "a가🌾é";
    EXPECT_EQ(toUtf16(text), u"a가🌾é");
    EXPECT_EQ(toUtf8(toUtf16(text)), text);
    EXPECT_EQ(textLength(text), 5);
    EXPECT_EQ(subText(text, 1, 3), "가🌾");
    EXPECT_EQ(subText(text, 4), "é");
    EXPECT_EQ(subText(text, 9, 2), "");
    EXPECT_EQ(subText(text, 3), "\uFFFDé"); // half an emoji
}

TEST(Text, BytesThatAreNoUtf8BecomeReplacementCharacters)
{
    // Each faulty byte here gives one replacement character. The first literal is split because
    // \xffa would be read as one escape.
    const std::pair<std::string_view, std::u16string_view> cases[] = {
        {"\xff"
         "a",
         u"\uFFFDa"},
        {"\xea\xb0", u"\uFFFD\uFFFD"},                     // cut off
        {"\xc0\xaf", u"\uFFFD\uFFFD"},                     // longer than it needs to be
        {"\xed\xa0\x80", u"\uFFFD\uFFFD\uFFFD"},           // half a pair
        {"\xf4\x90\x80\x80", u"\uFFFD\uFFFD\uFFFD\uFFFD"}, // past the last character
    };
    for (const auto& [bytes, units] : cases)
        EXPECT_EQ(toUtf16(bytes), units);
}

TEST(Text, KeepsOnlyCharactersOfTheRanges)
{
    // Both ends belong to a range: z and 힣 are kept.
    const CharacterRange kept[] = {{'a', 'z'}, {U'가', U'힣'}};
    EXPECT_EQ(keepCharacters("a b\n가!힣🌾\xff z", kept), "ab가힣z");
}

} // namespace
