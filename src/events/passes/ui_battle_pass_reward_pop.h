// All that the season brings, and what the pass costs that brings more of it.
#pragma once

#include "engine/ui/label.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class FixedChargeItem;

class UIBattlePassRewardPop : public HVUIPanelInterface
{
public:
    void StartRewardPop();
    void PayExitBtnClick() { Close(); }

    static void describe(Class<UIBattlePassRewardPop>);

private:
    void PurchaseBtnClick();

    std::vector<Ref<FixedChargeItem>> paidItems, freeItems;
    Ref<Label> titleLabel, priceLabel;
    Ref<Object> purchaseBtn, boughtMark;
};

} // namespace quillhaven
