// When a package may be offered for a short while: one at a time, and then none until a pause is over.
#pragma once

#include "shops/package_offers.h"

namespace quillhaven
{

// `last` is the sale that runs, or ran last; `known` has the latest one of each package.
bool MayTimeSaleStart(int package, const s_TimeSaleTimeCheck& last, const std::vector<s_TimeSaleTimeCheck>& known,
                      Instant now);

} // namespace quillhaven
