#include "town/units/unit_tables.h"

#include "data/table_reading.h"
#include <algorithm>

#include "core/game_time_manager.h"
#include "production/storehouse/material_tables.h"
#include "social/market/social_shop_manager.h"
#include "town/ground/map_tables.h"

namespace quillhaven
{

void s_ProductInfo::columns(Columns<s_ProductInfo>& c)
{
    using R = s_ProductInfo;
    c.field("product_index", &R::product_index).leadsTo(materialAllData, &R::product_index);
    c.field("product_gold", &R::product_gold);
    c.field("product_unlock", &R::product_unlock);
    c.field("product_xp", &R::product_xp);
    c.field("product_material", &R::product_material);
    c.field("product_time", &R::product_time);
    c.field("reward_kind", &R::reward_kind);
    c.field("reward_value", &R::reward_value);
    c.field("reward_amount", &R::reward_amount);
}

void FieldUnitData_DB::columns(Columns<FieldUnitData_DB>& c)
{
    using R = FieldUnitData_DB;
    c.field("unit_index", &R::unit_index);
    c.field("unit_type", &R::unit_type);
    c.field("moving", &R::moving);
    c.field("name", &R::name);
    c.field("model_name", &R::model_name);
    c.field("chg_ani_type", &R::chg_ani_type);
    c.field("upgrading", &R::upgrading);
    c.field("build_size_x", &R::build_size_x);
    c.field("build_size_z", &R::build_size_z);
    c.field("check_road", &R::check_road);
    c.field("door_dir", &R::door_dir);
    c.field("slot_num", &R::slot_num);
    c.field("slot_unlockLV", &R::slot_unlockLV);
    c.field("slot3_cash", &R::slot3_cash);
    c.field("slot4_cash", &R::slot4_cash);
    c.field("slot5_cash", &R::slot5_cash);
    c.field("slot6_cash", &R::slot6_cash);
    c.field("slot_gold_4", &R::slot_gold_4).field("slot_gold_4_kind", &R::slot_gold_4_kind);
    c.field("slot_gold_5", &R::slot_gold_5).field("slot_gold_5_kind", &R::slot_gold_5_kind);
    c.field("unitui", &R::unitui);
    c.field("pop_need", &R::pop_need);
    c.field("pop_incr", &R::pop_incr);
    c.field("maxPop_incr", &R::maxPop_incr);
    c.field("task_time", &R::task_time);
    c.field("group", &R::group);
    c.field("ground", &R::ground);
    c.field("buff_group", &R::buff_group);
    c.field("lab_activetime", &R::lab_activetime);
    c.field("job", &R::job);
    c.field("lab_resttime", &R::lab_resttime);
    c.field("wall_group", &R::wall_group);
    c.field("tutorial", &R::tutorial);
    c.field("product_info", &R::product_info);
    c.field("bundle", &R::bundle);
    c.field("hp_point", &R::hp_point);
}
Table<FieldUnitData_DB>
    _fieldUnit_DB({"fieldunitdata", &FieldUnitData_DB::unit_index, Repeated::Malformed, {"fieldunit"}});

void FieldUnitData_UI::columns(Columns<FieldUnitData_UI>& c)
{
    using R = FieldUnitData_UI;
    c.field("unit_index", &R::unit_index).leadsTo(_fieldUnit_DB, &R::unit_index);
    c.field("ui_height", &R::ui_height, commaList);
    c.field("fx_height", &R::fx_height, commaList);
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

void findUnitsWithBuff(std::vector<FieldUnitShopData_DB>& units)
{
    std::unordered_map<int, std::vector<int>> groups;
    for (const FieldUnitShopData_DB& unit : units)
        groups[unit.group].push_back(unit.unit_index);
    for (FieldUnitShopData_DB& unit : units)
        if (unit.buff_group > 0)
            unit.buff_group_list = groups[unit.buff_group];
}

void countOpenSeasonBuildings(std::vector<FieldUnitShopData_DB>& units)
{
    SocialShopManager::Instance()->seasonBuildOpenCount =
        int(std::ranges::count_if(units, &FieldUnitShopData_DB::IsSeasonOpen));
}

} // namespace

bool SeasonWindow::IsSeasonOpen() const
{
    const Instant now = GameTimeManager::Instance()->g_ServerTime;
    return seasonBuildStartTimeDate < now && now < seasonBuildEndTimeDate;
}

void SeasonWindow::columns(Columns<SeasonWindow>& c)
{
    c.at(50).field("seasonBuildStartTimeDate", &SeasonWindow::seasonBuildStartTimeDate);
    c.field("seasonBuildEndTimeDate", &SeasonWindow::seasonBuildEndTimeDate);
}

int FieldUnitShopData_DB::OfNext(const std::vector<int>& costs) const
{
    return costs.empty() ? 0 : costs[std::min(size_t(buildCount), costs.size() - 1)];
}

void FieldUnitShopData_DB::columns(Columns<FieldUnitShopData_DB>& c)
{
    using R = FieldUnitShopData_DB;
    c.field("unit_index", &R::unit_index).leadsTo(_fieldUnit_DB, &R::unit_index);
    c.field("name", &R::name);
    c.at(3);
    c.field("unit_att_type", &R::unit_att_type);
    c.at(5).field("model_name", &R::model_name);
    c.field("user_lv", &R::user_lv);
    c.field("max_capa", &R::max_capa);
    c.field("build_level_arr", &R::build_level_arr, commaList);
    c.field("build_gold_arr", &R::build_gold_arr, commaList);
    c.field("build_cash", &R::build_cash);
    c.at(12).field("pop_need", &R::pop_need);
    c.field("pop_incr", &R::pop_incr);
    c.field("maxPop_incr", &R::maxPop_incr);
    c.at(17).field("desc", &R::desc);
    c.field("shop", &R::shop);
    c.field("build_time", &R::build_time, commaList);
    c.field("task_time", &R::task_time);
    c.field("task_gold", &R::task_gold);
    c.field("upgrade_max", &R::upgrade_max);
    c.field("buff_kind", &R::buff_kind);
    c.field("buff_type", &R::buff_type);
    c.field("buff_value", &R::buff_value);
    c.field("silhouette", &R::silhouette);
    c.field("eventunit_index", &R::eventunit_index);
    c.field("product1", &R::product1).leadsTo(materialAllData, &R::product1);
    c.field("product1_name", &R::product1_name);
    c.field("product1_icon", &R::product1_icon);
    c.field("product2", &R::product2).leadsTo(materialAllData, &R::product2);
    c.field("product2_name", &R::product2_name);
    c.field("product2_icon", &R::product2_icon);
    c.field("product3", &R::product3).leadsTo(materialAllData, &R::product3);
    c.field("product3_name", &R::product3_name);
    c.field("product3_icon", &R::product3_icon);
    c.field("product4", &R::product4).leadsTo(materialAllData, &R::product4);
    c.field("product4_name", &R::product4_name);
    c.field("product4_icon", &R::product4_icon);
    c.field("baloon_text1", &R::baloon_text1);
    c.field("baloon_text2", &R::baloon_text2);
    c.field("rotate", &R::rotate);
    c.field("group", &R::group);
    c.field("buff_group", &R::buff_group);
    c.field("castle_lv", &R::castle_lv);
    c.field("newtype", &R::newtype);
    c.field("decoSortNum", &R::decoSortNum);
    c.field("desc2", &R::desc2);
    c.field("build_socialpoint", &R::build_socialpoint);
    c.row("season", readSeason);
    c.at(52);
    c.field("bundle", &R::bundle);
    c.field("hp_point", &R::hp_point);
    c.field("sort_mystorage", &R::sort_mystorage);
    c.field("sellgold", &R::sellgold);
    c.field("filterType", &R::filterType);
}
Table<FieldUnitShopData_DB> _fieldUnitShop_DB({.asset = "unitshop",
                                               .key = &FieldUnitShopData_DB::unit_index,
                                               .repeated = Repeated::Malformed,
                                               .refine = findUnitsWithBuff,
                                               .onLoaded = countOpenSeasonBuildings});
TablePart<FieldUnitShopData_DB> fieldUnitShopSeasonBuild(_fieldUnitShop_DB, [](const FieldUnitShopData_DB& unit) {
    return unit.unit_att_type == FieldUnitShopData_DB::seasonBuilding;
});

void s_AD_UnitData::columns(Columns<s_AD_UnitData>& c)
{
    using R = s_AD_UnitData;
    c.field("index", &R::index);
    c.field("unit_index", &R::unit_index).leadsTo(_fieldUnit_DB, &R::unit_index);
    c.field("pos", &R::pos);
    c.field("rotate", &R::rotate);
    c.field("build_min_level", &R::build_min_level);
    c.field("build_max_level", &R::build_max_level);
}
Table<s_AD_UnitData> AD_UnitData({"fieldunitdata_building", &s_AD_UnitData::index});
Table<s_AD_UnitData> DA_EventUnitData({"event_object_building", &s_AD_UnitData::index});

} // namespace quillhaven
