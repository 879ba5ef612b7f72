/*
 * Spreads a screen's depth to the panels in it. UiDepthSetting stores the depth and either leaves
 * the rest to a PanelDepthScript on the same object or numbers the panels itself, after which each
 * UIDynamicDepth may set its own.
 */
#include "ui/hv_ui_panel_depth_script.h"

#include "engine/ui/panel.h"

namespace quillhaven
{

void HVUIPanelDepthScript::UiDepthSetting(int depth)
{
    panelDepth = depth;
    if (const auto own = object().get<Panel>())
        own->depth = depth;
    if (const auto order = object().get<PanelDepthScript>())
        return order->StartPanelDepthScript();

    const bool isTalk = panelType == e_UiPanel_Conv;
    const int step = isTalk ? 100 : 10;
    // At depth 1000 a conversation's panels get 1200, 1300 and so on, those of HVCash 1200, 1210,
    // and those of other screens 1010, 1020.
    int next = depth + (isTalk || panelType == e_UiPanel_HVCash ? 200 : 10);
    for (const auto& panel : object().getBelow<Panel>())
    {
        // The quest list goes right below the screen's own panel, yet still uses up a number.
        panel->depth = panel->object().name == "QuestScrollView" ? depth - 1 : next;
        next += step;
    }
    // Has to follow the loop, whose numbers it replaces.
    for (const auto& panel : object().getBelow<UIDynamicDepth>(true))
        panel->SetDynamicDepth(depth);
}

const LayoutClasses hvUiPanelDepthClasses{classOf<PanelDepthScript>, classOf<UIDynamicDepth>};

void PanelDepthScript::describe(Class<PanelDepthScript> c)
{
    c.field<&PanelDepthScript::childPanel>();
}

void PanelDepthScript::StartPanelDepthScript()
{
    restart(sorting, childDepthSort());
}

Sequence PanelDepthScript::childDepthSort()
{
    co_await seconds(0.5);
    // Read after the wait, so a depth set in the meantime counts.
    int depth = object().get<Panel>()->depth;
    for (const auto& panel : childPanel)
        panel->depth = ++depth;
}

void UIDynamicDepth::describe(Class<UIDynamicDepth> c)
{
    c.field<&UIDynamicDepth::gDepthNum>();
}

void UIDynamicDepth::on_start()
{
    // A panel that starts after the screen got its depth catches up here.
    if (const auto screen = object().getAbove<HVUIPanelDepthScript>())
        SetDynamicDepth(screen->panelDepth);
}

void UIDynamicDepth::SetDynamicDepth(int screenDepth)
{
    // Step 3 in a screen at 1000 gives 1030.
    if (const auto panel = object().get<Panel>(); panel && gDepthNum >= 0)
        panel->depth = screenDepth + 10 * gDepthNum;
}

} // namespace quillhaven
