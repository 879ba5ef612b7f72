// A lab, where a hero does research for the town.
// The feature itself is still to come.
#pragma once

#include "town/map/field_unit.h"

namespace quillhaven
{

class UIPanelLabScript : public Component
{
public:
    FieldUnitPtr fieldUnit; // the lab

    void StartUIPanelLab(const FieldUnitPtr& lab) { fieldUnit = lab; }
};

} // namespace quillhaven
