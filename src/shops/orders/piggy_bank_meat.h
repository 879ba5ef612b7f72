#pragma once

#include "core/game.h"
#include "engine/ref.h"

namespace quillhaven
{

class FieldUnitObject;

// What a delivery adds to the piggy bank flies there, while the HUD has one.
void FeedPiggyBank(const Ref<FieldUnitObject>& board, int points);

} // namespace quillhaven
