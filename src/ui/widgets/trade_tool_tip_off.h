// A touch here hides a tooltip.
#pragma once

#include "core/game.h"
#include "engine/ui/touch_events.h"

namespace quillhaven
{

class TradeToolTipOff : public Touchable
{
public:
    void on_click() override
    {
        if (toolTipObj)
            toolTipObj->setActive(false);
    }

    static void describe(Class<TradeToolTipOff> c) { c.field("toolTipObj", &TradeToolTipOff::toolTipObj); }

private:
    Ref<Object> toolTipObj;
};

} // namespace quillhaven
