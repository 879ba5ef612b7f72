// Asks before the player takes another look for their stall, or another clerk: what they have beside what they get.
#pragma once

#include <functional>

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "social/market/market_offer.h"
#include "tutorial/guided_screen.h"

namespace quillhaven
{

class UIPopupMarketItemSelect : public GuidedScreen
{
public:
    std::function<void()> OkBtnClickCallback;

    void UIPopupMarketItemSelectStart(const MarketOffer& present, const MarketOffer& wanted);
    void OkBtnClick();

    static void describe(Class<UIPopupMarketItemSelect>);

private:
    Ref<Label> marketItemName, itemChangeLabel, bItemName, aItemName, bItemBuffLabel, aItemBuffLabel;
    Ref<TextureView> bItemTexture, aItemTexture;
    Ref<Object> beforeNpc, afterNpc, arrowObj;
};

} // namespace quillhaven
