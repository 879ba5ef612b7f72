#include "production/storehouse/material_tables.h"

#include <algorithm>

#include "core/game_time_manager.h"

namespace quillhaven
{

Duration ProductionSlot::MtrlTimeSpan() const
{
    return std::max(MtrlCompletTime - GameTimeManager::Instance()->g_ServerTime, Duration());
}

ProductionSlot::GrowState ProductionSlot::MID_GrowState() const
{
    const Instant now = GameTimeManager::Instance()->g_ServerTime;
    return now >= MtrlCompletTime ? Ripe : now >= MID_GrowTime() ? HalfGrown : Sown;
}

Instant ProductionSlot::MID_GrowTime() const
{
    return MtrlCompletTime - Duration::ofSeconds(product_time / 2.);
}

} // namespace quillhaven
