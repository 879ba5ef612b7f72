#include "shops/package_offers.h"

#include <algorithm>

#include "core/game_time_manager.h"
#include "data/game_data_manager.h"

namespace quillhaven
{

namespace
{

auto FindPackage(std::vector<s_PeriodPackageSaleEndTimeData>& packages, int index)
{
    return std::find_if(packages.begin(), packages.end(), [index](const auto& one) { return one.index == index; });
}

} // namespace

void AddTimeSaleData(const s_TimeSaleTimeCheck& sale)
{
    s_TimeSaleTimeCheck& current = GameDataManager::Instance()->timeSaleTimeData;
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
    AddTimeSaleData({});
    GameDataManager::Instance()->timeSalePackageList.clear();
}

void InitPeriodPacakgePopup()
{
    const auto game = GameDataManager::Instance();
    game->CurrentPeriodPackageIndexList.clear();
    game->CurrentPeriodPackageIndex = 0;
}

void AddPeriodPackagePopupData(const s_PeriodPackageSaleEndTimeData& package)
{
    auto& packages = GameDataManager::Instance()->CurrentPeriodPackageIndexList;
    const bool isOver = GameTimeManager::Instance()->RemainSeccondFromSystemDateTime(package.saleEndTime) < 1;
    if (!isOver && FindPackage(packages, package.index) == packages.end())
        packages.push_back(package);
}

void UpdatePeriodPacakgePopupData(const s_PeriodPackageSaleEndTimeData& package)
{
    auto& packages = GameDataManager::Instance()->CurrentPeriodPackageIndexList;
    if (const auto known = FindPackage(packages, package.index); known != packages.end())
        *known = package;
}

} // namespace quillhaven
