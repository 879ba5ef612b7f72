#include "town/units/unit_tables.h"

#include "data/table_reading.h"
#include <algorithm>

#include "core/game_time_manager.h"
#include "core/yearly.h"
#include "production/storehouse/material_tables.h"
#include "town/ground/map_tables.h"

namespace quillhaven
{

void s_ProductInfo::columns(Columns<s_ProductInfo>& c)
{
    using R = s_ProductInfo;
    c.keys<&R::product_index>(materialAllData);
    c.fields<&R::product_gold, &R::product_unlock, &R::product_xp, &R::product_material, &R::product_time,
             &R::reward_kind>();
    c.field<&R::reward_value>().mayLack();
    c.field<&R::reward_amount>();
}

void FieldUnitData_DB::columns(Columns<FieldUnitData_DB>& c)
{
    using R = FieldUnitData_DB;
    c.fields<&R::unit_index, &R::unit_type, &R::moving, &R::name, &R::model_name, &R::chg_ani_type, &R::upgrading,
             &R::build_size_x, &R::build_size_z, &R::check_road, &R::door_dir, &R::slot_num, &R::slot_unlockLV,
             &R::slot3_cash, &R::slot4_cash, &R::slot5_cash>();
    c.field<&R::slot6_cash>().mayLack();
    c.fields<&R::slot_gold_4, &R::slot_gold_4_kind, &R::slot_gold_5, &R::slot_gold_5_kind, &R::unitui, &R::pop_need,
             &R::pop_incr, &R::maxPop_incr, &R::task_time, &R::group, &R::ground, &R::buff_group, &R::lab_activetime,
             &R::job, &R::lab_resttime, &R::wall_group, &R::tutorial, &R::product_info>();
    c.field<&R::bundle>().mayLack();
    c.field<&R::hp_point>();
}
Table<FieldUnitData_DB>
    _fieldUnit_DB({"fieldunitdata", &FieldUnitData_DB::unit_index, Repeated::Malformed, {"fieldunit"}});

void FieldUnitData_UI::columns(Columns<FieldUnitData_UI>& c)
{
    using R = FieldUnitData_UI;
    c.keys<&R::unit_index>(_fieldUnit_DB);
    c.field<&R::ui_height>(commaList);
    c.field<&R::fx_height>(commaList);
}
Table<FieldUnitData_UI> _fieldUnit_UI({"fieldunitui", &FieldUnitData_UI::unit_index, Repeated::Malformed, {"unitui"}});

namespace
{

// Only the buildings of a season have good dates there.
void readSeason(const Json& row, FieldUnitShopData_DB& unit)
{
    if (unit.unit_att_type == FieldUnitShopData_DB::seasonBuilding)
        readCell(row, static_cast<SeasonWindow&>(unit));
}

void findThisYears(std::vector<FieldUnitShopData_DB>& units)
{
    for (FieldUnitShopData_DB& unit : units)
        if (unit.unit_att_type == FieldUnitShopData_DB::seasonBuilding)
        {
            const auto [start, end] = ThisYears({unit.seasonBuildStartTimeDate, unit.seasonBuildEndTimeDate},
                                                GameTimeManager::Instance()->g_ServerTime);
            unit.seasonBuildStartTimeDate = start;
            unit.seasonBuildEndTimeDate = end;
        }
}

void findUnitsWithBuff(std::vector<FieldUnitShopData_DB>& units)
{
    std::unordered_map<int, std::vector<int>> groups;
    for (const FieldUnitShopData_DB& unit : units)
        groups[unit.group].push_back(unit.unit_index);
    for (FieldUnitShopData_DB& unit : units)
        if (unit.buff_group > 0)
            unit.buff_group_list = groups[unit.buff_group];
}

} // namespace

bool SeasonWindow::IsSeasonOpen() const
{
    const Instant now = GameTimeManager::Instance()->g_ServerTime;
    return seasonBuildStartTimeDate < now && now < seasonBuildEndTimeDate;
}

void SeasonWindow::columns(Columns<SeasonWindow>& c)
{
    c.at(50).fields<&SeasonWindow::seasonBuildStartTimeDate, &SeasonWindow::seasonBuildEndTimeDate>();
}

int FieldUnitShopData_DB::OfNext(const std::vector<int>& costs) const
{
    return costs.empty() ? 0 : costs[std::min(size_t(buildCount), costs.size() - 1)];
}

void FieldUnitShopData_DB::columns(Columns<FieldUnitShopData_DB>& c)
{
    using R = FieldUnitShopData_DB;
    c.keys<&R::unit_index>(_fieldUnit_DB);
    c.field<&R::name>();
    c.at(3);
    c.field<&R::unit_att_type>();
    c.at(5).fields<&R::model_name, &R::user_lv, &R::max_capa>();
    c.field<&R::build_level_arr>(commaList);
    c.field<&R::build_gold_arr>(commaList);
    c.field<&R::build_cash>().mayLack();
    c.at(12).fields<&R::pop_need, &R::pop_incr, &R::maxPop_incr>();
    c.at(17).fields<&R::desc, &R::shop>();
    c.field<&R::build_time>(commaList);
    c.fields<&R::task_time, &R::task_gold>().mayLack();
    c.field<&R::upgrade_max>();
    c.fields<&R::buff_kind, &R::buff_type, &R::buff_value>().mayLack();
    c.fields<&R::silhouette, &R::eventunit_index>();
    c.keys<&R::product1>(materialAllData);
    c.fields<&R::product1_name, &R::product1_icon>();
    c.keys<&R::product2>(materialAllData);
    c.fields<&R::product2_name, &R::product2_icon>();
    c.keys<&R::product3>(materialAllData);
    c.fields<&R::product3_name, &R::product3_icon>();
    c.keys<&R::product4>(materialAllData);
    c.fields<&R::product4_name, &R::product4_icon, &R::baloon_text1, &R::baloon_text2>();
    c.field<&R::rotate>().mayLack();
    c.fields<&R::group, &R::buff_group, &R::castle_lv>();
    c.field<&R::newtype>().mayLack();
    c.fields<&R::decoSortNum, &R::desc2, &R::build_socialpoint>();
    c.row("season", readSeason);
    c.at(52);
    c.field<&R::bundle>().mayLack();
    c.fields<&R::hp_point, &R::sort_mystorage, &R::sellgold, &R::filterType>();
    c.pictures<&R::product1_icon, &R::product2_icon, &R::product3_icon, &R::product4_icon>();
}
Table<FieldUnitShopData_DB> _fieldUnitShop_DB({.asset = "unitshop",
                                               .key = &FieldUnitShopData_DB::unit_index,
                                               .repeated = Repeated::Malformed,
                                               .refine = findUnitsWithBuff,
                                               .onLoaded = findThisYears});
TablePart<FieldUnitShopData_DB> fieldUnitShopSeasonBuild(_fieldUnitShop_DB, [](const FieldUnitShopData_DB& unit) {
    return unit.unit_att_type == FieldUnitShopData_DB::seasonBuilding;
});

void s_AD_UnitData::columns(Columns<s_AD_UnitData>& c)
{
    using R = s_AD_UnitData;
    c.field<&R::index>();
    c.keys<&R::unit_index>(_fieldUnit_DB);
    c.fields<&R::pos, &R::rotate, &R::build_min_level, &R::build_max_level>();
}
Table<s_AD_UnitData> AD_UnitData({"fieldunitdata_building", &s_AD_UnitData::index});
Table<s_AD_UnitData> DA_EventUnitData({"event_object_building", &s_AD_UnitData::index});

} // namespace quillhaven
