#include "heroes/work/lab_level_group_scroll.h"

#include "buildings/town_buff_manager.h"
#include "core/game_res_manager.h"
#include "production/storehouse/material_tables.h"
#include "town/units/unit_tables.h"
#include "ui/localization_manager.h"
#include "ui/number_texts.h"

namespace quillhaven
{

namespace
{

constexpr int crops = 100; // the group of what farms grow

}

const LayoutClasses labLevelGroupScrollClasses{classOf<LabLevelGroupScroll>, classOf<UILabBuffUnit>,
                                               classOf<UILabBuffUnitGroup>};

void UILabBuffUnit::describe(Class<UILabBuffUnit> c)
{
    c.fields<&UILabBuffUnit::unitImg, &UILabBuffUnit::unitLabel>();
}

void UILabBuffUnit::ShowBuffUnit(const std::string& icon, const std::string& name, int group)
{
    const e_ResourceType kind = group == crops ? e_ResourceType::ICON_ITEM : e_ResourceType::ICON_BUILD;
    unitImg->texture = GameResManager::Instance()->LoadTextureResAssetBundle(kind, icon);
    unitLabel->text = name;
    object().setActive(true);
}

void UILabBuffUnitGroup::describe(Class<UILabBuffUnitGroup> c)
{
    using T = UILabBuffUnitGroup;
    c.fields<&T::unitGroupTM, &T::lockGObj, &T::lockInfoLabel>();
}

void UILabBuffUnitGroup::itemSet(const s_LabLevelGroupUnit& improved, int labLevel)
{
    constexpr int needed = 247;
    const auto entries = unitGroupTM->children();
    const size_t count = std::min(improved.unitList.size(), entries.size());
    for (size_t i = 0; i < entries.size(); ++i)
        if (i < count)
            ShowBuffUnit(*entries[i]->get<UILabBuffUnit>(), improved.unitList[i], improved.group);
        else
            entries[i]->setActive(false);
    unitGroupTM->setPosition({252 - 84 * float(count), 0, 0}); // they stand in the middle
    lockGObj->setActive(labLevel < improved.level);
    lockInfoLabel->text = LevelText(improved.level) + Text(needed);
}

void UILabBuffUnitGroup::ShowBuffUnit(UILabBuffUnit& entry, int unit, int group)
{
    if (group == crops)
    {
        const s_Material& crop = MaterialDataByFarmUnitIndex(unit);
        entry.ShowBuffUnit(crop.icon, crop.name, group);
    }
    else
    {
        const FieldUnitData_DB& building = _fieldUnit_DB.find(unit);
        entry.ShowBuffUnit(building.model_name, building.name, group);
    }
}

void LabLevelGroupScroll::describe(Class<LabLevelGroupScroll> c)
{
    c.base<CellScroll>();
}

void LabLevelGroupScroll::StartMemberBuffLevelScroll(int labLevel)
{
    labLevel_ = labLevel;
    ShowCells(int(TownBuffManager::Instance()->cur_BuffUnitList.size()));
}

void LabLevelGroupScroll::FillCell(Object& cell, int place)
{
    cell.get<UILabBuffUnitGroup>()->itemSet(TownBuffManager::Instance()->cur_BuffUnitList[size_t(place)], labLevel_);
}

} // namespace quillhaven
