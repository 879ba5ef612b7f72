// What people have given the player: each line of a conversation gives once, however often it is heard.
#pragma once

#include <set>

#include "engine/json.h"

namespace quillhaven
{

struct Talks
{
    static constexpr auto part = "talks";
    std::set<int64_t> paid; // lines
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Talks, paid)
};

} // namespace quillhaven
