/*
 * Answers what the player holds and could do with it, by matching the stacks in GameDataManager
 * against the rows of materialAllData. The tab lists share IsInTab and differ in what they filter
 * besides: the market flag alone, or level and market. Counts come from a linear search by index,
 * which the shop list and the checks for crafting and mastery reuse. Nothing here changes the
 * stock; CraftingCheck passes its result on to a building's icon.
 */
#include "production/storehouse/material_stock.h"

#include <set>

#include "production/product_manager.h"
#include "quests/mastery/mastery.h"
#include "quests/quest_tables.h"
#include "town/units/field_unit_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr int farming = 1;
constexpr int hiddenMaterial = 9999;

// By reference, and it has to be: MaterialInvenDataByIndex compares an iterator from one call with
// the end from another, which works only within the same container.
const MaterialStacks& Stacks()
{
    return GameDataManager::Instance()->materialAllInvenData;
}

bool IsOpen(const s_Material& material)
{
    return material.level <= UserDataManager::Instance()->UserLevel();
}

// The caller sets where the expedition tab ends. With 6 it takes categories 3 to 6, with 5 it
// stops before the goods of animals. Either way crafted goods, category 5, show up both there and
// under tools. A tab without a case here, such as WARE_CATEGORY_MAGIC_STONE, stays empty.
bool IsInTab(const s_Material& material, int tab, int lastOfExpeditions)
{
    switch (tab)
    {
    case WARE_CATEGORY_ALL:
        return true;
    case WARE_CATEGORY_RES:
        return material.category == 1;
    case WARE_CATEGORY_COM:
        return material.category == 2;
    case WARE_CATEGORY_DG:
        return material.category >= 3 && material.category <= lastOfExpeditions;
    case WARE_CATEGORY_TOOL:
        return material.category == s_Material::crafted;
    default:
        return false;
    }
}

// Goods of animals pass here, although FillsStorehouse leaves them out: they take no room but can
// still be picked.
bool CanBePicked(const s_Material& material, int tab)
{
    return IsOpen(material) && material.market != 0 && IsInTab(material, tab, s_Material::ofAnimals);
}

MaterialStacks StacksOf(const std::function<bool(const s_Material&)>& belongs)
{
    MaterialStacks found;
    for (const s_MaterialInven& stack : Stacks())
        if (belongs(materialAllData.find(stack.material_Inven_Index)))
            found.push_back(stack);
    return found;
}

void AddShopMaterial(std::vector<s_NpcShopMaterial>& list, const s_Material& material)
{
    list.push_back({material, MaterialInvenCountByIndex(material.material_index)});
}

bool Has(const std::vector<s_NpcShopMaterial>& list, int material)
{
    return std::ranges::any_of(list, [&](const auto& line) { return line.mtrlInfo.material_index == material; });
}

} // namespace

// Gives a copy, so changing it leaves the stock as it was. For a material without a stack it is a
// default one, and callers need no check for a missing entry.
s_MaterialInven MaterialInvenDataByIndex(int index)
{
    const auto found = std::ranges::find(Stacks(), index, &s_MaterialInven::material_Inven_Index);
    return found == Stacks().end() ? s_MaterialInven() : *found;
}

int MaterialInvenCountByIndex(int index)
{
    return MaterialInvenDataByIndex(index).material_Inven_Count;
}

bool FillsStorehouse(const s_Material& material)
{
    return material.category != s_Material::ofAnimals && material.market != 0;
}

int MaterialInvenFullCount()
{
    return ProductManager::Instance()->storehouseFill;
}

MaterialStacks MaterialInvenListByCategory(int wareCategory, bool market)
{
    // The tab ends at category 5 here, so without the market flag goods of animals are listed
    // under WARE_CATEGORY_ALL and no other tab.
    return StacksOf([=](const s_Material& material) {
        return (!market || FillsStorehouse(material)) && IsInTab(material, wareCategory, s_Material::crafted);
    });
}

