// The goals on the way up, step by step.
// The feature itself is still to come.
#pragma once

#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelLevelReward : public HVUIPanelInterface
{
public:
    void NormalOpen() {}
    void ScrollOpen(int /*step*/) {}
    void SetToggleInfo() {}
};

} // namespace quillhaven
