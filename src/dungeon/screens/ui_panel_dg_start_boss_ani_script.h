// The boss of a board enters, or a banner tells that the next stage has a condition.
#pragma once

#include <string>

#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelDGStartBossAniScript : public HVUIPanelInterface
{
public:
    // The first time a board is seen, its screen opens behind the boss.
    void StartUIPanelDGStartBoss(int /*board*/, bool /*withTitle*/, bool /*firstAni*/) {}
    void StartUIPanelDGStartRequire(const std::string& /*title*/) {}
    void AndroidBackBtnClick() override {}
    void SystemCloseCall() override {}

    static void describe(Class<UIPanelDGStartBossAniScript>) {}
};

} // namespace quillhaven
