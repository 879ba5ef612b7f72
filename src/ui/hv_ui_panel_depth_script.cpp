#include "ui/hv_ui_panel_depth_script.h"

#include "engine/ui/panel.h"

namespace quillhaven
{

void HVUIPanelDepthScript::UiDepthSetting(int depth)
{
    panelDepth = depth;
    if (const auto own = object().get<Panel>())
        own->depth = depth;
    const bool isTalk = panelType == e_UiPanel_Conv;
    const int step = isTalk ? 100 : 10;
    int next = depth + (isTalk || panelType == e_UiPanel_HVCash ? 200 : 10);
    for (const auto& panel : object().getBelow<Panel>())
    {
        panel->depth = panel->object().name == "QuestScrollView" ? depth - 1 : next;
        next += step;
    }
}

} // namespace quillhaven
