#include "shops/season_shop_tables.h"
#include "data/table_reading.h"

#include <algorithm>

#include "core/game_time_manager.h"
#include "core/yearly.h"
#include "production/storehouse/material_tables.h"

namespace quillhaven
{

void s_SeasonShopData::columns(Columns<s_SeasonShopData>& c)
{
    using R = s_SeasonShopData;
    c.fields<&R::_index, &R::_product, &R::_price, &R::_desc, &R::_count, &R::_type, &R::_startTime>();
    c.field<&R::_endTime>(openEnd);
    c.fields<&R::_sort, &R::_category>(); // the tab of an event comes and goes with it
}

void s_SeasonShopTapData::columns(Columns<s_SeasonShopTapData>& c)
{
    using R = s_SeasonShopTapData;
    c.fields<&R::_index, &R::_name>();
    c.field("_sort", &R::_sort_ori);
    c.keys<&R::_mtrl>(materialAllData);
}

namespace
{

void countDown(std::vector<s_SeasonShopData>& items)
{
    const Instant now = GameTimeManager::Instance()->g_ServerTime;
    for (s_SeasonShopData& item : items)
    {
        const auto [start, end] = ThisYears({item._startTime, item._endTime}, now);
        item._startTime = start;
        item._endTime = end;
        item._end_timespan = end - now;
    }
}

// A tab that takes no material is closed.
void arrangeTabs(std::vector<s_SeasonShopTapData>& tabs)
{
    std::erase_if(tabs, [](const s_SeasonShopTapData& tab) { return tab._mtrl <= 0; });
    std::ranges::stable_sort(tabs, {}, &s_SeasonShopTapData::_sort_ori);
    for (int place = 0; s_SeasonShopTapData & tab : tabs)
        tab._sort = ++place;
}

} // namespace

Table<s_SeasonShopData>
    _SeasonShopDataList({.asset = "seasonshop", .key = &s_SeasonShopData::_index, .onLoaded = countDown});
Table<s_SeasonShopTapData, e_SeasonShopType>
    _SeasonShopTapDataList({.asset = "seasonshoptap", .key = &s_SeasonShopTapData::_index, .refine = arrangeTabs});

} // namespace quillhaven
