// Packages that are offered between two times, and those that something in the game brings up for a while. What shares
// an index is offered together.
#pragma once

#include "data/packages.h"
#include "data/table.h"

namespace quillhaven
{

extern Table<s_ConditionalPeriodData> periodPackageAllData;

// Told by its condition in place of its times.
struct ConditionalTypeRow : s_ConditionalPeriodData
{
    ConditionalTypeRow() { period_type = byCondition; }

    static void columns(Columns<ConditionalTypeRow>&);
};
extern Table<ConditionalTypeRow> conditionalTypeAllData;

} // namespace quillhaven
