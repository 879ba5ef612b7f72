/*
 * Answers questions from the numbers that GameDataManager carries, and raises the shop's slots by
 * one up to their maximum.
 */
#include "data/game_data_manager.h"

#include <algorithm>

#include "data/table_reading.h"

namespace quillhaven
{

void s_HappPointData::columns(Columns<s_HappPointData>& c)
{
    c.fields<&s_HappPointData::point_dn, &s_HappPointData::point_up, &s_HappPointData::bonus>();
}

int GameDataManager::MakeHappyPercent(int curHappyValue) const
{
    const int value = std::clamp(curHappyValue, 0, 100);
    // Both ends belong to a band, so where two share an edge, the first in the list decides.
    for (const s_HappPointData& band : happyPointDataList)
        if (value >= band.point_dn && value <= band.point_up)
            return band.bonus;
    return 0;
}

int GameDataManager::GetPreCreateTouchPlay(int restart_time_gap) const
{
    // The steps must stand in rising order of their gap, as the first that is long enough ends the
    // search.
    for (const auto& [gap, amount] : max_amount_time_term)
        if (restart_time_gap <= gap)
            return amount;
    return max_amount_time_term.back()[1];
}

int GameDataManager::Add_sellmaterial_init_slot()
{
    if (sellmaterial_init_slot < sellmaterial_max_slot)
        ++sellmaterial_init_slot;
    return sellmaterial_init_slot;
}

} // namespace quillhaven

template const engine::ClassInfo& engine::classOf<quillhaven::GameDataManager>();
