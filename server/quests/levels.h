// Experience fills one level after the other.
#pragma once

#include "engine/files.h"
#include "engine/json.h"
#include "server/account.h"

namespace quillhaven
{

// Each level has marks on the way to the next one, with a reward each.
struct LevelMarks
{
    static constexpr auto part = "levelMarks";
    int paid = 0;
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(LevelMarks, paid)
};

struct Standing
{
    int64_t level = 1, exp = 0; // the second since the level began
};

const Json& levelRow(const Folder& tables, int64_t level);
bool rise(Standing&, const Folder& tables); // by a level, if this one is full

// Where a player stands who has not been told yet of the levels that are full.
Standing standingOf(const Account&, const Folder& tables);

} // namespace quillhaven
