// Brings a group of widgets before the others of their panel, and puts them back. One group at a time.
#pragma once

#include "core/game.h"
#include "engine/ui/panel.h"
#include "engine/ui/widget.h"

namespace quillhaven
{

class UIDynamicDepthInPanel
{
public:
    static constexpr int notFound = -1;

    // A highest depth that is not known is found in the panel.
    explicit UIDynamicDepthInPanel(Ref<Panel> panel, int highestDepth = notFound)
        : panel(panel), highestDepth(highestDepth)
    {}

    // Only widgets below the highest depth are lifted.
    void SetDepthToHighest(Ref<Object> group, int extraDepth = 0, bool findAgain = false);
    void SetDepthHighestToOriginal();
    void FindHighestDepthInThisPanel();

private:
    struct Lifted
    {
        Ref<Widget> widget;
        int depth; // before
    };

    Ref<Panel> panel;
    int highestDepth;
    Ref<Object> highestDepthUI; // the group
    std::vector<Lifted> lifted;
};

} // namespace quillhaven
