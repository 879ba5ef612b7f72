// The looks of one group, beside the list of the building shop: they can be bought, put on and taken off there.
// The feature itself is still to come.
#pragma once

#include "buildings/building_tables.h"
#include "engine/object.h"

namespace quillhaven
{

class BuildingItem;

class TownSkinDetailObj : public Component
{
public:
    // Opens out of the row. Closing it, the list goes back to where it stood.
    void StartTownSkinDetailOpenAni(BuildingItem& /*row*/, const s_TownSkinGroupUIData&, vec2 /*resetPosition*/) {}
    void UpdateScrollItem() {} // the player has got another look, or put one on
};

} // namespace quillhaven
