// What opens by itself when the town has loaded or a new day has begun, and gives nothing: one thing each time, and
// nothing twice. Whatever has no turn waits behind its button.
#pragma once

#include <string>

#include "core/game.h"
#include "engine/time_values.h"

namespace quillhaven
{

// Takes the turn, unless something has greeted already.
bool MayGreet();
void GreetAnew(); // there is a turn again

// The same for what begins anew each time, as a season does: each greets this player once.
bool MayGreet(const std::string& what, Instant since);
bool HasGreeted(const std::string& what, Instant since);

} // namespace quillhaven
