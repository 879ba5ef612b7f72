// The player chooses which heroes go on a stage, and sends them.
#pragma once

#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelDungeonStartScript : public HVUIPanelInterface
{
public:
    void StartDungeonStartPanel(int /*board*/, int /*slot*/, int /*requirement*/) {}
    void AndroidBackBtnClick() override {}
    void SystemCloseCall() override {}

    static void describe(Class<UIPanelDungeonStartScript>) {}
};

} // namespace quillhaven
