// Subscriptions with which videos needn't be watched.
#include <algorithm>

#include "core/game_time_manager.h"
#include "services/ad_manager.h"
#include "shops/package_tables.h"
#include "shops/store_tables.h"
#include "town/people/citizen_manager.h"

namespace quillhaven
{

namespace
{

// Finds the first package in which the given field has the value. The field is passed as a member
// pointer, so one search serves all three kinds of index.
const s_NoAdsPackageData& PackageWith(int s_NoAdsPackageData::*number, int value)
{
    // Returned when nothing matches. It is static, so the reference stays valid and callers
    // needn't check for null.
    static const s_NoAdsPackageData none;
    for (const auto& [index, package] : *NoAdsPackageDataDict)
        if (package.*number == value)
            return package;
    return none;
}

bool IsRunning(const s_NoAdsData& subscription)
{
    // A subscription whose end equals the server's time is over already.
    return subscription.endTime > GameTimeManager::Instance()->g_ServerTime;
}

} // namespace

bool AdManager::IsSkipAds(e_AdRewardType type) const
{
    // Each type has one bit in adsFlags: type 3 gives 1 << 3, which is 8. The remainder keeps the
    // shift within the 32 bits.
    const uint32_t flag = 1u << (int(type) % 32);
    // One running subscription with the bit set is enough.
    return std::ranges::any_of(NoAdsDataDict,
                               [flag](const s_NoAdsData& each) { return (each.adsFlags & flag) && IsRunning(each); });
}

const s_NoAdsData& AdManager::GetNoAdsData(int index)
{
    return NoAdsDataDict.find(index);
}

const s_NoAdsPackageData& AdManager::GetNoAdsPackageData(int index)
{
    return PackageWith(&s_NoAdsPackageData::index, index);
}

const s_NoAdsPackageData& AdManager::GetNoAdsPackageDataByBillingIndex(int index)
{
    return PackageWith(&s_NoAdsPackageData::billing_index, index);
}

const s_NoAdsPackageData& AdManager::GetNoAdsPackageDataByNoAdsIndex(int index)
{
    return PackageWith(&s_NoAdsPackageData::noAdsIndex, index);
}

int AdManager::GetNoAdsPackageDataIndexByBillingIndex(int index)
{
    return GetNoAdsPackageDataByBillingIndex(index).index;
}

Instant AdManager::GetEndTimeByNoAdsPackageDataIndex(int index)
{
    // Goes from the package to its subscription by noAdsIndex, and from there to the end.
    return GetEndTimeByNoAdsDataIndex(GetNoAdsPackageData(index).noAdsIndex);
}

Instant AdManager::GetEndTimeByNoAdsDataIndex(int index)
{
    return GetNoAdsData(index).endTime;
}

std::vector<const s_NoAdsPackageData*> AdManager::GetNoAdsPackageDataListForCashStore()
{
    std::vector<const s_NoAdsPackageData*> sold;
    // Leaves out packages whose subscription has no row, and those of type BATTLEPASS. The list
    // holds pointers into the table and no copies, so it mustn't outlive the table's rows.
    for (const auto& [index, package] : *NoAdsPackageDataDict)
        if (const s_NoAdsData* offer = NoAdsDataDict.search(package.noAdsIndex);
            offer && offer->type != e_NoAdsType::BATTLEPASS)
            sold.push_back(&package);
    // Packages with equal sort values keep the table's order.
    std::ranges::stable_sort(sold, {}, &s_NoAdsPackageData::sort);
    return sold;
}

void AdManager::UpdateNoAdsData(int index, Instant end, bool createCitizen)
{
    // Yields null for an index without a row, and then nothing changes.
    s_NoAdsData* const subscription = NoAdsDataDict.change(index);
    if (!subscription)
        return;
    // Has to be stored before IsRunning is asked below, which reads this very field.
    subscription->endTime = end;
    const s_NoAdsPackageData& package = GetNoAdsPackageDataByNoAdsIndex(index);
    // The citizen comes only if the caller wants one, the new end lies ahead and the package names
    // a character. An update with a past end therefore brings none.
    if (createCitizen && IsRunning(*subscription) && package.package_character > 0)
        CitizenManager::Instance()->MakeDirectCitizen(e_CitizenType::CitizenType6, package.package_character, -1, false,
                                                      package.index);
}

void AdManager::ClearNoAdsDataForRestart()
{
    // The rows themselves stay; only their ends go back to the default value.
    if (NoAdsDataDict.hasRows())
        for (const s_NoAdsData& each : NoAdsDataDict)
            NoAdsDataDict.change(each.index)->endTime = {};
}

} // namespace quillhaven
