#include "social/market/social_market_manager.h"
#include "user/user_data_manager.h"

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

void UserDataManager::SetUserMarketMapAlramAllData(std::vector<s_UserMarketMapAlramData> alarms)
{
    userMarketMapAlramAllData = std::move(alarms);
    SocialMarketManager::Instance()->MainAlramCheck(false);
}

} // namespace quillhaven
