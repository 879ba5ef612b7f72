// A touch here hides a tooltip.
#pragma once

#include "core/game.h"
#include "engine/ui/touch_events.h"

namespace quillhaven
{

class TradeToolTipOff : public Touchable
{
public:
    void on_click() override;

    static void describe(Class<TradeToolTipOff>);

private:
    Ref<Object> toolTipObj;
};

} // namespace quillhaven
