/*
 * Text is parsed into JSON values, and values are written as JSON text or MessagePack. Both kinds
 * of value go through one template, which scans the text for its depth before the library sees it.
 * A fault in the text ends as a report and an empty optional, not as an exception.
 */
#include "engine/json.h"

#include <algorithm>
#include <fstream>

#include "engine/report.h"

namespace engine
{

namespace
{

// The byte at which the text nests too deep, or its end.
size_t findTooDeep(std::string_view text)
{
    int depth = 0;
    bool quoted = false;
    for (size_t at = 0; at < text.size(); ++at)
    {
        const char letter = text[at];
        // Brackets within a string don't count. A backslash there skips the byte after it, so that
        // an escaped quote doesn't end the string.
        if (letter == '"')
            quoted = !quoted;
        else if (quoted)
            at += letter == '\\';
        else if (letter == '[' || letter == '{')
        {
            if (++depth > deepest)
                return at;
        }
        else if (letter == ']' || letter == '}')
            --depth;
    }
    return text.size();
}

void reportTooDeep(std::string_view text, size_t at, std::string_view source)
{
    const std::string_view before = text.substr(0, at);
    const size_t line = 1 + std::ranges::count(before, '\n');
    // On the first line rfind finds nothing, and npos + 1 wraps to 0: byte 4 is then column 5.
    const size_t column = at - (before.rfind('\n') + 1) + 1;
    report(source, ": line ", line, ", column ", column, ": expected at most ", deepest, " lists within each other");
}

template <class Value>
std::optional<Value> parse(std::string_view text, std::string_view source)
try
{
    if (const size_t at = findTooDeep(text); at < text.size())
    {
        reportTooDeep(text, at, source);
        return {};
    }
    return Value::parse(text);
}
catch (const nlohmann::detail::exception& error)
{
    // "[json.exception.parse_error.101] parse error at line 3, column 5: ..."
    const std::string_view fault = error.what();
    const size_t place = fault.find("line ");
    // An error without a line loses only its bracketed prefix.
    report(source, ": ", fault.substr(place != fault.npos ? place : fault.find("] ") + 2));
    return {};
}

} // namespace

std::optional<Json> parseJson(std::string_view text, std::string_view nameOfSource)
{
    return parse<Json>(text, nameOfSource);
}

std::optional<OrderedJson> parseOrderedJson(std::string_view text, std::string_view nameOfSource)
{
    return parse<OrderedJson>(text, nameOfSource);
}

std::optional<OrderedJson> readJsonFile(const std::string& path)
{
    std::ifstream file(path);
    if (file)
        return parseOrderedJson(std::string(std::istreambuf_iterator<char>(file), {}), path);
    report(path, ": can't be read");
    return {};
}

std::string writeJson(const OrderedJson& value)
{
    // Bytes that are not UTF-8 become the replacement character instead of a throw.
    std::string text = value.dump(-1, ' ', true, OrderedJson::error_handler_t::replace);
    for (size_t at = 0; (at = text.find('\\', at)) != text.npos; at += 2)
        if (text[at + 1] == 'u')
            std::transform(&text[at + 2], &text[at + 6], &text[at + 2], ::toupper);
    return text;
}

std::string toMessagePack(const Json& value)
{
    std::string bytes;
    Json::to_msgpack(value, bytes);
    return bytes;
}

} // namespace engine
