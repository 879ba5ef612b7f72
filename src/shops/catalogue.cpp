#include "shops/catalogue.h"

#include <algorithm>
#include <array>
#include <unordered_map>

#include "data/table_reading.h"
#include "engine/services.h"
#include "net/db_send_manager.h"
#include "shops/buy_history.h"
#include "shops/offer_tables.h"
#include "shops/package_tables.h"
#include "ui/common_texts.h"
#include "ui/localization_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

using Offers = std::unordered_map<int, StoreOffer>;

bool IsOf(const s_PackageData& package, ePackageSubType type)
{
    return ePackageSubType(package.package_type) == type;
}

void AddOffer(Offers& offers, int billingIndex, const StoreOffer& offer)
{
    if (billingIndex > 0)
        offers.try_emplace(billingIndex, offer); // the first one counts
}

// What several of them sell belongs to the first.
Offers AllOffers()
{
    using enum e_IAPProductType;
    Offers offers;
    AddOffer(offers, BpPayInfo().billing_index, {.type = BATTLE_PASS, .package = &BpPayInfo()});
    for (const s_CashStore& good : cashStoreDataList)
        AddOffer(offers, good.billing_index, {.type = e_IAPProductType(good.type), .good = &good});
    for (const s_PackageData* package : cashShopPackageList)
        AddOffer(offers, package->billing_index,
                 {.type = IsOf(*package, ePackageSubType::LevelPass) ? LEVEL_PASS : PACKAGE, .package = package});
    for (const s_ConditionalPeriodData& row : periodPackageAllData)
        AddOffer(offers, row.billing_index, {.type = PERIOD_PACKAGE, .row = &row});
    for (const s_ConditionalPeriodData& row : conditionalTypeAllData)
        AddOffer(offers, row.billing_index, {.type = TYPE_PACKAGE, .row = &row});
    for (const s_PackageData& package : gAllPackageDataList)
        if (IsOf(package, ePackageSubType::Subscription))
            AddOffer(offers, package.billing_index, {.type = FIXED_CHARGE, .package = &package});
    for (const sPiggyBankLocalData& bank : gPiggyBankLocalDataList)
        if (const s_PackageData& package = _packageAllData.find(bank.billingIdx); package.index != 0)
            AddOffer(offers, package.billing_index, {.type = PIGGY_BANK, .package = &package});
    for (const auto& [index, package] : *NoAdsPackageDataDict)
        AddOffer(offers, package.billing_index, {.type = NO_ADS, .package = &gAllPackageDataList.find(index)});
    return offers;
}

} // namespace

StoreOffer FindStoreOffer(int billingIndex)
{
    static Offers offers;
    static std::array<int, 5> editions{};
    const std::array<int, 5> now{gAllPackageDataList.edition(), cashStoreDataList.edition(),
                                 periodPackageAllData.edition(), conditionalTypeAllData.edition(),
                                 gPiggyBankLocalDataList.edition()};
    if (offers.empty() || now != editions)
    {
        offers = AllOffers();
        editions = now;
    }
    const auto found = offers.find(billingIndex);
    return found != offers.end() ? found->second : StoreOffer();
}

void s_BillingData::columns(Columns<s_BillingData>& c)
{
    using R = s_BillingData;
    c.fields<&R::billingIndex, &R::billingItemName, &R::billingIdGoogle, &R::billingIdApple, &R::billingIdOneStore,
             &R::billingIdFaceBook, &R::billingIdGalaxyStore>();
}
Table<s_BillingData> BillingAllData({"billing", &s_BillingData::billingIndex});

namespace
{

std::string PriceInStore(int billingIndex)
{
    return services().store->price(BillingAllData.find(billingIndex).billingIdGoogle).text;
}

} // namespace

std::string StorePriceText(int billingIndex)
{
    constexpr int onceADay = 84006, tomorrow = 84007, notHere = 84008;
    if (!IsToBeHad(billingIndex))
        return Text(notHere);
    if (!IsToBeHadNow(billingIndex))
        return Text(tomorrow);
    if (HasStorePrice(billingIndex))
        return PriceInStore(billingIndex);
    return Text(ComesEachDay(billingIndex) ? onceADay : CostsNothing);
}

bool HasStorePrice(int billingIndex)
{
    return !PriceInStore(billingIndex).empty();
}

// The phones' stores tell every server what was paid for. What costs nothing, only ours gives.
bool IsToBeHad(int billingIndex)
{
    using enum e_IAPProductType;
    constexpr std::array askedForEverywhere{NONE, GOLD, FIXED_CHARGE, NO_ADS};
    return DBSendManager::Instance()->isServerOurs || HasStorePrice(billingIndex) ||
           std::ranges::count(askedForEverywhere, GetIAPProductType(billingIndex)) > 0;
}

bool ComesEachDay(int billingIndex)
{
    using enum e_IAPProductType;
    const StoreOffer offer = FindStoreOffer(billingIndex);
    switch (offer.type)
    {
    case CASH:
    case FIXED_CHARGE:
    case PIGGY_BANK:
    case NO_ADS:
        return true;
    case PACKAGE:
        return offer.package->buy_count != 1 && offer.package->cost_value == 0;
    default:
        return false;
    }
}

bool IsOffered(const s_PackageData& package)
{
    const int level = UserDataManager::Instance()->UserLevel();
    return package.start_lv <= level && level <= package.end_lv && IsToBeHad(package.billing_index);
}

int PackageWith(int material)
{
    const int package = PackageLinkData.find(material).package_Index;
    return IsToBeHad(cashShopPackageList.find(package).billing_index) ? package : 0;
}

const s_PackageData& GetSparePackgeData(int group)
{
    const auto packages = cashShopSparePackageDic->find(group);
    if (packages == cashShopSparePackageDic->end())
        return gAllPackageDataList.none();
    const auto next = std::ranges::find_if_not(packages->second, [](const auto* each) { return IsBoughtOut(*each); });
    return next != packages->second.end() ? **next : *packages->second.back();
}

int GetCashShopPackageTypeCount(int tab)
{
    return int(std::ranges::count_if(cashShopPackageList.rows(), [tab](const s_PackageData* package) {
        return package->tap_type == tab && !IsBoughtOut(*package) && IsOffered(*package);
    }));
}

const s_PackageData& GetCurrentStartPackageData()
{
    constexpr int startTab = 1;
    for (const s_PackageData* package : cashShopPackageList)
        if (package->tap_type == startTab && IsOffered(*package))
            return *package;
    return gAllPackageDataList.none();
}

} // namespace quillhaven
