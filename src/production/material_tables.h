// Every good of the game: crops, what workshops make of them, tools, and what expeditions bring.
#pragma once

#include "data/table.h"
#include "user/records/materials.h"

namespace quillhaven
{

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

    // What is left of it when it is taken apart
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
