// Screens that are still to come. Whoever makes one lists it beside its class.
#include "ui/screen_list.h"

namespace quillhaven
{

const ScreensToCome questScreensToCome{
    {e_UiPanel_AchieveNormal, "UIPanelAchieveNormal"},
    {e_UiPanel_AchieveOK, "UIPanelAchieveOK"},
    {e_UiPanel_AchievePeriod, "UIPanelAchievePeriod"},
};

} // namespace quillhaven
