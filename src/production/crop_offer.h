// Whoever lacks crops, for a field or for a barn, can buy them for gold.
#pragma once

#include <functional>

#include "shops/hv_cash_popup_item.h"

namespace quillhaven
{

void OfferCrops(const NeededItems& missing, std::function<void()> onBought);

} // namespace quillhaven
