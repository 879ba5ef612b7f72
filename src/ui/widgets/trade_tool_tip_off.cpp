/*
 * Makes the linked tooltip object inactive on a click; where none is linked, a click does nothing.
 */
#include "ui/widgets/trade_tool_tip_off.h"

namespace quillhaven
{

const LayoutClasses tradeToolTipOffClass{classOf<TradeToolTipOff>};

void TradeToolTipOff::describe(Class<TradeToolTipOff> c)
{
    c.field<&TradeToolTipOff::toolTipObj>();
}

void TradeToolTipOff::on_click()
{
    if (toolTipObj)
        toolTipObj->setActive(false);
}

} // namespace quillhaven
