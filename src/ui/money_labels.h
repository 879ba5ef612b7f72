// The player's money on an open screen, and on those that lie below it.
#pragma once

#include "core/game.h"
#include "engine/ref.h"

namespace engine
{
class Label;
}

namespace quillhaven
{

// From now on, as long as they can be seen. Any of the labels may be missing.
void ShowMoneyOn(Ref<Label> gold, Ref<Label> cash, Ref<Label> socialPoints = nullptr);
void StopShowingMoney(); // on labels that are hidden by now

} // namespace quillhaven
