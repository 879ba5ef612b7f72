// What an event offers to draw.
#pragma once

#include "data/table.h"
#include "user/records/event_gacha.h"

namespace quillhaven
{

extern Table<s_EventGachaData> EventGachaDataTable;

} // namespace quillhaven
