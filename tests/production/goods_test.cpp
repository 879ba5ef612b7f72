// The goods of the game's own tables.
#include <gtest/gtest.h>

#include "data/table.h"
#include "engine/runtime.h"
#include "production/queues/craft_recipe.h"
#include "production/storehouse/material_tables.h"
#include "quests/levels/level_tables.h"
#include "town/units/unit_tables.h"

namespace
{

using namespace quillhaven;

// Asks the whole table, whatever the player's level, so a crop of a late level counts too.
bool growsOnFields(int material)
{
    return std::ranges::any_of(fieldLevelAllData.rows(),
                               [=](const s_FieldLevel& level) { return level.productIndex == material; });
}

// Being on a building's product list is not enough: the building must also have a shop number
// above 0, or the player could not get the good this way.
bool isMadeByBuildings(int material)
{
    return std::ranges::any_of(_fieldUnit_DB.rows(), [=](const FieldUnitData_DB& building) {
        return _fieldUnitShop_DB.find(building.unit_index).shop > 0 &&
               std::ranges::count(building.product_info, material, &s_ProductInfo::product_index) > 0;
    });
}

// The kind is compared as well as the value, since the same number can stand in a reward of
// another kind.
bool isRewardOfLevels(int material)
{
    return std::ranges::any_of(_LevelUp_Data_DB.rows(), [=](const LevelUp_Data& level) {
        return std::ranges::any_of(level.reward_list, [=](const s_Reward_Info& reward) {
            return reward.Reward_kind == e_RewardType::Mater && reward.Reward_value == material;
        });
    });
}

TEST(Goods, ThatFillTheStorehouseCanBeHadAndAreWorthSomething)
{
    Runtime game({});
    // All tables are needed, because the origin of a good is looked up among fields, buildings,
    // shops and level rewards.
    for (AnyTable* table : allTables())
        table->load();
    for (const s_Material& good : materialAllData)
    {
        SCOPED_TRACE(good.name);
        const int material = good.material_index;
        // The lowest grade of a tool is made of no other material and has craft_material1 0. It
        // still counts, through its decompositionMat.
        const bool isOfWorkbench = good.craft_gold > 0 && (good.craft_material1 != 0 || good.decompositionMat != 0);
        // Goods of animals are excused from this check alone; the checks of their cost still hold.
        if (good.market != 0 && good.category != s_Material::ofAnimals)
            EXPECT_TRUE(growsOnFields(material) || isMadeByBuildings(material) || isOfWorkbench ||
                        !good.dungeon.empty() || isRewardOfLevels(material));
        if (good.market != 0)
            EXPECT_GT(good.min_cost, 0);
        // Holds for every good, also those without a market. Two zeros pass.
        EXPECT_LE(good.min_cost, good.max_cost);
    }
}

// Mills, bakeries and the toymaker ask for a good's level themselves.
TEST(Goods, CanBeSoldAsSoonAsTheyCanBeMade)
{
    Runtime game({});
    for (AnyTable* table : allTables())
        table->load();
    for (const FieldUnitData_DB& workshop : _fieldUnit_DB)
        for (const s_ProductInfo& made : workshop.product_info)
        {
            if (workshop.unit_type == FIELD_FACTORY_V3 || workshop.unit_type == FIELD_ADV_CRAFT)
                continue;
            const s_Material& good = materialAllData.find(made.product_index);
            // Starts from the level at which the building can be had and rises to that of the
            // highest ingredient. With a building of level 4 and ingredients of levels 2 and 6,
            // the good may ask for 6 at most.
            int level = _fieldUnitShop_DB.find(workshop.unit_index).user_lv;
            for (const s_NeedItemData& need : IngredientsOf(good))
                level = std::max(level, materialAllData.find(need.index).level);
            // A good may open earlier than it can be made, but not later.
            EXPECT_LE(good.level, level) << good.name;
        }
}

// Three kinds of tools, each in three grades: one of a grade is made of those before it, and turns into two of them.
TEST(Goods, OfTheWorkbenchLeadToOneAnother)
{
    Runtime game({});
    // Loading the materials also fills craftingMaterialAllData, which is read next.
    materialAllData.load();
    const auto& tools = craftingMaterialAllData.rows();
    // Stops the test here if rows are missing, as the loop below reads nine of them by index.
    ASSERT_GE(tools.size(), 9u);
    for (size_t i = 0; i < 9; ++i)
    {
        SCOPED_TRACE(tools[i]->name);
        // Rows 0 to 2 are the first kind, 3 to 5 the second. Row 4 has grade 1, so it names row 3
        // as its material and row 5 as its decompositionMat. At either end of a kind the link must
        // be 0, so that row 3 does not lead back to row 2, a different tool.
        const size_t grade = i % 3;
        EXPECT_GT(tools[i]->craft_gold, 0);
        EXPECT_EQ(tools[i]->craft_material1, grade > 0 ? tools[i - 1]->material_index : 0);
        EXPECT_EQ(tools[i]->decompositionMat, grade < 2 ? tools[i + 1]->material_index : 0);
        EXPECT_EQ(tools[i]->decompositionDesAmt, grade < 2 ? 2 : 0);
    }
}

} // namespace
