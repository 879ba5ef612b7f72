#include "town/map/field_unit_manager.h"

#include <algorithm>

namespace quillhaven
{

namespace
{

template <class Test>
std::shared_ptr<FieldUnit> First(const std::vector<std::shared_ptr<FieldUnit>>& units, Test test)
{
    const auto unit = std::find_if(units.begin(), units.end(), test);
    return unit == units.end() ? nullptr : *unit;
}

} // namespace

std::shared_ptr<FieldUnit> FieldUnitManager::GetUnitOfType(FIELD_UNIT_TYPE type) const
{
    return First(fieldUnitList, [type](const auto& unit) { return unit->unit_type == type; });
}

std::shared_ptr<FieldUnit> FieldUnitManager::FieldUnitByGuid(std::string_view guid) const
{
    return First(fieldUnitList, [guid](const auto& unit) { return unit->guid == guid; });
}

std::vector<std::string> FieldUnitManager::LevelUpBuildingNameList(int level, bool /*asUsual*/)
{
    std::vector<std::string> models;
    for (const FieldUnitShopData_DB& building : fieldUnitShop_DB)
        if (building.user_lv == level)
            models.push_back(building.model_name);
    return models;
}

} // namespace quillhaven
