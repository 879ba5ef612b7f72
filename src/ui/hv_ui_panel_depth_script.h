// How a screen and the panels in it lie above one another.
#pragma once

#include "core/game.h"
#include "engine/classes.h"
#include "ui/ui_panels.h"

namespace engine
{
class Panel;
}

namespace quillhaven
{

// What a screen that was opened knows of its place among the others.
class HVUIPanelDepthScript : public Component
{
public:
    e_UiPanel panelType{};
    int panelDepth = 0; // the next screen stacks on this

    // Also numbers the panels within the screen, in the order of the tree, unless a PanelDepthScript does it.
    void UiDepthSetting(int depth);
};

// For a screen whose panels lie in an order of their own: right above the screen's panel, the first one lowest.
class PanelDepthScript : public Component
{
public:
    std::vector<Ref<Panel>> childPanel;

    void StartPanelDepthScript(); // half a second later

    void on_create() override { StartPanelDepthScript(); }

    static void describe(Class<PanelDepthScript>);

private:
    Sequence childDepthSort();

    Running sorting;
};

// Keeps a panel so many steps above its screen, wherever that is moved.
class UIDynamicDepth : public Component
{
public:
    int gDepthNum = -1; // below 0 it does nothing

    void SetDynamicDepth(int screenDepth);

    void on_start() override;

    static void describe(Class<UIDynamicDepth>);
};

} // namespace quillhaven
