// The game and the player take turns. What opens by itself, as a talk, a new quest or a prize on the way, first waits
// for its turn:
//
//     co_await GamesTurn();
//     OpenTalk(welcome);
//
// One window at a time: after it the player does something in the town, or looks on for a while, before the next one
// comes. And it comes when they look up from what they do.
#pragma once

#include "engine/sequence.h"

namespace quillhaven
{

using engine::Sequence;

Sequence GamesTurn();

} // namespace quillhaven
