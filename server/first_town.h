// What stands in the town of a new player.
#pragma once

#include "engine/files.h"
#include "engine/json.h"
#include "engine/time_values.h"

#include "core/game.h"

namespace quillhaven
{

// The units as content/tables/server/first_town.json draws them on a map: a letter fills the cells of its unit. Crops
// have grown since the town was founded.
Json firstTown(const Folder& tables, Instant founded);

} // namespace quillhaven