MaterialStacks MaterialInvenListByCategoryAndLevel(int wareCategory)
{
    return StacksOf([=](const s_Material& material) { return CanBePicked(material, wareCategory); });
}

MaterialStacks AllMaterialInvenListByCategoryAndLevel(int wareCategory)
{
    MaterialStacks all;
    // Walks the table and not the stacks, which is how materials without a stack get into the
    // list.
    for (const s_Material& material : materialAllData)
        if (material.material_index != hiddenMaterial && CanBePicked(material, wareCategory))
            all.push_back({material.material_index, MaterialInvenCountByIndex(material.material_index)});
    return all;
}

std::vector<s_NpcShopMaterial> NpcShopMaterialListByCategory(int attType)
{
    std::vector<s_NpcShopMaterial> list;
    bool hasField = false;
    for (const auto& unit : FieldUnitManager::Instance()->_fieldUnitList)
    {
        const bool isOfFarming = _fieldUnitShop_DB.find(unit->unit_index).unit_att_type == farming;
        // Only an attType of 1 asks for farming; each other value gives the factories that are not
        // of farming.
        if (!IsFactory(unit->unit_type) || isOfFarming != (attType == farming))
            continue;
        // A field only sets the flag, so that its crops are added once after the loop, however
        // many fields the town has.
        hasField |= isOfFarming && unit->unit_type == FIELD_FACTORY_V0;
        // Buildings of the same kind repeat their products, and Has keeps each to one line. Slots
        // with product index 0 are passed over.
        for (const s_ProductInfo& product : _fieldUnit_DB.find(unit->unit_index).product_info)
            if (const s_Material& material = materialAllData.find(product.product_index);
                product.product_index > 0 && IsOpen(material) && !Has(list, product.product_index))
                AddShopMaterial(list, material);
    }
    // Crops come from farmProductData, whole and without the level filter used above.
    if (hasField)
        for (const auto& [index, crop] : ProductManager::Instance()->farmProductData)
            AddShopMaterial(list, crop.productMtrl);
    return list;
}

bool CraftingMaterialCheck()
{
    const int64_t gold = UserDataManager::Instance()->GetGold();
    return std::ranges::any_of(craftingMaterialAllData.rows(), [gold](const s_Material* recipe) {
        // The test for owned above 0 matters where the row names no amount: 0 owned of 0 needed
        // would otherwise count as enough.
        const int owned = MaterialInvenCountByIndex(recipe->craft_material1);
        return owned > 0 && owned >= recipe->craft_material1_amount && gold >= recipe->craft_gold;
    });
}

// Passes on false as well as true, so it has to be called again after stock or gold changes for
// the icon to follow.
void CraftingCheck()
{
    FieldUnitManager::Instance()->ShowCraftUnitIcon(CraftingMaterialCheck());
}

bool MagicAcademyMaterialCheck()
{
    constexpr int highestLevel = 2;
    std::set<int> seen; // buildings of a kind learn together
    for (const auto& unit : FieldUnitManager::Instance()->_fieldUnitList)
    {
        const bool canLearn = (unit->unit_type == FIELD_FACTORY_V2 || unit->unit_type == FIELD_FACTORY_V3) &&
                              unit->masteryLevel <= highestLevel && masteryDataAllData.has(unit->unit_index);
        // The order of the two tests counts. A building that can't learn must not enter the set,
        // or it would hide a later one of its kind that can.
        if (!canLearn || !seen.insert(unit->unit_index).second)
            continue;
        // Null means there is nothing to check, and the search goes on. A list without entries
        // would pass, since all_of is true for an empty range.
        const auto* needs = NeedsOfMastery(*unit);
        if (needs && std::ranges::all_of(*needs, [](const s_MasteryNeedMtrl& need) {
                return MaterialInvenCountByIndex(need.need_mtrl_slotnum) >= need.need_mtrl_amount;
            }))
            return true;
    }
    return false;
}

} // namespace quillhaven
