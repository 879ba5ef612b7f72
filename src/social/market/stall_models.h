// Stalls with who works there, in the town and in screens.
#pragma once

#include "engine/layout.h"
#include "social/market/market_tables.h"
#include "town/units/field_unit.h"

namespace quillhaven
{

// In place of what stood in the frame, whose widgets tell what lies above: the stall's counter is 2 above its walls,
// and who works there belongs in between.
Ref<Object> ShowStall(const Ref<Object>& frame, int look);
Ref<Object> ShowClerk(const Ref<Object>& frame, const s_MarketMapEmployeeData&);

// At the market building, in place of those who were there. 0: nobody
void ShowStallOf(const FieldUnitPtr& market, int look);
void ShowClerkOf(const FieldUnitPtr& market, int clerk);

LayoutPtr makeStall(const std::string& path); // as atlas "Stalls" draws it

} // namespace quillhaven
