// Over the buildings that the player could upgrade.
#include "data/game_data_manager.h"
#include "town/input/field_unit_object.h"
#include "town/input/unit_parts.h"

namespace quillhaven
{

// Storage and castle are asked directly, merged units through their FieldUnitObject. PartOf yields
// none for a unit without a model, so that one is skipped.
void GameDataManager::FieldUnitUpgradeBalloonSetAll()
{
    for (const auto& unit : {storageFieldUnit, castleFieldUnit})
        if (unit)
            unit->FieldUnitUpgradeBalloonSet();
    for (const auto& unit : mergeFieldUnitList)
        if (const auto building = PartOf<FieldUnitObject>(unit))
            building->FieldUnitUpgradeBalloonSet();
}

// Until both are set again, FieldUnitUpgradeBalloonSetAll passes them over.
void GameDataManager::FieldUnitUpgradeBalloonInit()
{
    castleFieldUnit = storageFieldUnit = nullptr;
}

} // namespace quillhaven
