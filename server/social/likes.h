// The hearts that a player's town has got.
#pragma once

#include "server/account.h"

namespace quillhaven
{

struct Likes
{
    static constexpr auto part = "likes";
    std::set<int64_t> from;
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Likes, from)
};

} // namespace quillhaven
