// The chosen heroes run across the screen. Their stage begins once they are through and the server knows of them.
#pragma once

#include <vector>

#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelDGStartStageAniScript : public HVUIPanelInterface
{
public:
    void StartUIPanelDGStageStartAni(const std::vector<int>& /*heroes*/) {}
    void ServerCallBackEnd(int /*board*/, int /*slot*/) {} // the server has let them in
    void EnterFailed() {}                                  // it knows nothing of them
    void AndroidBackBtnClick() override {}
    void SystemCloseCall() override {}

    static void describe(Class<UIPanelDGStartStageAniScript>) {}
};

} // namespace quillhaven
