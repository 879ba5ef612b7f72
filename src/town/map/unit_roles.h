// What the types of units mean to the town: a castle that others look for, a board whose dragon sets out, a lab with
// its hero ...
#pragma once

#include "town/map/field_unit.h"

namespace quillhaven
{

void TakeItsPlace(const FieldUnitPtr&); // built or not
void BeginWork(const FieldUnitPtr&);    // once it is built

} // namespace quillhaven
