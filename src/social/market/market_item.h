// The looks and clerks that the player can choose from, two in a column.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "social/market/market_offer.h"
#include "ui/widgets/vk_scroll.h"

namespace quillhaven
{

class MarketItem : public Component // a card
{
public:
    void itemSet(const MarketOffer&, int position);
    void ShowState(); // whether it is chosen, and how long the player still has it

    static void describe(Class<MarketItem>);

private:
    void OnClick();

    MarketOffer offer;
    int clickArrayIndex = 0;

    Ref<TextureView> itemImg;
    Ref<Label> nameLabel, bonusLabel, priceLabel, marketHaveInfoTimeLabel;
    Ref<Sprite> priceTypeIcon;
    Ref<Object> marketItemChoice, marketPriceInfo, marketHaveInfo;
};

class MarketItemScroll : public VKScroll
{
public:
    void ShowOffers(std::vector<MarketOffer>);
    const std::vector<MarketOffer>& Offers() const { return offers; }
    void ShowState();

    static void describe(Class<MarketItemScroll>);

protected:
    void itemCustom(Object& row, int realIndex) override;

private:
    std::vector<MarketOffer> offers;
};

} // namespace quillhaven
