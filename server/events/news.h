// What greets a player is told as new once: at the first start that finds it on, and the player old enough. What begins
// while they play, or comes with a level, waits for the next one; only an event greets whoever reaches its level.
#pragma once

#include <string>

#include "engine/time_values.h"
#include "server/account.h"
#include "server/events/calendar.h"

namespace quillhaven
{

bool isNewTo(Account&, const std::string& what, Instant since, int64_t level = 0);

// A season of weeks greets nobody in its last three days.
bool isNewTo(Account&, const std::string& what, const Span& season, int64_t level);

} // namespace quillhaven
