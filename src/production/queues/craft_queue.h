// The five slots of a workshop where one product follows the other. What a slot is follows from what it holds.
#pragma once

#include <vector>

#include "core/game.h"
#include "engine/time_values.h"

namespace quillhaven
{

struct FieldUnit;

inline constexpr int craftSlots = 5;

enum class e_CraftSlot
{
    Working = 1, // of the running products the one that ends first
    Waiting,
    Finished,
    Empty,
    Locked,
};

bool HasCraftQueue(const FieldUnit&); // other buildings make everything side by side
e_CraftSlot CraftSlotOf(const FieldUnit&, int slot);
std::vector<int> CraftSlotsInOrder(const FieldUnit&); // as the player sees them
int PriceOfCraftSlot(const FieldUnit&, int slot);     // in cash; 0: it is open
void OpenCraftSlot(FieldUnit&, int slot);             // it is paid for
int CraftSlotForSale(const FieldUnit&);               // -1: all are open
Instant CraftQueueEnd(const FieldUnit&);              // of the last running product; now, if none runs

} // namespace quillhaven
