// Where a building makes something: the slots that it has, and those that are for sale.
#pragma once

#include "core/game.h"
#include "engine/json.h"

namespace quillhaven
{

int slotsOfNew(const Json& kind); // those without a price

} // namespace quillhaven
