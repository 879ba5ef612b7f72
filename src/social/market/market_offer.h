// What the player rents for their stall: a look, which brings places, or a clerk, who brings more gold.
#pragma once

#include <string>

#include "core/game.h"
#include "engine/canvas.h"
#include "engine/time_values.h"

namespace quillhaven
{

enum MARKET_ITEM_KIND
{
    MARKET_SHOP, // a look
    MARKET_NPC,  // a clerk
};

struct MarketOffer
{
    MARKET_ITEM_KIND kind = MARKET_SHOP;
    int index = 0; // in the table of its kind
    std::string name;
    TexturePtr picture;
    int bonus = 0; // places, or percent
    int gold = 0, cash = 0;
    int time = 0; // seconds

    std::string BonusText() const;
    std::string PriceText() const; // what a lesson has the player buy for gold is free
    const char* PriceIcon() const;

    Instant RentedUntil() const; // unset: the player has another one, or none
    bool IsRented() const { return RentedUntil().isSet(); }
    bool Pay() const; // false: there is too little
};

MarketOffer OfferOfLook(int look);
MarketOffer OfferOfClerk(int clerk);

} // namespace quillhaven
