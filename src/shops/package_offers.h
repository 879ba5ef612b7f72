// Packages that are offered for a while. What the server has told of them is in GameDataManager.
//
// One place on the HUD is for the time sale and for the packages. They take turns, a minute each, as long as there is
// something of both.
#pragma once

#include "data/packages.h"
#include "data/shop_state.h"

namespace quillhaven
{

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
bool IsEndNear(Instant); // else nobody has to count the days

void InitPeriodPacakgePopup();
void AddPeriodPackagePopupData(const s_PeriodPackageSaleEndTimeData&);
void UpdatePeriodPacakgePopupData(const s_PeriodPackageSaleEndTimeData&);
void StartPeriodPackagePopup();
inline void StopCoroutinPeriodPackagePopup()
{}
void StartCheckPeriodPackagePopup();               // when the town opens
void SetOfferSeen(const s_ConditionalPeriodData&); // it opens by itself no more
void StartUpdatePeriodPackageTimeLabel();
void StopUpdatePeriodPackageTimeLabel();

} // namespace quillhaven
