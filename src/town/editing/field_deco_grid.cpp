/*
 * Marks the cells within reach of a decoration and adds its buff to the matching buildings there
 * while it is moved. Show fills selectUnitList and ClearList empties it; between the two, the
 * decoration's buff_value and buff_kind must not change, or what is taken back would differ from
 * what was given. Hiding either takes the buff back or leaves it in place.
 */
#include "town/editing/field_deco_grid.h"

#include "buildings/build_buff.h"
#include "data/resource_paths.h"
#include "engine/layout.h"
#include "engine/text.h"
#include "town/ground/field_map_manager.h"
#include "town/units/field_area_data.h"
#include "ui/field_hud.h"

namespace quillhaven
{

namespace
{

constexpr int reach = 3; // cells, on each side

struct Buff
{
    FIELD_UNIT_TYPE buildings;
    const char *icon, *unit;
};

// By the decoration's buff_kind
constexpr Buff buffs[] = {{FIELD_NONE, "", ""},
                          {FIELD_HOUSE, "icon_gold", "%"},
                          {FIELD_FACTORY_V2, "icon_gold", "%"},
                          {FIELD_FACTORY_V1, "icon_obj", ""}};

const Buff& buffOf(const FieldUnit& decoration)
{
    const size_t kind = size_t(decoration.buff_kind);
    // A negative kind becomes a huge size_t, so it falls back to entry 0 as well.
    return buffs[kind < std::size(buffs) ? kind : 0];
}

} // namespace

void FieldDecoGrid::MakeGrid(const FieldUnitPtr& placed, bool reposition)
{
    // This must run before the decoration is replaced, since the old one's buff is what gets
    // subtracted.
    HideGrid(true);
    decoration = placed;
    Show(reposition);
}

void FieldDecoGrid::MoveGrid()
{
    // With a buff of 4, a building at 10 drops to 6, and returns to 10 if it is still in reach.
    ClearList(true);
    Show(false);
}

void FieldDecoGrid::HideGrid(bool buffRemoval)
{
    ClearList(buffRemoval);
    if (squares)
        squares->object().setActive(false);
}

void FieldDecoGrid::Show(bool hasBuff)
{
    const CellArea own = FieldAreaData::Footprint(*decoration);
    // A footprint of 2 by 2 at (10, 10) gives 8 by 8 cells from (7, 7).
    const CellArea area{own.column - reach, own.row - reach, own.columns + 2 * reach, own.rows + 2 * reach};
    if (!squares)
        squares = instantiate("Prefabs/Q_Prefabs/BuildDecoQuad", object())->get<CellPatches>();
    squares->columns = area.columns;
    squares->rows = area.rows;
    squares->object().setPosition(cellCorner({area.column, area.row}) +
                                  vec3(float(area.columns) / 2, 0, -float(area.rows) / 2));
    squares->object().setActive(true);

    const auto map = FieldMapManager::Instance();
    forEachCell(area, [&](int x, int z) { AddBuffUnitList(map->UnitAt(x, z), hasBuff); });
}

void FieldDecoGrid::AddBuffUnitList(const FieldUnitPtr& building, bool hasBuff)
{
    // A building spans several cells and may be met at each; the search keeps it from gaining
    // twice.
    if (!building || building->unit_type != buffOf(*decoration).buildings ||
        std::ranges::find(selectUnitList, building) != selectUnitList.end())
        return;
    selectUnitList.push_back(building);
    if (!hasBuff)
        building->buff_value += decoration->buff_value;
    buffIconSet(*building, formatText("({0}{1})", building->buff_value, buffOf(*decoration).unit));
}

Ref<BuildBuff> FieldDecoGrid::buffIconSet(FieldUnit& building, const std::string& total) const
{
    if (!building.BuildBuffIcon)
        building.BuildBuffIcon = AddFieldHud(e_FieldBalloonGroup::ItemDropHUD, ResourcePaths::buildBuffPrefab);
    const auto icon = building.BuildBuffIcon ? building.BuildBuffIcon->get<BuildBuff>() : nullptr;
    if (!icon)
        return {};
    const Buff& buff = buffOf(*decoration);
    icon->object().setActive(true);
    icon->BuildBuffSet(building, buff.icon, formatText("+ {0}{1}{2}", decoration->buff_value, buff.unit, total));
    return icon;
}

void FieldDecoGrid::ClearList(bool buffRemoval)
{
    // The list is emptied first, so a second call finds nothing to subtract again.
    for (const FieldUnitPtr& building : std::exchange(selectUnitList, {}))
    {
        if (!buffRemoval)
        {
            // The buff stays in buff_value here; the icon only loses its total before it starts.
            if (const auto icon = buffIconSet(*building, ""))
                icon->BuildBuffStart();
            continue;
        }
        building->buff_value -= decoration->buff_value;
        if (building->BuildBuffIcon)
            building->BuildBuffIcon->setActive(false);
    }
}

} // namespace quillhaven
