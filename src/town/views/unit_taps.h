// What the buildings of the town open when they are tapped.
#pragma once

#include "town/units/field_unit.h"

namespace quillhaven
{

void AnswerTap(const FieldUnitPtr&); // workshops and fields have offered their work already

// A lab tells of what goes on there, or asks for a hero. False: it has nothing to tell.
bool TouchLabDoWork(const FieldUnitPtr& lab);

} // namespace quillhaven
