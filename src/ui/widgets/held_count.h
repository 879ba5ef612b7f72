// How much the player holds of what something takes.
#pragma once

#include "core/game.h"
#include "engine/ui/label.h"

namespace quillhaven
{

void MarkShort(Label& held, bool isShort); // red with a white edge, else white with a brown one

} // namespace quillhaven
