// For those who make layouts: numbers the widgets of a screen so that those with the same picture lie side by side and
// leave in one draw call. No screen needs it while the game runs.
#pragma once

#include "core/game.h"
#include "engine/ui/widget.h"

namespace quillhaven
{

class HVUiPanelAutoDepth : public Component
{
public:
    enum DepthSortType
    {
        Widget_Depth, // pictures, then texts; each in the order of their depths
        Z_Order,      // the same, the farthest one first
        Material      // by picture
    };

    Ref<Object> targetPanelObj; // the screen
    DepthSortType nowSortType = Widget_Depth;
    float zOrderValue = 10;      // from one widget to the next
    bool useMateriaName = false; // keeps the order of pictures below, else finds one
    std::vector<std::string> materiaName;
    int nowActiveUIDrawCall = 0; // of all screens

    void AutoDepthApply();
    void ResetZValue();
    void DrawCallCheck();

    static void describe(Class<HVUiPanelAutoDepth>);

private:
    using Widgets = std::vector<Ref<Widget>>;

    void SortPanel(const Object& panel, int firstLabelDepth);
    void Number(const Widgets&, int firstDepth, float& z) const;
    Widgets ByMaterial() const;
};

} // namespace quillhaven
