// The order board of an elephant.
// The feature itself is still to come.
#pragma once

#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class ElephantItem;
struct FieldUnit;

class UIElephantShop : public HVUIPanelInterface
{
public:
    void StartUIElephantShop(const FieldUnit& /*board*/) {}
    void ServerViewBtnCallback() {} // a video has filled an order

    // What the rows ask of it

    Ref<Object> goldObj, cashObj, spObj; // where rewards fly to
    bool mtrlLoad = false;               // something is being delivered
    int reviewConvNum = 0;
    Ref<ElephantItem> adViewItem;

    void ProductFall(const std::string& /*icon*/) {}
    void AllMtrlAmountSet() {}
    void ElephantShopMtrlDelivery() {} // goes on, once all of it is delivered
    void CouponCountCheck() {}
    void MasteryGaugeUp() {} // a full board is counted in elephantShopOrderSaveCount, and the next is there
    bool ElephantMoveChk() { return false; } // it is away, and the player hears of it
};

} // namespace quillhaven
