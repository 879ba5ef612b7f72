#include "ui/widgets/long_press_tool_tip.h"

namespace quillhaven
{

const LayoutClasses longPressToolTipClass{classOf<LongPressToolTip>};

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
