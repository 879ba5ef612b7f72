// Every good of the game: crops, what workshops make of them, tools, and what expeditions bring.
#pragma once

#include "data/table.h"
#include "user/records/materials.h"

namespace quillhaven
{

// A building that makes a material has a copy of its row in the table, and fills this in.
struct ProductionSlot
{
    int slot_index = 0; // from 0
    int pro_state = 0;
    Instant MtrlCompletTime;
    Duration MtrlTimeSpan() const; // left until then: nothing once it is done
    static constexpr int unsent = -1;
    int started_by = 0; // the request that tells the server of it, or `unsent`; 0 once that is answered

    int product_id = 0; // what it gives
    int product_unlock = 0;
    int product_material = 0, product_count = 0;
    int product_gold = 0, product_xp = 0, product_time = 0;
    int product_reduce_gold = 0, product_reduce_time = 0; // taken off
    int product_bonus_exp = 0, product_bonus_mtrl_amount = 0;
    int product_tot_gold = 0, product_tot_time = 0;
    int product_box = 0, product_boxuse = 0;
    bool product_rock = false; // locked

    // What makes it more
    bool is_bouns = false;     // twice as much, since it began
    bool is_bouns_clt = false; // the same, when it is collected
    bool is_mastery_mtrladd = false, is_event_hero_bouns = false;

    // How a crop has grown
    enum GrowState
    {
        Sown,
        HalfGrown,
        Ripe,
    };
    GrowState MID_GrowState() const;
    Instant MID_GrowTime() const; // when it is half grown
};

struct s_Material : ProductionSlot
{
    static constexpr int crafted = 5, ofAnimals = 6; // categories

    int material_index = 0;
    std::string name, desc, icon;
    int atsKey = 0; // of the atlas that has the icon
    int category = 0, grade = 0;
    int level = 0; // from which the player meets it

    // What it is worth
    int gold = 0, cash = 0;
    int min_cost = 0, max_cost = 0; // in the market, and in the town's shop
    int market = 0;                 // 0: is never kept in the storehouse
    int marketSellCount = 0;        // at most so many in one sale

    // Where it comes from
    int unit_index = 0;
    std::string building, dungeon; // numbers, too
    int farmProductTime = 0;       // seconds
    int farmProdutAmount = 0, farmHarvestAmount = 0;
    int material_xp = 0;

    // How it is crafted
    int craft = 0; // 0: it is not
    int craft_num = 0, craft_gold = 0;
    int castle = 0; // the level that the castle needs; no column has it
    int craft_material1 = 0, craft_material1_amount = 0;
    int craft_material2 = 0, craft_material2_amount = 0;
    int craft_material3 = 0, craft_material3_amount = 0;
    int craft_material4 = 0, craft_material4_amount = 0;

    // What it comes of when that is taken apart, and how many
    int canDecomposition = 0;
    int decompositionMat = 0, decompositionDesAmt = 0;

    static void columns(Columns<s_Material>&);
};
extern Table<s_Material> materialAllData;
extern TablePart<s_Material> craftingMaterialAllData;

const s_Material& MaterialDataByFarmUnitIndex(int farmUnitIndex); // the first that this building makes
std::vector<const s_Material*> CraftDataByCastleLevel(int castleLevel);

// From which level on the player can sow a crop.
struct s_FieldLevel
{
    int userLevel = 0;
    int productIndex = 0; // 0: none

    static void columns(Columns<s_FieldLevel>&);
};
extern Table<s_FieldLevel> fieldLevelAllData;

} // namespace quillhaven
