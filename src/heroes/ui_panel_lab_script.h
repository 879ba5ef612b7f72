// A lab, where a hero does research for the town.
// The research itself is still to come.
#pragma once

#include "engine/classes.h"
#include "town/map/field_unit.h"

namespace quillhaven
{

class UIPanelLabScript : public Component
{
public:
    FieldUnitPtr fieldUnit; // the lab

    void StartUIPanelLab(const FieldUnitPtr& lab) { fieldUnit = lab; }
    void OpenHeroListSelect(); // to choose who works here

    static void describe(Class<UIPanelLabScript>);
};

} // namespace quillhaven
