// Points to what the player could do next.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"
#include "town/map/field_unit.h"

namespace quillhaven
{

class WorkGuideBubble : public Component
{
public:
    int workGuideValueState = 0; // what it points to; 7 to 9: the building shop
    int guideWorkState = 0;      // 1: it hangs over its unit, 2: it waits for a touch
    FieldUnitPtr targetUnit;

    void WorkBubbleClick(bool /*only ends it*/ = false) {}
    void WorkBubbleEnd(bool) {}
};

} // namespace quillhaven
