// The player's money on an open screen.
#pragma once

#include "core/game.h"
#include "engine/ref.h"

namespace engine
{
class Label;
}

namespace quillhaven
{

// From now on, until the next screen shows it. Any of the labels may be missing.
void ShowMoneyOn(Ref<Label> gold, Ref<Label> cash, Ref<Label> socialPoints = nullptr);
void StopShowingMoney();

} // namespace quillhaven
