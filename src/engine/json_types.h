// The names of JSON values, for whoever only mentions them. The values themselves: json.h.
#pragma once

#include <nlohmann/json_fwd.hpp>

namespace engine
{

template <class Key, class Value, class Less, class Allocator>
struct JsonMembers;

using Json = nlohmann::json;
using OrderedJson = nlohmann::basic_json<JsonMembers>; // keeps the order of keys; finding one among thousands is slow

} // namespace engine
