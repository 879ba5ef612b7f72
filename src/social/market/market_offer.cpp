/*
 * Turns a row of the look table or the clerk table into a MarketOffer, so that both kinds can be
 * shown, priced and paid for alike. OfferOfLook and OfferOfClerk fill it, and its methods work
 * from those values, except that the end of a rent comes from the player's MarketMaps. Pay takes
 * only the gold or cash; the server is asked for the rent in a separate step.
 */
#include "social/market/market_offer.h"

#include "core/analytics.h"
#include "core/game_res_manager.h"
#include "core/lessons.h"
#include "engine/text.h"
#include "heroes/hero_tables.h"
#include "heroes/hero_widgets.h"
#include "social/market/market_records.h"
#include "social/market/market_tables.h"
#include "ui/localization_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

// A lesson waives a price in gold but not one in cash: with gold 0 and cash 20 the player still
// pays 20.
bool IsFree(const MarketOffer& offer)
{
    return offer.gold > 0 && IsLed();
}

} // namespace

MarketOffer OfferOfLook(int look)
{
    const s_MarketMapShopData& row = marketMapShopAllData.find(look);
    return {.kind = MARKET_SHOP,
            .index = row.index,
            .name = row.name,
            .picture = GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::ICON_BUILD, row.prefab),
            .bonus = row.slot,
            .gold = row.gold,
            .cash = row.cash,
            .time = row.time};
}

MarketOffer OfferOfClerk(int clerk)
{
    const s_MarketMapEmployeeData& row = marketMapEmployeeAllData.find(clerk);
    return {.kind = MARKET_NPC,
            .index = row.index,
            .name = GetCharAllDataByCharIndex(row.character_index).name,
            .picture = HeroPortrait(row.character_index),
            .bonus = row.goldbonus,
            .gold = row.gold,
            .cash = row.cash,
            .time = row.time};
}

std::string MarketOffer::BonusText() const
{
    constexpr int gold = 6, places = 955;
    return kind == MARKET_NPC ? Text(gold) + toText(bonus) + "%" : Text(places) + toText(bonus);
}

std::string MarketOffer::PriceText() const
{
    constexpr int free = 1745;
    return IsFree(*this) ? Text(free) : toText(gold > 0 ? gold : cash);
}

const char* MarketOffer::PriceIcon() const
{
    return gold > 0 ? "category_gold" : "category_cash";
}

// The records hold one look and one clerk, so their end counts only if the index beside it is this
// offer's.
Instant MarketOffer::RentedUntil() const
{
    const auto& look = My<MarketMaps>().userMarketMapMyShopTimeTaskData;
    const auto& clerk = My<MarketMaps>().userMarketMapMyEmployeeTimeTaskData;
    if (kind == MARKET_SHOP)
        return look.shopIndex == index ? look.completeTime : Instant();
    return clerk.npcIndex == index ? clerk.completeTime : Instant();
}

bool MarketOffer::Pay() const
{
    const auto user = UserDataManager::Instance();
    // IsFree is asked first, so that a lesson spends nothing. Gold goes before cash: a row with
    // gold 500 and cash 20 takes 500 gold.
    const bool isPaid = IsFree(*this) || (gold > 0 ? user->SpendGold(gold) : user->SpendCash(cash));
    if (isPaid && !IsFree(*this))
        SendAnalyticsCustomEventSpendCurrency(gold > 0 ? e_RewardType::Gold : e_RewardType::Cash,
                                              kind == MARKET_SHOP ? "마켓 상점 구입" : "마켓 점원 구입", index, 1,
                                              gold > 0 ? gold : cash);
    return isPaid;
}

} // namespace quillhaven
