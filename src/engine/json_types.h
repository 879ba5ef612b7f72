// The names of JSON values, for whoever only mentions them. The values themselves: json.h.
#pragma once

#include <nlohmann/json_fwd.hpp>

namespace engine
{

using Json = nlohmann::json;
using OrderedJson = nlohmann::ordered_json; // keeps the order of keys; finding one among thousands is slow

} // namespace engine
