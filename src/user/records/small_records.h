// What the player's state keeps in small lists.
#pragma once

#include <string>
#include <vector>

#include "data/reward_item.h"
#include "engine/time_values.h"

namespace quillhaven
{

// The account that this device plays.
struct s_LUD
{
    std::string social_id; // the server's key for it; empty when there is none
    std::string nickname;
};

struct s_AccessoryInvenData
{
    int accessor_index = 0, accessor_count = 0;
};

struct s_PowerItemInvenData
{
    int item_index = 0, item_count = 0;
};

enum class eCouponItem
{
    NONE,
    TIME,
    PRODUCT_TIME,
    MTRL,
    ELEPHANT_MTRL,
    WHALE_MTRL,
    ADV_TIME,
    ANIMAL_TIME,
    CITIZEN_MTRL,
    BUILD_TIME,
};

struct s_couponData
{
    eCouponItem couponIndex = eCouponItem::NONE;
    std::string couponName;
    int couponType = 0, couponSubType = 0;
    std::string couponImage, couponDesc;
    int couponAmount = 0; // that the player has
};

// Fills with every delivery, until the player buys what is in it.
struct sPiggyBankData
{
    int idx = 0;
    int showLV = 0; // from this level on
    int currentPoint = 0, minimum = 0, maximum = 0;
    int dragonBank = 0, elephantBank = 0, whaleBank = 0; // what a delivery adds
    Instant startTime, endTime;
};

// How the bank looks while there is little in it, more, and when it is full.
struct sPiggyBankLocalData
{
    int idx = 0;
    int billingIdx = 0; // of the package that opens the bank
    std::string lessTexName, moreTexName, fullTexName, meatTexName;
    std::string lessSpriteName, moreSpriteName, fullSpriteName;

    static void columns(Columns<sPiggyBankLocalData>&);
};

struct s_ItemBuyHistory
{
    int itemType = 0, itemIndex = 0, itemSubIndex = 0, itemBuyCount = 0;
};

} // namespace quillhaven
