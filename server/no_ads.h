// The player's subscriptions, with which rewards come without their videos.
#pragma once

#include <map>
#include <string>

#include "engine/json.h"

namespace quillhaven
{

struct NoAds
{
    static constexpr auto part = "noAds";

    std::map<int, std::string> ends; // by their numbers in NoAds.json

    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(NoAds, ends)
};

} // namespace quillhaven
