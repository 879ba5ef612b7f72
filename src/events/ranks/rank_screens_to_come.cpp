// Screens that are still to come. Whoever makes one lists it beside its class.
#include "ui/screen_list.h"

namespace quillhaven
{

const ScreensToCome rankScreensToCome{
    {e_UiPanel_SeasonEventRankReward, "UIPanelPopupEventRank"},
    {e_UiPanel_EventRank, "UIPanelEventRank"},
    {e_UiPanel_EventEnterGlobalRank, "UIPanelPopupEventGlobalRank"},
    {e_UiPanel_EventCurRankRewardInfo, "UIPanelPopupEventRankReward"},
    {e_UiPanel_GlobalRankTop10, "UIPanelEventRankPopup"},
};

} // namespace quillhaven
