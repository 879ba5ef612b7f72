/*
 * Finds a unit by its type, empties the town's lists and collects the shop models that belong to a
 * player level.
 */
#include "town/map/field_unit_manager.h"

#include <algorithm>

namespace quillhaven
{

FieldUnitPtr FieldUnitManager::GetUnitOfType(FIELD_UNIT_TYPE type) const
{
    // The list's order decides between several units of one type.
    const auto unit = std::ranges::find(_fieldUnitList, type, [](const auto& other) { return other->unit_type; });
    return unit == _fieldUnitList.end() ? nullptr : *unit;
}

void FieldUnitManager::DeleteAllFieldUnit()
{
    // Flags and lists go together, so that an emptied town doesn't pass for a loaded one.
    load_UnitList = create_Unit_OK = false;
    _fieldUnit_NetList.clear();
    _fieldUnitList.clear();
}

std::vector<std::string> FieldUnitManager::LevelUpBuildingNameList(int level, bool /*asUsual*/)
{
    std::vector<std::string> models;
    for (const FieldUnitShopData_DB& building : _fieldUnitShop_DB)
        if (building.user_lv == level)
            models.push_back(building.model_name);
    return models;
}

} // namespace quillhaven
