#include "shops/package_offers.h"

#include <algorithm>

#include "core/game_time_manager.h"
#include "core/session.h"
#include "data/game_data_manager.h"
#include "shops/buy_history.h"
#include "shops/catalogue.h"
#include "shops/offer_tables.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

auto FindPackage(std::vector<s_PeriodPackageSaleEndTimeData>& packages, int index)
{
    return std::find_if(packages.begin(), packages.end(), [index](const auto& one) { return one.index == index; });
}

int64_t SecondsTo(Instant end)
{
    return GameTimeManager::Instance()->RemainSeccondFromSystemDateTime(end);
}

} // namespace

// What is on sale

bool IsBoughtUp(const PackageOffer& offer)
{
    return std::ranges::all_of(offer, [](const s_ConditionalPeriodData* package) { return IsBought(*package); });
}

namespace
{

bool IsForLevel(const s_ConditionalPeriodData& package)
{
    const int level = UserDataManager::Instance()->UserLevel();
    return level >= package.package_start_lv && level <= package.package_end_lv;
}

PackageOffer IfOnSale(PackageOffer offer, Instant start, Instant end)
{
    const bool isOnSale = !IsBoughtUp(offer) && SecondsTo(start) < 0 && SecondsTo(end) > 0 &&
                          IsForLevel(*offer.front()) && IsToBeHad(offer.front()->billing_index);
    return isOnSale ? offer : PackageOffer();
}

PackageOffer PeriodPackageAt(size_t position)
{
    const auto& packages = My<PackageOffers>().CurrentPeriodPackageIndexList;
    if (position >= packages.size())
        return {};
    const PackageOffer offer = periodPackageAllData.findAll(packages[position].index);
    return offer.empty() ? offer : IfOnSale(offer, offer.front()->start, packages[position].saleEndTime);
}

Instant ConditionalPackageEnd(const s_ConditionalPeriodData& package)
{
    return My<PackageOffers>().ConditionalTypeStartTime + Duration::ofSeconds(package.buy_time);
}

} // namespace

PackageOffer GetPeriodPackageList()
{
    PackageOffers& state = My<PackageOffers>();
    PackageOffer offer = PeriodPackageAt(size_t(state.CurrentPeriodPackageIndex));
    for (size_t i = 0; offer.empty() && i < state.CurrentPeriodPackageIndexList.size(); ++i)
        offer = PeriodPackageAt(i);
    return offer;
}

PackageOffer GetConditionalPackageList()
{
    PackageOffers& state = My<PackageOffers>();
    const auto rows = conditionalTypeAllData.findAll(state.CurrentConditionalTypeIndex);
    if (rows.empty())
        return {};
    return IfOnSale({rows.begin(), rows.end()}, state.ConditionalTypeStartTime, ConditionalPackageEnd(*rows.front()));
}

PackageOffer GetCurrentPeriodPackageList()
{
    PackageOffer offer = GetPeriodPackageList();
    return offer.empty() ? GetConditionalPackageList() : offer;
}

std::vector<PackageOffer> GetOffersOnSale()
{
    std::vector<PackageOffer> offers;
    for (size_t i = 0; i < My<PackageOffers>().CurrentPeriodPackageIndexList.size(); ++i)
        if (PackageOffer offer = PeriodPackageAt(i); !offer.empty())
            offers.push_back(std::move(offer));
    if (PackageOffer offer = GetConditionalPackageList(); !offer.empty())
        offers.push_back(std::move(offer));
    return offers;
}

Instant GetPackageOfferEnd(const PackageOffer& offer)
{
    const s_ConditionalPeriodData& package = *offer.front();
    if (package.period_type == package.byCondition)
        return ConditionalPackageEnd(package);
    auto& packages = My<PackageOffers>().CurrentPeriodPackageIndexList;
    const auto sale = FindPackage(packages, package.package_index);
    return sale != packages.end() ? sale->saleEndTime : Instant();
}

void AddTimeSaleData(const s_TimeSaleTimeCheck& sale)
{
    s_TimeSaleTimeCheck& current = My<PackageOffers>().timeSaleTimeData;
    current._index = sale._index;
    current._type = sale._type;
    current._state = sale._state;
    current._isBuy = sale._isBuy;
    current.timesale_endTime = sale.timesale_endTime;
    current.timesale_againTime = sale.timesale_againTime;
    current.timesale_realAgainTime = sale.timesale_realAgainTime;
}

void TimeSaleListClear()
{
    PackageOffers& state = My<PackageOffers>();
    StopTimeSaleCoroutine();
    AddTimeSaleData({});
    state.timeSalePackageList.clear();
    state.gIsTImeSale = false;
}

void InitPeriodPacakgePopup()
{
    PackageOffers& state = My<PackageOffers>();
    state.CurrentPeriodPackageIndexList.clear();
    state.CurrentPeriodPackageIndex = 0;
}

void AddPeriodPackagePopupData(const s_PeriodPackageSaleEndTimeData& package)
{
    auto& packages = My<PackageOffers>().CurrentPeriodPackageIndexList;
    const bool isOver = SecondsTo(package.saleEndTime) < 1;
    if (!isOver && !IsBoughtUp(periodPackageAllData.findAll(package.index)) &&
        FindPackage(packages, package.index) == packages.end())
        packages.push_back(package);
}

void UpdatePeriodPacakgePopupData(const s_PeriodPackageSaleEndTimeData& package)
{
    auto& packages = My<PackageOffers>().CurrentPeriodPackageIndexList;
    if (const auto known = FindPackage(packages, package.index); known != packages.end())
        *known = package;
}

} // namespace quillhaven
