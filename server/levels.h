// Experience fills one level after the other.
#pragma once

#include "engine/files.h"
#include "engine/json.h"
#include "server/account.h"

namespace quillhaven
{

// Where a player stands who has not been told yet of the levels that are full.
struct Standing
{
    int64_t level = 1, exp = 0;   // the second since the level began
    Json rewards = Json::array(); // [kind, value, amount] for what was filled
};

Standing standingOf(const Account&, const Folder& tables);

} // namespace quillhaven
