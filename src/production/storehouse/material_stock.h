// What the player holds of the materials, as the screens list it, and what can be made of it.
#pragma once

#include "data/game_data_manager.h"
#include "production/storehouse/material_tables.h"

namespace quillhaven
{

enum WARE_CATEGORY
{
    WARE_CATEGORY_ALL,
    WARE_CATEGORY_RES,
    WARE_CATEGORY_COM,
    WARE_CATEGORY_DG,
    WARE_CATEGORY_TOOL,
    WARE_CATEGORY_MAGIC_STONE,
};

using MaterialStacks = std::vector<s_MaterialInven>;

s_MaterialInven MaterialInvenDataByIndex(int index);
int MaterialInvenCountByIndex(int index);
bool FillsStorehouse(const s_Material&);
int MaterialInvenFullCount(); // how many pieces do

// The stacks of a tab. With `market`, only what fills the storehouse.
MaterialStacks MaterialInvenListByCategory(int wareCategory, bool market);
// Only what the player's level has opened.
MaterialStacks MaterialInvenListByCategoryAndLevel(int wareCategory);
// The same, also with what the player has none of.
MaterialStacks AllMaterialInvenListByCategoryAndLevel(int wareCategory);

struct s_NpcShopMaterial
{
    s_Material mtrlInfo;
    int material_Inven_Count = 0;
};

// What the town's buildings can make: those of farming (1) or all others.
std::vector<s_NpcShopMaterial> NpcShopMaterialListByCategory(int attType);

bool CraftingMaterialCheck(); // something can be crafted
void CraftingCheck();         // and the building shows it

bool MagicAcademyMaterialCheck(); // the workers of some building could learn something

} // namespace quillhaven
