// The bubble over a building that tells how long its work still takes, and offers to finish it at once; over one that
// is at rest, it tells about the building. The town has one bubble. The feature itself is still to come: until then,
// the time rises over the building.
#pragma once

#include "town/map/field_unit.h"
#include "ui/text_hud.h"
#include "ui/time_texts.h"

namespace quillhaven
{

struct s_UserBuffLabWork;

class UIBuildingTime : public Component
{
public:
    static void StartUIProductTime(const FieldUnit& unit)
    {
        constexpr int overScreens = 2000;
        const auto left = int(unit.pMtrlDropData().front()->MtrlTimeSpan().wholeSeconds());
        UiTextHudDepth(unit.cur_Prefab, IntSecondToTimeString(left), overScreens);
    }
    static void StartUIBuildingTime(const FieldUnitPtr&) {}
    static void StartUILabCoolTime(const FieldUnitPtr&, const s_UserBuffLabWork&) {}
    static void StartUnitInfo(const FieldUnitPtr&) {}
    static void ResetData() {} // hides it
};

} // namespace quillhaven
