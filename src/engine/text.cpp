/*
 * Writes values into texts, and measures, cuts and filters texts in UTF-8. formatValues() fills
 * placeholders through print(), which reads the wish with parseDigits() and carries it out with
 * printWith(); fitParticles() chooses the Korean particles last, when all values stand before
 * them. Lengths and positions count UTF-16 units, so the functions that cut convert there and
 * back. takeCharacter() decodes UTF-8 and turns what it can't read into U+FFFD, and addCharacter()
 * encodes.
 */
#include "engine/text.h"

#include <algorithm>
#include <bit>

#include "engine/report.h"

namespace engine
{

namespace
{
constexpr size_t mostDigits = 99; // that a placeholder may ask for
constexpr char32_t unreadable = 0xfffd;

// With as many decimals as the number needs, or exactly so many.
template <class Number>
std::string printDecimal(Number number, std::optional<int> decimals = {})
{
    char text[512]; // the longest double has 309 digits before its point
    const auto end = decimals ? std::to_chars(text, std::end(text), number, std::chars_format::fixed, *decimals).ptr
                              : std::to_chars(text, std::end(text), number, std::chars_format::fixed).ptr;
    const std::string_view printed(text, end);
    // A small negative number may round to nothing: -0.001 with two decimals prints as -0.00 and
    // loses its sign here.
    const bool minusZero = printed.starts_with('-') && printed.find_first_not_of("-0.") == std::string_view::npos;
    return std::string(printed.substr(minusZero));
}

struct Digits
{
    size_t whole = 1, leastDecimals = 0, mostDecimals = 0;
};

size_t takeAll(char symbol, std::string_view& text)
{
    const size_t count = std::min(text.find_first_not_of(symbol), text.size());
    text.remove_prefix(count);
    return count;
}

// What stands behind the colon: D, D3, F, F1, 00, 0.0, 0.##
std::optional<Digits> parseDigits(std::string_view wish, bool wholeNumber)
{
    Digits digits;
    if (wish.starts_with('D') || wish.starts_with('F'))
    {
        const bool decimal = wish.starts_with('F');
        if (!decimal && !wholeNumber)
            return {};
        const size_t standard = decimal ? 2 : 1;
        // F alone means two decimals, D alone one digit. A count that can't be read becomes 100,
        // which the limit below refuses.
        const size_t count = wish.size() == 1 ? standard : parseNumber<size_t>(wish.substr(1)).value_or(mostDigits + 1);
        digits = decimal ? Digits{1, count, count} : Digits{count};
        wish = {};
    }
    else
    {
        digits.whole = takeAll('0', wish);
        if (takeAll('.', wish) == 1)
        {
            digits.leastDecimals = takeAll('0', wish);
            digits.mostDecimals = digits.leastDecimals + takeAll('#', wish);
        }
    }
    // Leftover symbols mean that the wish wasn't understood. The limit also keeps printDecimal()
    // within its 512 characters: a sign, 309 digits, the point and 99 decimals make 410.
    if (!wish.empty() || digits.whole == 0 || std::max(digits.whole, digits.mostDecimals) > mostDigits)
        return {};
    return digits;
}

std::string printWith(Digits digits, int64_t number)
{
    std::string text = std::to_string(number);
    // A whole number gets just the decimals that must be there: 5 as 0.0# is 5.0.
    if (digits.leastDecimals)
        text += '.' + std::string(digits.leastDecimals, '0');
    return text;
}

std::string printWith(Digits digits, std::floating_point auto number)
{
    std::string text = printDecimal(number, int(digits.mostDecimals));
    // Only the optional decimals may go: as 0.0#, 1.50 becomes 1.5 and 2.00 becomes 2.0. As 0.##,
    // 2.00 loses its point too.
    for (size_t spare = digits.mostDecimals - digits.leastDecimals; spare > 0 && text.back() == '0'; --spare)
        text.pop_back();
    if (text.back() == '.')
        text.pop_back();
    return text;
}

// A text ignores whatever stands behind the colon.
std::optional<std::string> print(std::string_view text, std::string_view)
{
    return std::string(text);
}

template <class Number>
std::optional<std::string> print(Number number, std::string_view wish)
{
    if (wish.empty())
        return toText(number);
    const auto digits = parseDigits(wish, std::is_integral_v<Number>);
    if (!digits)
        return {};
    std::string text = printWith(*digits, number);
    // Zeros go in behind the sign: -5 as 00 becomes -05.
    const size_t start = text.starts_with('-');
    const size_t whole = std::min(text.find('.'), text.size()) - start;
    if (whole < digits->whole)
        text.insert(start, digits->whole - whole, '0');
    return text;
}

// The text must not be empty. In EB B9 B5 the first byte has three leading ones, so its last four
// bits, B, and six bits from each of the others give BE75.
char32_t takeCharacter(std::string_view& text)
{
    const auto first = uint8_t(text.front());
    const size_t length = std::countl_one(first); // 0 for ASCII
    char32_t character = first & (0x7f >> length);
    size_t taken = 1;
    while (taken < std::min(length, text.size()) && (text[taken] & 0xc0) == 0x80)
        character = character << 6 | (text[taken++] & 0x3f);

    // The least value for each length: a smaller one was written with more bytes than it needs and
    // is refused. The table is read only if `whole` holds, so a length above 4 never indexes it.
    constexpr char32_t smallest[] = {0, 0, 0x80, 0x800, 0x10000};
    const bool whole = length == 0 || (length >= 2 && length <= 4 && taken == length);
    const bool surrogate = character >= 0xd800 && character < 0xe000;
    const bool good = whole && character >= smallest[length] && character <= 0x10ffff && !surrogate;
    // After an error just one byte goes, so that reading moves on and a good character right
    // behind isn't lost. EB B9 at the end of a text gives two U+FFFD.
    text.remove_prefix(good ? taken : 1);
    return good ? character : unreadable;
}

// The first byte tells the length, and each tail carries six bits: 20AC becomes E2 82 AC.
// Surrogates are for the caller to keep out.
void addCharacter(std::string& text, char32_t character)
{
    const auto tail = [&](int shift) { text += char(0x80 | (character >> shift & 0x3f)); };
    if (character < 0x80)
        text += char(character);
    else if (character < 0x800)
        text += char(0xc0 | character >> 6), tail(0);
    else if (character < 0x10000)
        text += char(0xe0 | character >> 12), tail(6), tail(0);
    else
        text += char(0xf0 | character >> 18), tail(12), tail(6), tail(0);
}

// Korean particles follow the sound before them: 빵을, 우유를. Texts leave both where a value decides: "{0}을(를)".
struct Particle
{
    std::string_view pair, afterConsonant, afterVowel;
};

constexpr Particle particles[] = {{"을(를)", "을", "를"},
                                  {"이(가)", "이", "가"},
                                  {"은(는)", "은", "는"},
                                  {"과(와)", "과", "와"},
                                  {"(으)로", "으로", "로"}};

// What stands between a word and its particle: quotes, brackets, and marks like [-] or [d0281b].
std::string_view withoutClosingMarks(std::string_view text)
{
    constexpr std::string_view closing[] = {"\"", "'", "”", "’", ")", "]"};
    for (;;)
    {
        // A bracket goes with its content if that is all hexadecimal digits and hyphens; otherwise
        // only the ] goes, as a closing mark.
        const size_t open = text.ends_with(']') ? text.rfind('[') : text.npos;
        if (open != text.npos && text.find_first_not_of("-0123456789abcdefABCDEF", open + 1) == text.size() - 1)
            text = text.substr(0, open);
        else if (const auto mark = std::ranges::find_if(closing, [=](auto each) { return text.ends_with(each); });
                 mark != std::end(closing))
            text.remove_suffix(mark->size());
        else
            return text;
    }
}

enum class Sound
{
    Vowel,
    Consonant,
    L, // a consonant, which 로 follows like a vowel
};

// Letters and digits sound as Koreans read them aloud.
Sound lastSound(std::string_view text)
{
    constexpr char32_t firstSyllable = 0xac00, lastSyllable = 0xd7a3;
    constexpr int endings = 28, endingL = 8;
    text = withoutClosingMarks(text);
    size_t start = text.size();
    // Back over the tail bytes to where the last character begins.
    while (start > 0 && (text[--start] & 0xc0) == 0x80)
        ;
    text.remove_prefix(start);
    const char32_t letter = text.empty() ? 0 : takeCharacter(text);
    if (letter >= firstSyllable && letter <= lastSyllable)
    {
        // Syllables stand in groups of 28 that differ only in their ending: 울, C6B8, is 6840 past
        // the first, and 6840 % 28 is 8, the L.
        const int ending = int(letter - firstSyllable) % endings;
        return ending == 0 ? Sound::Vowel : ending == endingL ? Sound::L : Sound::Consonant;
    }
    const auto isOneOf = [=](std::u32string_view letters) { return letters.find(letter) != letters.npos; };
    // By their Korean names 1, 7 and 8 end in L, and 0, 3 and 6 in another consonant. What isn't
    // listed counts as a vowel, and so does an empty text.
    return isOneOf(U"178lL") ? Sound::L : isOneOf(U"036mnMN") ? Sound::Consonant : Sound::Vowel;
}

std::string fitParticles(std::string text)
{
    if (text.find('(') == text.npos)
        return text;
    for (const auto& [pair, afterConsonant, afterVowel] : particles)
        for (size_t at = 0; (at = text.find(pair, at)) != text.npos;)
        {
            const Sound sound = lastSound(std::string_view(text).substr(0, at));
            // L is like a vowel before 로 alone: 서울로, but 서울을.
            const bool isLikeVowel = sound == Sound::Vowel || (sound == Sound::L && afterVowel == "로");
            text.replace(at, pair.size(), isLikeVowel ? afterVowel : afterConsonant);
        }
    return text;
}

} // namespace

std::string toText(float number)
{
    return printDecimal(number);
}

std::string toText(double number)
{
    return printDecimal(number);
}

int64_t rounded(double number)
{
    // In the default rounding mode halves go to the even neighbour: 2.5 gives 2, 3.5 gives 4.
    return std::llrint(number);
}

int64_t truncated(double number)
{
    // Towards zero: -2.7 gives -2.
    return std::llrint(std::trunc(number));
}

// Only the format is searched for braces, so those inside a value stay as they are. A placeholder
// whose index or wish doesn't fit is reported and left in the text.
std::string formatValues(std::string_view format, std::span<const FormatValue> values)
{
    std::string result;
    std::string_view rest = format;
    while (!rest.empty())
    {
        const size_t open = std::min(rest.find('{'), rest.size());
        result += rest.substr(0, open);
        rest.remove_prefix(open);
        if (rest.empty())
            break;
        // Without a closing brace, all the rest is taken as the placeholder.
        const std::string_view placeholder = rest.substr(0, std::min(rest.find('}'), rest.size() - 1) + 1);
        rest.remove_prefix(placeholder.size());

        const std::string_view inner = placeholder.substr(1, placeholder.size() - 2);
        const size_t colon = std::min(inner.find(':'), inner.size());
        // {0:F1} has index 0 and the wish F1; without a colon the wish is empty.
        const std::string_view wish = inner.substr(std::min(colon + 1, inner.size()));
        const auto index = parseNumber<unsigned>(inner.substr(0, colon));
        std::optional<std::string> text;
        if (index && *index < values.size())
            text = std::visit([&](const auto& value) { return print(value, wish); }, values[*index]);
        if (!text)
            report("\"", format, "\" has no fitting value for ", placeholder);
        result += text ? *text : placeholder;
    }
    return fitParticles(std::move(result));
}

std::u16string toUtf16(std::string_view text)
{
    std::u16string units;
    units.reserve(text.size());
    while (!text.empty())
    {
        const char32_t character = takeCharacter(text);
        // D7C0 is D800 less 40, which takes off the 10000 that a pair leaves out: 1F600 becomes
        // D83D DE00.
        if (character >= 0x10000)
            units += {char16_t(0xd7c0 + (character >> 10)), char16_t(0xdc00 + (character & 0x3ff))};
        else
            units += char16_t(character);
    }
    return units;
}

std::string toUtf8(std::u16string_view units)
{
    const auto isHigh = [](char16_t unit) { return unit >= 0xd800 && unit < 0xdc00; };
    const auto isLow = [](char16_t unit) { return unit >= 0xdc00 && unit < 0xe000; };
    std::string text;
    for (size_t i = 0; i < units.size(); ++i)
    {
        // Only a high unit with a low one behind it makes a pair. A lone half becomes U+FFFD, as
        // UTF-8 has no form for it.
        if (isHigh(units[i]) && i + 1 < units.size() && isLow(units[i + 1]))
        {
            addCharacter(text, 0x10000 + ((units[i] & 0x3ff) << 10) + (units[i + 1] & 0x3ff));
            ++i;
        }
        else
            addCharacter(text, isHigh(units[i]) || isLow(units[i]) ? unreadable : units[i]);
    }
    return text;
}

// 빵 counts 1, U+1F600 counts 2, and each unreadable byte 1.
size_t textLength(std::string_view text)
{
    return toUtf16(text).size();
}

std::string subText(std::string_view text, size_t start, size_t length)
{
    const std::u16string units = toUtf16(text);
    // A start past the end gives an empty text, where substr alone would throw. A pair cut in two
    // leaves U+FFFD.
    return toUtf8(std::u16string_view(units).substr(std::min(start, units.size()), length));
}

std::string firstCharacters(std::string_view text, size_t most)
{
    std::u16string units = toUtf16(text);
    if (units.size() <= most)
        return std::string(text);
    // If the first unit to go is the second half of a pair, the first half goes too. toUtf16()
    // never begins a text with a second half, so `most` is at least 1 then.
    const bool splits = units[most] >= 0xdc00 && units[most] < 0xe000;
    units.resize(most - (splits ? 1 : 0));
    return toUtf8(units);
}

std::string withoutLastCharacter(std::string_view text)
{
    // The maximum keeps an empty text from wrapping below zero. One unit less is enough for a
    // pair, too, since firstCharacters() drops its other half.
    return firstCharacters(text, std::max(textLength(text), size_t(1)) - 1);
}

// Both ends of a range belong to it, and without ranges nothing is kept. Unreadable bytes are
// tested as U+FFFD.
std::string keepCharacters(std::string_view text, std::span<const CharacterRange> kept)
{
    std::string result;
    while (!text.empty())
    {
        const char32_t character = takeCharacter(text);
        if (std::ranges::any_of(kept, [=](auto range) { return character >= range.first && character <= range.last; }))
            addCharacter(result, character);
    }
    return result;
}

} // namespace engine
