// Shows that the game waits. Waits may overlap: it goes with the last of them.
#pragma once

#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelServerProgress : public HVUIPanelInterface
{
public:
    void StartUIPanelServerProgress() { ++retainCount; }
    void CloseUIPanelServerProgress();
    void ClosePanel();
    void AndroidBackBtnClick() override;
    void SystemCloseCall() override { ClosePanel(); }

private:
    int retainCount = 0;
};

} // namespace quillhaven
