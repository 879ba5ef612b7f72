// Tells why a purchase at somebody else's stall came to nothing, or who has helped with an order.
#pragma once

#include <functional>

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "social/market/market_purchase.h"
#include "tutorial/guided_screen.h"

namespace quillhaven
{

struct s_Order_material_info;

class UIMarketItemBuyPopup : public GuidedScreen
{
public:
    std::function<void()> OkBtnClickCallback;

    void UIMarketItemBuyStatePopupStart(const s_MarketItemBuyValue&);
    void UIWhaleShopHelpRewardPopupStart(const s_Order_material_info& delivered);

    void OkBtnClick();
    void ExitBtnClick() override;

    static void describe(Class<UIMarketItemBuyPopup>);

private:
    bool isOfHelp = false;
    Ref<Label> title, nickname, message;
    Ref<TextureView> helperTexture;
};

} // namespace quillhaven
