// What becomes of wares on the market.
#pragma once

#include <cstdint>
#include <string>

namespace quillhaven
{

inline constexpr int64_t theHouse = 100; // whose stall stands on every market

enum WareType // see s_MarketMapWareData::wareType
{
    WareOnSale = 1,
    WareSold, // and not collected yet
};

// What became of a purchase at somebody else's stall.
struct s_MarketItemBuyValue
{
    enum State
    {
        Bought,
        Changed, // the seller asks for something else now, see the other fields
        SoldOut,
        Gone,
    };

    int mtrlNum = 0, mtrlCount = 0, mtrlGold = 0;
    std::string userNickName; // of the seller
    int itemBuyState = Bought;
};

} // namespace quillhaven
