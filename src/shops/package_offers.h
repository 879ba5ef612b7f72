// Packages that are offered for a while.
// The feature itself is still to come.
#pragma once

namespace quillhaven
{

inline void TimeSaleListClear()
{}
inline void InitPeriodPacakgePopup()
{}
inline void StopCoroutinPeriodPackagePopup()
{}
inline void StopUpdatePeriodPackageTimeLabel()
{}

} // namespace quillhaven
