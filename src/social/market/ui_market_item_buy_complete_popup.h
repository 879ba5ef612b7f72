// Presents the look or the clerk that the player has just taken for their stall.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "social/market/market_offer.h"
#include "tutorial/guided_screen.h"

namespace quillhaven
{

class UIMarketItemBuyCompletePopup : public GuidedScreen
{
public:
    void UIMarketItemBuyCompletePopupStart(const MarketOffer&);
    void OkBtnClick() { LeaveWithClick("PopupConfirm"); }
    void ExitBtnClick() override { OkBtnClick(); }

    static void describe(Class<UIMarketItemBuyCompletePopup>);

private:
    Ref<Label> title, marketItemName, bonusLabel;
    Ref<TextureView> marketItemTexture;
    Ref<Object> charParent;
};

} // namespace quillhaven
