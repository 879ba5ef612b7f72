/*
 * Ties the columns of the tables "gamedata" and "happydata" to C++ members and hands what was read
 * to GameDataManager. A columns function names a record's fields and, where a cell needs
 * converting or a row a check, passes a function such as readPercents or checkTabs along.
 * Load_GameData loads the constants, and takeConstants then copies them into the manager. The
 * happiness bands go through takeHappiness, which leaves bands that are already there alone.
 */
#include "data/constants.h"
#include "data/table_reading.h"

#include "data/game_data_manager.h"
#include "engine/preferences.h"

namespace quillhaven
{

void s_FieldNpcRewardData::columns(Columns<s_FieldNpcRewardData>& c)
{
    c.fields<&s_FieldNpcRewardData::start_lv, &s_FieldNpcRewardData::end_lv, &s_FieldNpcRewardData::reward>();
}

void s_ConvArea::columns(Columns<s_ConvArea>& c)
{
    c.fields<&s_ConvArea::startConvAreaIndex, &s_ConvArea::endConvAreaIndex>();
}

void s_ContShopPriceData::columns(Columns<s_ContShopPriceData>& c)
{
    c.fields<&s_ContShopPriceData::mtrlAmount, &s_ContShopPriceData::mtrlPrice>();
}

void s_ContShopData::columns(Columns<s_ContShopData>& c)
{
    c.fields<&s_ContShopData::mtrlIndex, &s_ContShopData::mtrlPriceList, &s_ContShopData::langIndex>();
}

namespace
{

void readContShop(const Json& cell, std::map<int, s_ContShopData>& shop)
{
    // The cell is read as a plain list first, since the key of the map, mtrlIndex, lies inside the
    // row. Clearing shop drops what an earlier reading left there.
    std::vector<s_ContShopData> rows;
    readCell(cell, rows);
    shop.clear();
    for (s_ContShopData& row : rows)
        shop.try_emplace(row.mtrlIndex, std::move(row)); // the first row of a material counts
}

void readPercents(const Json& cell, std::vector<float>& shares)
{
    // Turns percents into fractions: 25 and 50 end as 0.25 and 0.5, so users of rewardStepPercent
    // must not divide by 100 again.
    readCell(cell, shares);
    for (float& share : shares)
        share *= 0.01f;
}

// Every tab that has slots needs to say how many of them are open at the start.
void checkTabs(const Json& all, GameConstants&)
{
    // Counts the entries in the raw JSON, because both members are arrays of fixed size three
    // whatever the table holds. Three maxima with two open counts throw; more open counts than
    // maxima pass.
    if (all.at("tab_slot_open").size() < all.at("tab_slot_max").size())
        throw TableFault("is shorter than tab_slot_max");
}

} // namespace

void GameConstants::columns(Columns<GameConstants>& c)
{
    using R = GameConstants;
    c.needsNames();
    // A column is named by a string where its spelling differs from the member's. The others go by
    // the member alone, so renaming such a member means checking the table's column too.
    c.field("tab_slot_max", &R::tab_slot_max_value);
    c.field("tab_slot_open", &R::tab_slot_open_value);
    c.row("tab_slot_open", checkTabs);
    c.fields<&R::hero_hire_level, &R::hero_hire_grade, &R::hero_hire_waittime, &R::hero_reinforce_point,
             &R::hero_reinforce_value, &R::mystery_dungeon_map>();
    c.field("Cash_min_product", &R::cash_min_product);
    c.field("Cash_instant_dungeon", &R::cash_instant_dungeon);
    c.field("Cash_instant_build", &R::cash_instant_build);
    c.field("Cash_instant_dragon", &R::cash_instant_dragon);
    c.field("Cash_instant_npcshop", &R::cash_instant_npcshop);
    c.field("Cash_instant_whale", &R::cash_instant_whale);
    c.field("Cash_instant_guild_trade", &R::cash_instant_guild_trade);
    c.field("Cash_instant_sell_hero", &R::cash_instant_sell_hero);
    c.field("eqipslot_max_cap", &R::heroslot_max_cap);
    c.fields<&R::heroslot_init_qty, &R::eqipslot_init_qty, &R::cash_init_cost, &R::cash_cost, &R::slot_expansion_qty,
             &R::tutorial_interation_step, &R::sellmaterial_init_slot, &R::sellmaterial_max_slot,
             &R::sellmaterial_slot_cash, &R::buymaterial_slot, &R::buylist_refresh_time, &R::buyuser_refresh_time,
             &R::goblin_init_slot>();
    c.field<&R::goblin_slot_level>(commaList);
    c.field<&R::goblin_cancel_cash>();
    c.field<&R::goblin_order_index>(commaList);
    c.field("laboratory_first_interact_time", &R::lab_first_interact_time);
    c.field("laboratory_first_interact_percent", &R::lab_first_interact_percent);
    c.field("laboratory_second_interact_time", &R::lab_second_interact_time);
    c.field("laboratory_second_interact_percent", &R::lab_second_interact_percent);
    c.field("laboratory_interact_time", &R::lab_interact_time);
    c.field("laboratory_interact_gold", &R::lab_interact_gold);
    c.field<&R::fog_eventobject_info>(commaList);
    c.fields<&R::whaleshop_level_difficulty, &R::dragonshop_level_difficulty>();
    c.field("attribute", &R::attributeList);
    c.field("gatcha_level", &R::gatchaLevelList);
    c.field("social_tuto_index", &R::social_tuto_step_index, commaList);
    c.field("field_npc_type_quantity", &R::field_npc_type_count);
    c.field("field_npc_interation_reward_gold", &R::field_npc_reward_list);
    c.field("conv_area", &R::convAreaList);
    c.field("tutorial_active_step", &R::tutorialActiveStep);
    c.field("RewardStepPercent", &R::rewardStepPercent, readPercents);
    c.field("syntehsis_standard_gold", &R::syntehsis_gold);
    c.field<&R::user_max_level>();
    c.field("max_touchitem_amount", &R::max_touchItem_amount);
    c.fields<&R::touchItem_time_term, &R::max_amount_time_term, &R::socialpoint_buy_cash>();
    // A C++ name can't begin with a digit, so this member has to be called otherwise than its
    // column.
    c.field("3day_cash_reward", &R::threeDayEventReward);
    c.field("cont_shop", &R::contShopDataDic, readContShop);
    c.field("level_step_reward_review_conv", &R::lvRewardReviewConv);
    c.field<&R::newBuildSkin>();
    c.field("level_pass_lv", &R::LevelPassMinLevel);
    c.mayEnd().field<&R::dungeon_job_index>(commaList);
}

namespace
{

void takeConstants(std::vector<GameConstants>& rows)
{
    // The cast confines the copy to the GameConstants part, so the manager's inventory, buildings
    // and happiness bands survive. Another load sets changed constants back to the table's values,
    // such as slots gained through Add_sellmaterial_init_slot. There must be at least one row for
    // front().
    static_cast<GameConstants&>(*GameDataManager::Instance()) = rows.front();
    if (rows.front().newBuildSkin == 0)
        preferences().set("NewBuildSkin", 0); // what was announced is nothing new any more
}

Table<GameConstants> gameData({.asset = "gamedata", .place = {.isOneRow = true}, .onLoaded = takeConstants});

// Until the server tells other bands.
void takeHappiness(std::vector<s_HappPointData>& bands)
{
    auto& known = GameDataManager::Instance()->happyPointDataList;
    // The reference makes this fill the manager's own list. A later load of the table finds it
    // filled and changes nothing.
    if (known.empty())
        known = bands;
}

Table<s_HappPointData> happyData({.asset = "happydata", .onLoaded = takeHappiness});

} // namespace

// Covers "gamedata" alone: "happydata" isn't loaded here, and until its bands arrive
// MakeHappyPercent gives 0.
void GameDataManager::Load_GameData()
{
    gameData.load();
}

} // namespace quillhaven
