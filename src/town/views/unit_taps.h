// What the buildings of the town open when they are tapped. A feature lists its own beside its screen, and nothing else
// has to know of it:
//
//     const UnitTaps museumTaps{{FIELD_ZOO_MUSEUM, [](const FieldUnitPtr&) { OpenScreen<UIMuseum>()->Start(); }}};
#pragma once

#include "engine/listed.h"
#include "town/units/field_unit.h"

namespace quillhaven
{

struct UnitTap
{
    FIELD_UNIT_TYPE type;
    void (*open)(const FieldUnitPtr&);
};

using UnitTaps = Listed<UnitTap>;

void AnswerTap(const FieldUnitPtr&); // workshops and fields have offered their work already

// A lab tells of what goes on there, or asks for a hero. False: it has nothing to tell.
bool TouchLabDoWork(const FieldUnitPtr& lab);

} // namespace quillhaven
