// The town's shop: a skipper sells materials there, and a hired dealer finds others.
#pragma once

#include <array>
#include <map>
#include <string>
#include <vector>

#include "core/session.h"
#include "engine/time_values.h"

namespace quillhaven
{

struct s_NpcShopSlotMtrlInfo
{
    static constexpr int forVideo = 9999; // stands for cash among materials, which a video brings

    int slotNum = 0; // from 1
    int mtrlNum = 0, mtrlCount = 0;
    int priceType = 0, price = 0; // 1: gold, 2: cash; for all of it
    int discountType = 0;         // 1: it costs less than usual
    int sellState = 0;            // 1: bought
    int discountValue = 0;        // percent

    bool IsReduced() const { return discountType == 1 && sellState == 0; }
    const char* PriceIcon() const { return priceType == 1 ? "category_gold" : "category_cash"; }
    const char* BoxPicture() const
    {
        return sellState == 1 ? "shop_goods_sold" : IsReduced() ? "shop_goods_reduced" : "shop_goods";
    }
};

struct s_NpcShopMtrlSearchInfo
{
    int mtrlNum = 0, mtrlCount = 0, mtrlPrice = 0; // gold, for all of it
};

struct s_NpcShopEmployDealerInfo
{
    int dealerNum = 0; // a character
    int employCashPrice = 0, employDayTime = 0;
};

// What can be had for a video, again and again.
struct s_NpcShopAd
{
    int adLv = 0;          // of the player, from which on there are any; 0: there are none
    std::string adTimeStr; // as the server wants to hear it again
    Instant adTimeDate;    // when there is the next one

    bool IsOpen() const;
};

struct NpcShop
{
    std::map<int, s_NpcShopSlotMtrlInfo> npcShopSlotMtrlInfoAllData; // by slot
    int basicSlotCount = 0, maxSlotCount = 0;
    std::array<int, 4> npcShopSlotPrice{}; // in cash, for one slot more, by how many were added before
    Instant slotRefleshTime;               // when there are other goods
    Duration slotRefleshTimeSpan;
    s_NpcShopAd npcShopRefreshAd; // other goods at once
    Running asking;               // for its goods
    Instant asked;                // for them, the last time

    std::vector<s_NpcShopEmployDealerInfo> npcShopEmployDealerInfoList; // who can be hired
    int npcShopDealerNum = 0;                                           // who is, by character; 0: nobody
    Instant dealerEmployEndTime;
    Duration dealerEmployEndTimeSpan;
    std::vector<s_NpcShopMtrlSearchInfo> npcShopMtrlSearchInfoList; // what the dealer has found
    Instant dealerEmployNextBuyTime;                                // until then the dealer rests
    Duration dealerEmployNextBuyTimeSpan;
    s_NpcShopAd npcShopDealerAd; // the dealer is awake at once

    // What the balloon over the building tells: new goods, no dealer, a discount.
    enum BalloonMark
    {
        NewGoods,
        NoDealer,
        Discount,
    };
    std::array<int, 3> npcShopState{};

    int SlotPrice() const; // of the next slot
};

void SaleShopItemChk(); // whether there still is a discount
void NpcShopStep();     // the goods change, and the dealer leaves. Once a second.

} // namespace quillhaven
