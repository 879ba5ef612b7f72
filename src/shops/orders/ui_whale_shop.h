// The order board of the whale.
// The feature itself is still to come.
#pragma once

#include "engine/time_values.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

struct FieldUnit;

class UIWhaleShop : public HVUIPanelInterface
{
public:
    void StartUIWhaleShop(const FieldUnit& /*board*/) {}
    void ServerViewBtnCallback() {} // a video brings it back earlier

    void RefreshTimeSet(Duration /*left*/) {} // once a second: until it returns, or wants something else
    void CloseWhaleShop() {}
    void WhaleAdUiSet() {}

    // What the rows ask of it

    Ref<Object> goldObj, spObj;     // where rewards fly to
    bool menuDeliveryState = false; // the whale is away
    void AllMtrlAmountSet() {}
    void WhaleShopRewardItemCheck() {} // a line may be full now
};

} // namespace quillhaven
