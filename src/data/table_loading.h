// What the tables and their loading ask of the game around them.
#pragma once

#include "data/table.h"

namespace quillhaven
{

void ClearTables(); // the next look-up in each loads it again

// Tells the player that the game can't go on with this table, and leads back to the title.
void ShowTableError(const std::string& asset);

} // namespace quillhaven
