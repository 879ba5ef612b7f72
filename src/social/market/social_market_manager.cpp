#include "social/market/social_market_manager.h"

namespace quillhaven
{

void SocialMarketManager::MarketMapShopListSet(int map)
{
    marketMapShopList.clear();
    for (const s_MarketMapShopData& shop : marketMapShopAllData)
        if (shop.market == map && &shop != &marketMapShopAllData.first()) // which every shop has from the start
            marketMapShopList.push_back(shop);
}

void SocialMarketManager::MarketMapEmployeeListSet(int map)
{
    marketMapEmployeeList.clear();
    for (const s_MarketMapEmployeeData& clerk : marketMapEmployeeAllData)
        if (clerk.market == map)
            marketMapEmployeeList.push_back(clerk);
}

} // namespace quillhaven
