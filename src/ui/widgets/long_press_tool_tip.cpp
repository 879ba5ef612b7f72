/*
 * Passes a long press on as a request for the tooltip, and a release as one to hide it. Without a
 * callback or a positive index, nobody is told.
 */
#include "ui/widgets/long_press_tool_tip.h"

namespace quillhaven
{

const LayoutClasses longPressToolTipClass{classOf<LongPressToolTip>};

// Who reads about a hero doesn't choose them.
void LongPressToolTip::on_long_press()
{
    if (heroUserIndex > 0)
        touchEvents().current().clicks = false;
    Tell(true);
}

void LongPressToolTip::on_press(bool pressed)
{
    if (!pressed)
        Tell(false);
}

void LongPressToolTip::Tell(bool shown)
{
    if (ActiveTooltipCallback && heroUserIndex > 0)
        ActiveTooltipCallback(object(), heroUserIndex, shown);
}

} // namespace quillhaven
