/*
 * Notes the old depth of each widget it lifts, so that the group can be put back before another is
 * lifted.
 */
#include "ui/widgets/ui_dynamic_depth_in_panel.h"

namespace quillhaven
{

void UIDynamicDepthInPanel::SetDepthToHighest(Ref<Object> group, int extraDepth, bool findAgain)
{
    if (!lifted.empty() && group == highestDepthUI)
        return;
    // Before the search, or the lifted depths would count as the panel's highest.
    SetDepthHighestToOriginal();
    if (highestDepth == notFound || findAgain)
        FindHighestDepthInThisPanel();
    highestDepthUI = group;
    for (const auto& widget : group->getBelow<Widget>(true))
        if (widget->depth < highestDepth)
        {
            lifted.push_back({widget, widget->depth});
            // The same sum for each keeps their order: with a highest of 20, depths 3 and 5 become
            // 23 and 25.
            widget->depth += extraDepth + highestDepth;
        }
}

void UIDynamicDepthInPanel::SetDepthHighestToOriginal()
{
    for (const auto& [widget, depth] : lifted)
        if (widget)
            widget->depth = depth;
    lifted.clear();
}

void UIDynamicDepthInPanel::FindHighestDepthInThisPanel()
{
    if (panel)
        for (const auto& widget : panel->object().getBelow<Widget>(true))
            highestDepth = std::max(highestDepth, widget->depth);
}

} // namespace quillhaven
