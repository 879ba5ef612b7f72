// The number by which the server tells one request for a reward from the next. Game and server count it alike: from a
// start that depends on the user, by the same step.
#pragma once

#include <cstdint>

#include "core/game.h"

namespace quillhaven
{

constexpr int32_t FirstCheckNumber(int64_t userGuid)
{
    return int32_t(userGuid % 89) + 11;
}

constexpr int32_t NextCheckNumber(int32_t number)
{
    return number + 7;
}

} // namespace quillhaven
