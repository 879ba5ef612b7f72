// Everything that the player's character can wear.
#pragma once

#include "data/table.h"
#include "user/records/costumes.h"

namespace quillhaven
{

extern Table<s_CharCustomData> customAllData;

TableList customTables();

} // namespace quillhaven
