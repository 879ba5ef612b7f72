// What the game tells its makers of the mini-games.
#pragma once

#include "engine/json_types.h"

namespace quillhaven
{

engine::OrderedJson MiniGameValues(); // who plays, and at which event

// Nothing once the event is over. What `reason` means is the game's own.
void TellPlayEnd(int score, int clovers, int reason);

} // namespace quillhaven
