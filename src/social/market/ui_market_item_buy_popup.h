// Tells why a purchase at somebody else's stall came to nothing, or who has helped with an order.
// The first is still to come.
#pragma once

#include <functional>

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "social/market/market_purchase.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

struct s_Order_material_info;

class UIMarketItemBuyPopup : public HVUIPanelInterface
{
public:
    std::function<void()> OkBtnClickCallback;

    void UIMarketItemBuyStatePopupStart(const s_MarketItemBuyValue&) {}
    void UIWhaleShopHelpRewardPopupStart(const s_Order_material_info& delivered);

    void ExitBtnClick() override;

    static void describe(Class<UIMarketItemBuyPopup>);

private:
    Ref<Label> nickname, message;
    Ref<TextureView> helperTexture;
};

} // namespace quillhaven
