// What a screen that was opened knows of its place among the others.
#pragma once

#include "core/game.h"
#include "engine/object.h"
#include "ui/ui_panels.h"

namespace quillhaven
{

class HVUIPanelDepthScript : public Component
{
public:
    e_UiPanel panelType{};
    int panelDepth = 0; // the next screen stacks on this

    void UiDepthSetting(int depth); // also numbers the panels within the screen, in the order of the tree
};

} // namespace quillhaven
