// All that is sold for the store's own price, by its billing index, and the shop's packages as the player can buy them.
#pragma once

#include "data/packages.h"
#include "data/product_type.h"
#include "data/table.h"
#include "shops/store_tables.h"

namespace quillhaven
{

// One of the rows is set.
struct StoreOffer
{
    e_IAPProductType type = e_IAPProductType::NONE;
    const s_CashStore* good = nullptr;
    const s_PackageData* package = nullptr;
    const s_ConditionalPeriodData* row = nullptr;
};
StoreOffer FindStoreOffer(int billingIndex);
inline e_IAPProductType GetIAPProductType(int billingIndex)
{
    return FindStoreOffer(billingIndex).type;
}

// By what the phones' stores know an offer.
struct s_BillingData
{
    int billingIndex = 0;
    std::string billingItemName;
    std::string billingIdGoogle, billingIdApple, billingIdOneStore, billingIdFaceBook, billingIdGalaxyStore;

    static void columns(Columns<s_BillingData>&);
};
extern Table<s_BillingData> BillingAllData;

std::string StorePriceText(int billingIndex); // "Free" where the store has no price for it, "Tomorrow" or "Not here"
bool HasStorePrice(int billingIndex);         // else there is nothing to take off
bool IsToBeHad(int billingIndex);             // else the server would never know of it
bool ComesEachDay(int billingIndex);          // else it comes once, or costs the game's own money

bool IsOffered(const s_PackageData&);               // at the player's level, and by this server
int PackageWith(int material);                      // 0: there is none
const s_PackageData& GetSparePackgeData(int group); // the one whose turn it is
int GetCashShopPackageTypeCount(int tab);           // so many packages of it can be bought
const s_PackageData& GetCurrentStartPackageData();  // for the player's level, bought or not

} // namespace quillhaven
