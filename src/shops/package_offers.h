// Packages that are offered for a while.
//
// One place on the HUD is for the time sale and for the packages. They take turns, a minute each, as long as there is
// something of both.
#pragma once

#include <map>
#include <vector>

#include "core/session.h"
#include "data/packages.h"
#include "engine/sequence.h"

namespace quillhaven
{

// A package that is offered for a while.
struct s_TimeSaleTimeCheck
{
    int _index = 0, _type = 0, _state = 0;
    Instant timesale_endTime, timesale_againTime, timesale_initTime;
    int _isBuy = 0;
    Instant timesale_realAgainTime; // when there may be another one
    Duration timesale_timespan;
    double timesale_startTime = 0, timesale_refreshTime = 0;

    void Init() { *this = {}; }
};

// Percent off a package's price.
struct s_PackageDiscount
{
    int saleRate = 0;
    Instant startSaleTime, endSaleTime;
};

struct s_PeriodPackageSaleEndTimeData
{
    int index = 0;
    int popupState = 1;
    Instant saleEndTime;

    void Init() { *this = {}; }
};

// The levels at which the main screen offers a starter package.
struct s_StarterPackageAlarm
{
    int index = 0, minLevel = 0, maxLevel = 0;
};

// What the server has told of them.
struct PackageOffers
{
    std::map<int, s_PackageDiscount> packageDiscounts; // of the castle's looks, by package

    s_TimeSaleTimeCheck timeSaleTimeData; // the one that counts now
    std::vector<s_TimeSaleTimeCheck> timeSalePackageList;
    std::map<int, s_StarterPackageAlarm> StarterPackageAlarmAllData; // by package

    std::vector<s_PeriodPackageSaleEndTimeData> CurrentPeriodPackageIndexList;
    int CurrentPeriodPackageIndex = 0;
    int CurrentConditionalTypeIndex = 0;
    bool ConditionalPopupState = false;
    Instant ConditionalTypeStartTime;

    // Whose turn it is on the HUD
    bool gIsTImeSale = false;                         // the time sale's
    Instant periodSwitchTime;                         // since then
    Duration gTimeSale_TimeSpan, gTimeSale_AgainSpan; // left of the sale, and until there may be another one
    Running gCoTimeCheck, gCoAgainCheck, Co_UpdatePeriodPackageTimeLabel;
};

// The time sale
void AddTimeSaleData(const s_TimeSaleTimeCheck&); // the one that counts now
void TimeSaleListClear();
void StartTimeSaleTimeCheck();  // counts down to its end
void StartTimeSaleAgainCheck(); // and then to the next
void StopTimeSaleCoroutine();

// Packages of a period, and one that a condition brings up. What is sold together is a list of its own.
using PackageOffer = std::vector<const s_ConditionalPeriodData*>;
PackageOffer GetPeriodPackageList(); // the one on the HUD if it is on sale, else the first that is
PackageOffer GetConditionalPackageList();
PackageOffer GetCurrentPeriodPackageList();  // of the period, or else by condition
std::vector<PackageOffer> GetOffersOnSale(); // all of the period, and the one by condition
bool IsBoughtUp(const PackageOffer&);        // also when it is empty
Instant GetPackageOfferEnd(const PackageOffer&);

void InitPeriodPacakgePopup();
void AddPeriodPackagePopupData(const s_PeriodPackageSaleEndTimeData&);
void UpdatePeriodPacakgePopupData(const s_PeriodPackageSaleEndTimeData&);
void StartPeriodPackagePopup();
void StartCheckPeriodPackagePopup();               // when the town opens
void SetOfferSeen(const s_ConditionalPeriodData&); // it opens by itself no more
void StartUpdatePeriodPackageTimeLabel();

} // namespace quillhaven
