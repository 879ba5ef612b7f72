// How the game begins, in its window as in tests.
#pragma once

#include "core/game.h"
#include "engine/runtime.h"

namespace quillhaven
{

RuntimeSettings gameSettings();
void startGame(); // in a runtime with those settings

} // namespace quillhaven
