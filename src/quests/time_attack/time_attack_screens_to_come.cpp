// Screens that are still to come. Whoever makes one lists it beside its class.
#include "ui/screen_list.h"

namespace quillhaven
{

const ScreensToCome timeAttackScreensToCome{
    {e_UiPanel_TimeAttack, "UIPanelTimeAttack"},
    {e_UiPanel_TimeAttackSeasonStart, "UIPanelPopupTimeAttackSeasonStart"},
};

} // namespace quillhaven
