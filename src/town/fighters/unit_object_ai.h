// Leads the creature of an order board on its way out of the town and back, whenever its board sends it.
#pragma once

#include "engine/classes.h"
#include "town/units/field_unit.h"

namespace quillhaven
{

class UnitObject_AI : public Component
{
public:
    void on_shown() override;

private:
    Sequence Do_AI();
    Sequence Travel();
    Sequence FlyTo(vec3 place);
    Sequence Vanish();
    Sequence Rest();
    void Arrive();
    void Look(vec3 ahead);

    FieldUnitPtr Board() const;
    vec3 Home() const;

    size_t move_point = 0; // of its way, the next one
    vec3 heading{0};
    Running life, rest;
};

} // namespace quillhaven
