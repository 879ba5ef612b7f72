// JSON text in and out. Parsing and dumping are compiled once, in json.cpp, because they are slow to compile.
#pragma once

#include <optional>
#include <string>
#include <string_view>

// The library's literal, "[1]"_json, is an inline function: it had every source compile the whole parser. Here it is
// only declared, and its body goes to a template that nobody uses.
#define _json(text, length)                                                                                            \
    _json(text, length);                                                                                               \
    template <class Json>                                                                                              \
    Json neverParsed(text, length)
#include <nlohmann/json.hpp>
#undef _json

#include "engine/json_members.h"
#include "engine/json_types.h"

namespace engine
{

// What walks a value calls itself at each level, so depth costs stack.
inline constexpr int deepest = 200;

// None, with a report that names the source, line and column, when the text is no JSON.
std::optional<Json> parseJson(std::string_view text, std::string_view nameOfSource);
std::optional<OrderedJson> parseOrderedJson(std::string_view text, std::string_view nameOfSource);
std::optional<OrderedJson> readJsonFile(const std::string& path); // the same for a file, also when it is missing

// Compact and pure ASCII: every other character becomes \uXXXX, with capital digits.
std::string writeJson(const OrderedJson&);

std::string toMessagePack(const Json&);

} // namespace engine
