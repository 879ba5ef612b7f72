// Screens that are still to come. Whoever makes one lists it beside its class.
#include "ui/screen_list.h"

namespace quillhaven
{

const ScreensToCome shopScreensToCome{
    {e_UiPanel_TresureBoxReward, "UIPanelTresureBoxReward"},
};

} // namespace quillhaven
