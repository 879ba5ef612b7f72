// A piece of road. It knows the buildings whose side it touches.
#pragma once

#include <array>

#include "core/game.h"
#include "engine/object.h"
#include "town/units/field_unit.h"

namespace quillhaven
{

class FieldRoadScript : public Component
{
public:
    std::array<std::weak_ptr<FieldUnit>, 4> aside_Obj;

    bool AddObject(const FieldUnitPtr&); // false when all four places are taken
    void SubObject(const FieldUnitPtr&);
    void RemoveSideUnitObject(); // the road goes: they look for another one

    static void LookForRoad(const FieldUnitPtr& building); // anew, wherever it stands
};

} // namespace quillhaven
