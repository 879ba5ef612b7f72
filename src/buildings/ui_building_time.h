// The bubble over a building that tells how long it still takes, and offers to finish it at once.
// The feature itself is still to come: until then, the time rises over the building.
#pragma once

#include "town/map/field_unit.h"
#include "ui/text_hud.h"
#include "ui/time_texts.h"

namespace quillhaven
{

class UIBuildingTime : public Component
{
public:
    static void StartUIProductTime(const FieldUnit& unit)
    {
        constexpr int overScreens = 2000;
        const auto left = int(unit.pMtrlDropData().front()->MtrlTimeSpan().wholeSeconds());
        UiTextHudDepth(unit.cur_Prefab, IntSecondToTimeString(left), overScreens);
    }
};

} // namespace quillhaven
