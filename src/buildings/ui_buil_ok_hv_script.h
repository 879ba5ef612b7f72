// The hammer over a finished building site: a touch opens the building.
#pragma once

#include "core/game.h"
#include "engine/classes.h"
#include "town/units/field_unit.h"

namespace quillhaven
{

class UIBuilOKHVScript : public Component
{
public:
    void SetBuilOKIcon(const FieldUnitPtr&);
    void SetBuilOKIcon(const Ref<Object>& eventObject); // which answers by itself
    void BuildComplete();

    static void describe(Class<UIBuilOKHVScript>);

private:
    FieldUnitPtr mFieldUnit;
};

void ShowBuildOKIcon(const FieldUnitPtr&); // in the own town

} // namespace quillhaven
