// Tells what a board has to offer: what can be found there, its boss, the reward of the day, the guild's blessing.
#pragma once

#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelDGItemInfo : public HVUIPanelInterface
{
public:
    void StartUIPanelDGItemInfo(int /*board*/) {}
    void StartUIPanelDGBossInfo() {}
    void StartUIPanelDGDailyInfo() {}
    void StartGuildDonationExplainInfo() {}
    void AndroidBackBtnClick() override {}
    void SystemCloseCall() override {}
};

} // namespace quillhaven
