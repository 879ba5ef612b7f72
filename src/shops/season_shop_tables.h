// What the shop of the seasons sells, and its tabs.
#pragma once

#include "data/table.h"
#include "shops/season_shop.h"

namespace quillhaven
{

extern Table<s_SeasonShopData> _SeasonShopDataList;
extern Table<s_SeasonShopTapData, e_SeasonShopType> _SeasonShopTapDataList; // in the order in which they are shown

} // namespace quillhaven
