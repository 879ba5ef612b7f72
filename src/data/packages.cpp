/*
 * Tells whether a package is on sale and what it then costs, and empties the subscriptions' state.
 */
#include "data/packages.h"

#include <cmath>

namespace quillhaven
{

bool s_PackageData::IsOnSale(Instant now) const
{
    // Without an end, the start isn't looked at either.
    return saleRate > 0 && (!endSaleTime.isSet() || (now >= startSaleTime && now <= endSaleTime));
}

int s_PackageData::PriceAt(Instant now) const
{
    // Halves go to even: 25 at 50 percent off is 12.5, so 12.
    return IsOnSale(now) ? int(std::nearbyint(float(cost_value) * (1 - float(saleRate) * 0.01f))) : cost_value;
}

void s_FixedCharge::Init()
{
    subscribeFixedChargeList.clear();
    fixedChargeOpenLevel = 0;
    receiveResetTime = utcNow();
}

void s_FixedCharge::JsonInit()
{
    fixedChargeList.clear();
    fixedChargeLocalList.clear();
}

} // namespace quillhaven
