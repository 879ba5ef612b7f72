// What can stand in the town, kind by kind: what it is, how high its balloons float, and what the building shop says
// of it.
#pragma once

#include "data/field_unit_type.h"
#include "data/reward_item.h"
#include "data/table.h"

namespace quillhaven
{

// One thing that a building makes.
struct s_ProductInfo
{
    int product_index = 0; // the material
    int product_gold = 0;
    int product_unlock = 0; // from this level on
    int product_xp = 0;
    int product_material = 0; // how many at once
    int product_time = 0;     // seconds
    e_RewardType reward_kind = e_RewardType::None;
    int reward_value = 0, reward_amount = 0;

    static void columns(Columns<s_ProductInfo>&);
};

struct FieldUnitData_DB
{
    int unit_index = 0;
    FIELD_UNIT_TYPE unit_type = FIELD_NONE;
    std::string name, model_name;
    int chg_ani_type = 0; // 1 and more: its model shows other parts for each state; 2 turns, too
    int bundle = 0;       // that holds the model
    int moving = 0;       // 1: the player may move it
    int upgrading = 0;    // 1: it has levels, see upgradeAllData
    int unitui = 0;       // 1: its balloons have heights of their own, see _fieldUnit_UI
    int tutorial = 0;     // the step whose finger may point at it

    // The ground below
    int build_size_x = 0, build_size_z = 0; // in cells
    int check_road = 0, door_dir = 0;
    int ground = 0;     // 1: stays low while it is dragged over hills; 2: stands a little sunk
    int wall_group = 0; // joins with what has the same

    // What it does for the town
    int pop_need = 0, pop_incr = 0, maxPop_incr = 0;
    int hp_point = 0;   // happiness
    int task_time = 0;  // seconds that a factory without workers takes for its task
    int group = 0;      // what buffs of production go by
    int buff_group = 0; // of a lab: the group before that of its first level
    int lab_activetime = 0, lab_resttime = 0;
    int job = 0; // of the heroes who can work there

    // What it makes, and in how many slots
    std::vector<s_ProductInfo> product_info;
    int slot_num = 0, slot_unlockLV = 0;
    int slot3_cash = 0, slot4_cash = 0, slot5_cash = 0, slot6_cash = 0; // 0: open from the start
    int slot_gold_4 = 0, slot_gold_5 = 0;                               // the same in barns,
    int slot_gold_4_kind = 0, slot_gold_5_kind = 0;                     // in gold, or 2: in cash

    static void columns(Columns<FieldUnitData_DB>&);
};
extern Table<FieldUnitData_DB> _fieldUnit_DB;

struct FieldUnitData_UI
{
    int unit_index = 0;
    std::vector<float> ui_height, fx_height; // by level

    static void columns(Columns<FieldUnitData_UI>&);
};
extern Table<FieldUnitData_UI> _fieldUnit_UI;

// When the buildings of a season are on sale.
struct SeasonWindow
{
    Instant seasonBuildStartTimeDate, seasonBuildEndTimeDate;

    bool IsSeasonOpen() const;

    static void columns(Columns<SeasonWindow>&);
};

// An offer of the building shop. The n-th building of a kind has the n-th price and time, or the last ones.
struct FieldUnitShopData_DB : SeasonWindow
{
    static constexpr int seasonBuilding = 17;

    int unit_index = 0;
    int unit_att_type = 0; // the shop's tab, and what missions count it as
    std::string name, desc, desc2, model_name;
    int bundle = 0, rotate = 0;

    // Who may build it, and how many
    int shop = 0; // 1 and more: on sale
    int user_lv = 0, castle_lv = 0;
    int max_capa = 0;                 // 0: any number
    std::vector<int> build_level_arr; // levels at which one more may stand

    // What it costs
    std::vector<int> build_gold_arr, build_time;
    int build_cash = 0, build_socialpoint = 0;
    int pop_need = 0;
    int sellgold = 0; // what the player gets back

    // What it brings
    int pop_incr = 0, maxPop_incr = 0, hp_point = 0;
    int task_time = 0, task_gold = 0;
    int upgrade_max = 0;
    int buff_kind = 0, buff_type = 0, buff_value = 0;
    int group = 0, buff_group = 0;    // its buff is for the units of that group
    std::vector<int> buff_group_list; // which are these
    int product1 = 0, product2 = 0, product3 = 0, product4 = 0;
    std::string product1_name, product2_name, product3_name, product4_name;
    std::string product1_icon, product2_icon, product3_icon, product4_icon;

    // A hidden offer shows its outline, and leads to an event object in the town, which says one of two texts.
    int silhouette = 0; // 0: hidden
    int eventunit_index = 0;
    std::string baloon_text1, baloon_text2; // in the open, in the fog

    // Its place in the lists
    int newtype = 0; // 1: marked as new until the player has all of them
    int decoSortNum = 0, sort_mystorage = 0, filterType = 0;

    // How the player stands to it
    int new_state = 0, rotateState = 0;
    int buildCount = 0, buildMaxCount = 0;

    int OfNext(const std::vector<int>& costs) const; // gold or time; after the last one all cost the same

    static void columns(Columns<FieldUnitShopData_DB>&);
};
extern Table<FieldUnitShopData_DB> _fieldUnitShop_DB;
extern TablePart<FieldUnitShopData_DB> fieldUnitShopSeasonBuild;

// What the town puts up by itself, in its place and for players of these levels.
struct s_AD_UnitData
{
    int index = 0, unit_index = 0;
    vec3 pos{0}; // in cells
    int rotate = 0;
    int build_min_level = 0, build_max_level = 0;

    static void columns(Columns<s_AD_UnitData>&);
};
extern Table<s_AD_UnitData> AD_UnitData;      // houses of offers
extern Table<s_AD_UnitData> DA_EventUnitData; // buildings of events

} // namespace quillhaven
