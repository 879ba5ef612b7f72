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
bool HasBalloon(const FieldUnit&);   // with what it has ready

} // namespace quillhaven
