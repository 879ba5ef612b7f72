// The game's numbers that belong to no other table, from the table "gamedata", and those that never change.
// GameDataManager carries them all.
#pragma once

#include <array>
#include <map>
#include <vector>

namespace quillhaven
{

template <class Record>
class Columns;

using InstantPrices = std::array<std::array<int, 2>, 3>; // [minutes of a step, cash], for the 1st, 2nd and later hours

struct s_FieldNpcRewardData
{
    int start_lv = 0, end_lv = 0;
    int reward = 0; // gold

    static void columns(Columns<s_FieldNpcRewardData>&);
};

// Conversations that belong together.
struct s_ConvArea
{
    int startConvAreaIndex = 0, endConvAreaIndex = 0;

    static void columns(Columns<s_ConvArea>&);
};

struct s_ContShopPriceData
{
    int mtrlAmount = 0, mtrlPrice = 0;

    static void columns(Columns<s_ContShopPriceData>&);
};

struct s_ContShopData
{
    int mtrlIndex = 0;
    std::vector<s_ContShopPriceData> mtrlPriceList;
    int langIndex = 0;

    static void columns(Columns<s_ContShopData>&);
};

struct GameConstants
{
    // The warehouse: slots of each tab
    std::array<int, 3> tab_slot_max_value{}, tab_slot_open_value{};

    // Heroes: hiring, training, slots and their prices in cash
    std::array<int, 4> hero_hire_level{};
    std::array<int, 5> hero_hire_grade{}, hero_hire_waittime{};
    std::array<int, 10> hero_reinforce_point{}, hero_reinforce_value{};
    int heroslot_max_cap = 0, heroslot_init_qty = 0, eqipslot_init_qty = 0;
    int cash_init_cost = 0, cash_cost = 0, slot_expansion_qty = 0;
    std::vector<int> attributeList, gatchaLevelList;
    int syntehsis_gold = 0;

    // Finishing at once for cash
    std::array<int, 2> cash_min_product{}; // free minutes, least cash
    InstantPrices cash_instant_dungeon{}, cash_instant_build{}, cash_instant_dragon{}, cash_instant_npcshop{};
    InstantPrices cash_instant_whale{}, cash_instant_guild_trade{}, cash_instant_sell_hero{};

    // Trade: the player's shop, the market, orders
    int sellmaterial_init_slot = 0, sellmaterial_max_slot = 0, sellmaterial_slot_cash = 0;
    int buymaterial_slot = 0, buylist_refresh_time = 0, buyuser_refresh_time = 0;
    int goblin_init_slot = 0, goblin_cancel_cash = 0;
    std::vector<int> goblin_slot_level, goblin_order_index;
    std::vector<double> whaleshop_level_difficulty, dragonshop_level_difficulty;
    std::map<int, s_ContShopData> contShopDataDic; // by material
    int socialpoint_buy_cash = 0;                  // points for one cash

    // The laboratory
    int lab_first_interact_time = 0, lab_first_interact_percent = 0;
    int lab_second_interact_time = 0, lab_second_interact_percent = 0;
    int lab_interact_time = 0, lab_interact_gold = 0;

    // The town
    std::vector<int> fog_eventobject_info; // kinds that can be touched in the fog
    std::array<std::array<int, 2>, 3> field_npc_type_count{};
    std::vector<s_FieldNpcRewardData> field_npc_reward_list;
    int max_touchItem_amount = 0, touchItem_time_term = 0;
    std::array<std::array<int, 2>, 3> max_amount_time_term{}; // [seconds away, things to touch at the return]
    int newBuildSkin = 0;

    // Tutorial and conversations
    std::array<int, 2> tutorial_anti_drag{};
    int tutorial_interation_step = 0;
    std::vector<int> social_tuto_step_index;
    std::array<int, 12> tutorialActiveStep{};
    std::vector<s_ConvArea> convAreaList;
    int lvRewardReviewConv = 0;

    // Expeditions
    std::array<int, 3> mystery_dungeon_map{};
    std::vector<int> dungeon_job_index; // of the heroes that the stages ask for
    std::vector<float> rewardStepPercent;

    int user_max_level = 0;
    int LevelPassMinLevel = 0;
    std::array<int, 3> threeDayEventReward{}; // cash

    static void columns(Columns<GameConstants>&);
};

// From which level on a feature can be seen or used.
struct UnlockLevels
{
    static constexpr int dgShotcoutBtnLevel = 4, mailboxBtnLevel = 3, friendBtnLevel = 7, customizeBtnLevel = 7,
                         facebookBtnLevel = 2, profileNewMarkLevel = 7, dailyBonusLevel = 5, newbieDailyBonusLevel = 3,
                         fbInterworkingLevel = 12, animalDungeonLevel = 24, guestLinkLevel = 3, swapNickNameLevel = 4,
                         happyPointShowLevel = 11, screenShotShowLevel = 7, threeDayActiveLevel = 4;
};

} // namespace quillhaven
