// What opens by itself when the town has loaded, and gives nothing: one thing a start, and nothing twice. Whatever has
// no turn waits behind its button.
#pragma once

#include <string>

#include "core/game.h"
#include "engine/time_values.h"

namespace quillhaven
{

// Takes the turn of this start, unless something has greeted already.
bool MayGreet();

// The same for what begins anew each time, as a season does: each greets this player once.
bool MayGreet(const std::string& what, Instant since);
bool HasGreeted(const std::string& what, Instant since);

} // namespace quillhaven
