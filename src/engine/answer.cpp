/*
 * Decodes MessagePack into a tree of Answers and reads values out of it leniently. AnswerDecoder
 * goes through the bytes once, calls itself for lists and maps, and throws what it expected;
 * decodeAnswer turns that into a report and an empty answer. JSON is first converted to the same
 * bytes, so both ways share one decoder. Readers get 0, an empty text or an empty list where a
 * value is absent or of an unfit kind.
 */
#include "engine/answer.h"

#include <algorithm>
#include <bit>
#include <charconv>
#include <cmath>
#include <concepts>
#include <stdexcept>

#include <strings.h>

#include "engine/json.h"
#include "engine/report.h"

namespace engine
{

namespace
{

// Lookups that find nothing return a reference to this one, so they can be chained without a
// check: an element of a missing list is again missing.
const Answer missing;

bool sameKey(std::string_view one, std::string_view other)
{
    // The sizes come first, because a view has no end mark and the comparison may read one.size()
    // characters of both.
    return one.size() == other.size() && strncasecmp(one.data(), other.data(), one.size()) == 0;
}

int64_t parseInt(std::string_view text)
{
    const size_t first = text.find_first_not_of(' ');
    // A blank text counts as 0, without a report.
    if (first == text.npos)
        return 0;
    text = text.substr(first, text.find_last_not_of(' ') + 1 - first);
    int64_t number = 0;
    const auto [end, fault] = std::from_chars(text.data(), text.data() + text.size(), number);
    // "12x" gives 12 and a report; a number too great for 64 bits gives 0 and a report.
    if (fault != std::errc{} || end != text.data() + text.size())
        report("Answer: expected a whole number, found \"", text, "\"");
    return number;
}

std::string printPlain(double number)
{
    char digits[400]; // the greatest number has 309
    // Fixed notation keeps exponents out: 1e21 is written as 1 and 21 zeros.
    return {digits, std::to_chars(std::begin(digits), std::end(digits), number, std::chars_format::fixed).ptr};
}

} // namespace

const Answer& Answer::operator[](std::string_view key) const
{
    // Of keys that differ in case alone, the first one wins.
    if (const auto* members = std::get_if<std::vector<Member>>(&value_))
        for (const Member& member : *members)
            if (sameKey(member.key, key))
                return member.value;
    return missing;
}

const Answer& Answer::operator[](size_t position) const
{
    return position < size() ? list()[position] : missing;
}

int64_t Answer::AsInt() const
{
    if (const auto* number = std::get_if<int64_t>(&value_))
        return *number;
    // Rounds to the nearest, by default with halves to the even number: 2.5 gives 2, 3.5 gives 4.
    if (const auto* number = std::get_if<double>(&value_))
        return std::llrint(*number);
    if (const auto* text = std::get_if<std::string>(&value_))
        return parseInt(*text);
    return 0;
}

std::string Answer::AsText() const
{
    if (const auto* text = std::get_if<std::string>(&value_))
        return *text;
    if (const auto* number = std::get_if<int64_t>(&value_))
        return std::to_string(*number);
    if (const auto* number = std::get_if<double>(&value_))
        return printPlain(*number);
    return {};
}

const Answer::List& Answer::list() const
{
    static const List none;
    const auto* list = std::get_if<List>(&value_);
    return list ? *list : none;
}

// Writes each value straight into its place in the answer.
class AnswerDecoder
{
public:
    explicit AnswerDecoder(std::string_view bytes) : rest_(bytes) {}

    void readWhole(Answer& answer)
    {
        read(answer);
        if (!rest_.empty())
            throw std::runtime_error("the end");
    }

    size_t left() const { return rest_.size(); }

private:
    // A few bytes can claim any number of elements. Reserve no more than this before they are seen.
    static constexpr size_t mostReserved = 1000;

    std::string_view rest_;
    int depth_ = 0;

    void read(Answer& answer)
    {
        // The first byte tells the kind and, for small values, also holds the number or the
        // length: 0x05 is 5, 0xff is -1, 0x93 begins a list of 3.
        const auto kind = number<uint8_t>();
        if (kind < 0x80 || kind >= 0xe0)
            set(answer, int8_t(kind));
        else if (kind < 0x90)
            readMembers(answer, kind & 0x0f);
        else if (kind < 0xa0)
            readList(answer, kind & 0x0f);
        else if (kind < 0xc0)
            readText(answer, kind & 0x1f);
        else
            readLong(answer, kind);
    }

