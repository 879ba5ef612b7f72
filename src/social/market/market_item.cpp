/*
 * Shows offers as cards, two to a column, with a mark on the chosen one. MarketItemScroll keeps
 * the offers and fills cards by position; a card sends its position to UIMarketManager when
 * clicked. ShowState renews the marks without filling the cards again.
 */
#include "social/market/market_item.h"

#include <cstdlib>

#include "core/game_time_manager.h"
#include "core/lessons.h"
#include "social/market/ui_market_manager.h"
#include "ui/time_texts.h"

namespace quillhaven
{

const LayoutClasses marketItemClasses{classOf<MarketItem>, classOf<MarketItemScroll>};

// --- A card

void MarketItem::describe(Class<MarketItem> c)
{
    using T = MarketItem;
    c.fields<&T::itemImg, &T::nameLabel, &T::bonusLabel, &T::priceLabel, &T::marketHaveInfoTimeLabel, &T::priceTypeIcon,
             &T::marketItemChoice, &T::marketPriceInfo, &T::marketHaveInfo>();
    c.click("itemBtn", &T::OnClick);
}

void MarketItem::itemSet(const MarketOffer& shown, int position)
{
    offer = shown;
    clickArrayIndex = position;
    itemImg->texture = offer.picture;
    nameLabel->text = offer.name;
    bonusLabel->text = offer.BonusText();
    priceLabel->text = offer.PriceText();
    priceTypeIcon->spriteName = offer.PriceIcon();
    ShowState();
}

void MarketItem::ShowState()
{
    const Instant end = offer.RentedUntil();
    // The choice is compared by the offer's own index, not by the card's position.
    marketItemChoice->setActive(object().getAbove<UIMarketManager>()->Chosen().index == offer.index);
    marketPriceInfo->setActive(!end.isSet());
    marketHaveInfo->setActive(end.isSet());
    // Price and remaining time exclude each other. The time is written only when ShowState runs.
    if (end.isSet())
        marketHaveInfoTimeLabel->text =
            IntTimeSpanToTimeStringForLab(GameTimeManager::Instance()->RemainTimeSpanFromSystemDateTime(end), "", true);
}

void MarketItem::OnClick()
{
    object().getAbove<UIMarketManager>()->MarketItemClick(clickArrayIndex);
}

// --- All of them

namespace
{

constexpr int cardsInColumn = 2;

} // namespace

void MarketItemScroll::describe(Class<MarketItemScroll> c)
{
    c.base<VKScroll>();
}

void MarketItemScroll::ShowOffers(std::vector<MarketOffer> shown)
{
    constexpr int inWindow = 4;
    offers = std::move(shown);
    const int count = int(offers.size());
    // Rounds up, so five offers need three columns.
    ShowRows((count + cardsInColumn - 1) / cardsInColumn);
    // Four offers fill the window, so only a fifth makes scrolling useful.
    mScroll->setEnabled(count > inWindow && !IsLed());
}

void MarketItemScroll::ShowState()
{
    for (const auto& card : object().getBelow<MarketItem>())
        card->ShowState();
}

void MarketItemScroll::itemCustom(Object& row, int realIndex)
{
    for (int i = 0; i < cardsInColumn; ++i)
    {
        // Column 2 holds positions 4 and 5; with five offers its second card is hidden. The sign
        // of the index does not matter.
        const auto position = size_t(std::abs(realIndex) * cardsInColumn + i);
        const auto card = row.child(size_t(i));
        card->setActive(position < offers.size());
        if (position < offers.size())
            card->get<MarketItem>()->itemSet(offers[position], int(position));
    }
}

} // namespace quillhaven
