// Everything that the player's character can wear.
#pragma once

#include "custom/costumes.h"
#include "data/table.h"

namespace quillhaven
{

extern Table<s_CharCustomData> customAllData;

} // namespace quillhaven
