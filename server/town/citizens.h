// Those who walk the streets. Each has a coin for the player's first word of a day.
#pragma once

#include "server/account.h"

namespace quillhaven
{

struct Citizens
{
    static constexpr auto part = "citizens";
    std::string day;
    std::set<int64_t> met; // by their rows in CitizenNpcData.json
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Citizens, day, met)

    std::set<int64_t>& metToday();
};

} // namespace quillhaven
