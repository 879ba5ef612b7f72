// What was left of a mini-game when it ended turns into gold.
#pragma once

#include "engine/ui/label.h"
#include "minigames/mini_games.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class PostRewardItem;

class UIPanelMiniGameTicketRefund : public HVUIPanelInterface
{
public:
    void StartMiniGameTicketRefund(s_MiniGameRefundData); // the server has paid it

    void ExitBtnClick() override;
    void SystemCloseCall() override { ExitPanel(); }

    static void describe(Class<UIPanelMiniGameTicketRefund>);

private:
    void ExitPanel();

    int refundGold = 0;
    Ref<Label> titleLabel, descLabel, goldLabel, goldTitleLabel;
    Ref<Object> goldIcon;
    std::vector<Ref<PostRewardItem>> itemGroupTr;
};

} // namespace quillhaven
