// Tells why a purchase at somebody else's stall came to nothing, or who has helped with an order.
// The feature itself is still to come.
#pragma once

#include <functional>

#include "social/market/market_purchase.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIMarketItemBuyPopup : public HVUIPanelInterface
{
public:
    std::function<void()> OkBtnClickCallback;

    void UIMarketItemBuyStatePopupStart(const s_MarketItemBuyValue&) {}
};

} // namespace quillhaven
