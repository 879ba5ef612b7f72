// What stands in a town from the first day on.
#pragma once

#include <map>

#include "core/game.h"
#include "engine/files.h"
#include "engine/json.h"
#include "engine/time_values.h"

namespace quillhaven
{

// The units that a plan draws on a map: a letter fills the cells of its unit. Crops have grown since the town was
// founded.
Json drawnTown(const Folder& tables, const Json& plan, Instant founded);

// New players get what content/tables/server/first_town.json draws.
Json firstTown(const Folder& tables, Instant founded);

// What the player begins with, by material: seeds, and the simplest tools.
inline const std::map<int, int64_t> firstGoods{{1, 12}, {2, 3}, {3, 3}, {800, 2}, {803, 2}, {806, 2}};

// Who serves the player from the first day on: two guards, an archer, a farmer, a baker, a scholar and a mage.
inline constexpr int firstHeroes[] = {1, 1, 2, 3, 4, 6, 5};

} // namespace quillhaven
