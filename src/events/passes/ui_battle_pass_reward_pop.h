// All that the season brings, and what the pass costs that brings more of it.
#pragma once

#include "engine/ui/label.h"
#include "net/pending_answer.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class FixedChargeItem;

class UIBattlePassRewardPop : public HVUIPanelInterface
{
public:
    void StartRewardPop();

    static void describe(Class<UIBattlePassRewardPop>);

private:
    void PurchaseBtnClick();
    Sequence PayExitBtnClick(Pending<bool> pass);

    std::vector<Ref<FixedChargeItem>> paidItems, freeItems;
    Ref<Label> titleLabel, priceLabel;
    Ref<Object> purchaseBtn, boughtMark;
};

} // namespace quillhaven