    void readLong(Answer& answer, uint8_t kind)
    {
        switch (kind)
        {
        case 0xc0:
            // Nothing to write, since the answer was made empty.
            return; // none
        case 0xc2:
        case 0xc3:
            return set(answer, kind == 0xc3);
        // Binary data are read as text, too.
        case 0xc4:
        case 0xd9:
            return readText(answer, number<uint8_t>());
        case 0xc5:
        case 0xda:
            return readText(answer, number<uint16_t>());
        case 0xc6:
        case 0xdb:
            return readText(answer, number<uint32_t>());
        case 0xca:
            return set(answer, std::bit_cast<float>(number<uint32_t>()));
        case 0xcb:
            return set(answer, std::bit_cast<double>(number<uint64_t>()));
        case 0xcc:
            return set(answer, number<uint8_t>());
        case 0xcd:
            return set(answer, number<uint16_t>());
        case 0xce:
            return set(answer, number<uint32_t>());
        case 0xcf:
            return set(answer, number<uint64_t>());
        case 0xd0:
            return set(answer, number<int8_t>());
        case 0xd1:
            return set(answer, number<int16_t>());
        case 0xd2:
            return set(answer, number<int32_t>());
        case 0xd3:
            return set(answer, number<int64_t>());
        case 0xdc:
            return readList(answer, number<uint16_t>());
        case 0xdd:
            return readList(answer, number<uint32_t>());
        case 0xde:
            return readMembers(answer, number<uint16_t>());
        case 0xdf:
            return readMembers(answer, number<uint32_t>());
        default:
            throw std::runtime_error("a number, text, list or map");
        }
    }

    // Truth values come here as well and become 0 or 1.
    static void set(Answer& answer, std::integral auto number) { answer.value_ = int64_t(number); }
    static void set(Answer& answer, std::floating_point auto number) { answer.value_ = double(number); }

    void readText(Answer& answer, size_t length) { answer.value_.emplace<std::string>(take(length)); }

    void readList(Answer& answer, size_t count)
    {
        enter();
        auto& list = answer.value_.emplace<Answer::List>();
        // A longer list still grows as its elements are read; a count beyond the bytes present
        // ends with a throw in take.
        list.reserve(std::min(count, mostReserved));
        // Nested reads fill vectors of their own, so the reference to the new element stays valid
        // meanwhile.
        for (; count > 0; --count)
            read(list.emplace_back());
        --depth_;
    }

    void readMembers(Answer& answer, size_t count)
    {
        enter();
        auto& members = answer.value_.emplace<std::vector<Answer::Member>>();
        members.reserve(std::min(count, mostReserved));
        for (; count > 0; --count)
        {
            Answer key;
            read(key);
            // Keys of other kinds are turned into text: the number 7 becomes "7".
            read(members.emplace_back(Answer::Member{key.AsText(), {}}).value);
        }
        --depth_;
    }

    void enter()
    {
        // Lists within lists take up stack, as read calls itself. A throw leaves the depth raised,
        // but the decoder is given up then.
        if (++depth_ > deepest)
            throw std::runtime_error("fewer lists within each other");
    }

    std::string_view take(size_t count)
    {
        if (count > rest_.size())
            throw std::runtime_error("more bytes");
        // The view points into the input, so readText copies it.
        const std::string_view taken = rest_.substr(0, count);
        rest_.remove_prefix(count);
        return taken;
    }

    template <class T>
    T number()
    {
        // The highest byte comes first: 0x01 0x2c give 300. The cast to uint8_t keeps a byte from
        // 0x80 up from spreading its sign over the higher bits; the last cast brings the sign of
        // the whole back, so 0xff 0xfe as int16_t are -2.
        std::make_unsigned_t<T> bits = 0;
        for (const char byte : take(sizeof(T)))
            bits = bits << 8 | uint8_t(byte);
        return T(bits);
    }
};

Answer decodeAnswer(std::string_view bytes)
{
    Answer answer;
    AnswerDecoder decoder(bytes);
    try
    {
        decoder.readWhole(answer);
    }
    catch (const std::runtime_error& expected)
    {
        report("Answer: byte ", bytes.size() - decoder.left(), " of ", bytes.size(), ": expected ", expected.what());
        // What was read up to the fault is dropped, so callers don't see half an answer.
        return {};
    }
    return answer;
}

Answer parseAnswer(std::string_view json, std::string_view nameOfSource)
{
    const auto value = parseJson(json, nameOfSource);
    return value ? decodeAnswer(toMessagePack(*value)) : Answer{};
}

} // namespace engine
