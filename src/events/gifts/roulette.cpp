#include "user/records/roulette.h"

#include "town/units/field_unit_manager.h"

namespace quillhaven
{

void s_UserRoulretteData::RoulretteUseCount(int count)
{
    roulretteUseCount = count;
    FieldUnitManager::Instance()->ShowRouletteUnitIcon(count > 0);
}

} // namespace quillhaven
