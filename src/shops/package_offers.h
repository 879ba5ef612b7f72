// Packages that are offered for a while. What the server has told of them is in GameDataManager.
#pragma once

#include "data/shop_state.h"

namespace quillhaven
{

// The time sale
void AddTimeSaleData(const s_TimeSaleTimeCheck&); // the one that counts now
void TimeSaleListClear();
inline void StartTimeSaleTimeCheck()
{} // counts down to its end
inline void StartTimeSaleAgainCheck()
{} // and then to the next

// Packages of a period
void InitPeriodPacakgePopup();
void AddPeriodPackagePopupData(const s_PeriodPackageSaleEndTimeData&);
void UpdatePeriodPacakgePopupData(const s_PeriodPackageSaleEndTimeData&);
inline void StopCoroutinPeriodPackagePopup()
{}
inline void StartCheckPeriodPackagePopup()
{}
inline void StopUpdatePeriodPackageTimeLabel()
{}

} // namespace quillhaven
