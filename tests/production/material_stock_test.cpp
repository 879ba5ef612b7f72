/*
 * Tests the questions asked about the stock: what a storehouse tab or a picker lists, whether a
 * recipe or a building's next step can be paid, and what fields and shop offer. The fixture loads
 * a small table and fills the stock; each test then adds its own tables, buildings or gold. The
 * player's level of 5 decides much of it, as the goods lie on both sides of it.
 */
#include <gtest/gtest.h>

#include "production/storehouse/material_stock.h"

#include "engine/runtime.h"
#include "production/product_manager.h"
#include "production/storehouse/inventory.h"
#include "quests/quest_tables.h"
#include "town/units/field_unit_manager.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;

class MaterialTest : public testing::Test
{
protected:
    MaterialTest()
    {
        // Each row is there for a case: 2 lies above the player's level, 5 is the only recipe, 7
        // has no market, and 8 and 9999 are not held.
        materialAllData.loadText(R"([
            {"material_index": 1, "category": 1, "market": 1, "level": 1},
            {"material_index": 2, "category": 2, "market": 1, "level": 9},
            {"material_index": 3, "category": 3, "market": 1},
            {"material_index": 5, "category": 5, "market": 1, "craft": 1, "craft_material1": 1,
             "craft_material1_amount": 4, "craft_gold": 50},
            {"material_index": 6, "category": 6, "market": 1},
            {"material_index": 7, "category": 1},
            {"material_index": 8, "category": 1, "market": 1, "level": 2},
            {"material_index": 9999, "category": 1, "market": 1}])");
        // The order is mixed on purpose for the lists, which keep the order of the stock and do
        // not sort. 99 has no row in the table.
        for (const auto& [material, count] :
             MaterialStacks{{2, 20}, {6, 60}, {1, 10}, {3, 30}, {7, 70}, {5, 50}, {99, 1}})
            InsertMaterialInven(material, count, true);
        UserDataManager::Instance()->UserLevel() = 5;
    }

    static std::vector<int> indexes(const MaterialStacks& stacks)
    {
        std::vector<int> found;
        for (const s_MaterialInven& stack : stacks)
            found.push_back(stack.material_Inven_Index);
        return found;
    }

    Runtime runtime{{}};
    Ref<GameDataManager> game = GameDataManager::Instance();
};

using Indexes = std::vector<int>;

TEST_F(MaterialTest, EachTabOfTheStorehouseHasItsCategories)
{
    EXPECT_EQ(indexes(MaterialInvenListByCategory(WARE_CATEGORY_ALL, false)), (Indexes{2, 6, 1, 3, 7, 5, 99}));
    // With true, 6, 7 and 99 drop out: by category, for want of a market, and for want of a row.
    // The level is not asked, so 2 stays.
    EXPECT_EQ(indexes(MaterialInvenListByCategory(WARE_CATEGORY_ALL, true)), (Indexes{2, 1, 3, 5}));
    EXPECT_EQ(indexes(MaterialInvenListByCategory(WARE_CATEGORY_RES, false)), (Indexes{1, 7}));
    EXPECT_EQ(indexes(MaterialInvenListByCategory(WARE_CATEGORY_DG, false)), (Indexes{3, 5}));
    EXPECT_EQ(indexes(MaterialInvenListByCategory(WARE_CATEGORY_TOOL, true)), Indexes{5});
    EXPECT_EQ(indexes(MaterialInvenListByCategory(WARE_CATEGORY_MAGIC_STONE, false)), Indexes{});
    // Counts the same goods as the list with true: 20 + 10 + 30 + 50. The 60, 70 and 1 of the
    // others take no room.
    EXPECT_EQ(MaterialInvenFullCount(), 110);
}

TEST_F(MaterialTest, APickerShowsWhatTheLevelHasOpened)
{
    // The picker does ask for the level, so 2 is gone. It also takes in 6, which the storehouse
    // leaves out, and shows it under WARE_CATEGORY_DG.
    EXPECT_EQ(indexes(MaterialInvenListByCategoryAndLevel(WARE_CATEGORY_ALL)), (Indexes{6, 1, 3, 5}));
    EXPECT_EQ(indexes(MaterialInvenListByCategoryAndLevel(WARE_CATEGORY_DG)), (Indexes{6, 3, 5}));
    // Goods of the table that are not held appear with 0, like 8. Material 9999 is left out
    // although its category and market would fit.
    EXPECT_EQ(AllMaterialInvenListByCategoryAndLevel(WARE_CATEGORY_RES), (MaterialStacks{{1, 10}, {8, 0}}));
}

TEST_F(MaterialTest, ARecipeNeedsItsFirstMaterialAndGold)
{
    // The 10 held of material 1 cover the 4 needed, so only the gold is lacking. Exactly 50 is
    // enough, and with 3 of the material it fails again.
    EXPECT_FALSE(CraftingMaterialCheck());
    UserDataManager::Instance()->SetGold(50, false);
    EXPECT_TRUE(CraftingMaterialCheck());
    game->materialAllInvenData = {{1, 3}};
    EXPECT_FALSE(CraftingMaterialCheck());
}

TEST_F(MaterialTest, TheFieldsOfferAllCropsOfTheLevelAndTheNextOne)
{
    const auto crops = [](const char* levels) {
        fieldLevelAllData.loadText(levels);
        // Must run again after each loading, since it builds farmProductData from the table and
        // the player's level.
        ProductManager::Instance()->FarmProductDataLevelSet();
        Indexes found;
        for (const auto& [index, crop] : ProductManager::Instance()->farmProductData)
            found.push_back(index);
        return found;
    };
    // At level 5 the crops of levels 1 and 3 are open and level 6 is the next. A crop named twice
    // is listed once.
    EXPECT_EQ(crops("[[1, 100], [3, 101], [3, 100], [6, 102], [8, 103]]"), (Indexes{100, 101, 102}));
    // The next level is the first that brings something new: 6 has no crop and 7 only repeats 100,
    // so 103 of level 8 is offered. 104 is one level too far.
    EXPECT_EQ(crops("[[1, 100], [6, 0], [7, 100], [8, 103], [9, 104]]"), (Indexes{100, 103}));
}

TEST_F(MaterialTest, ABuildingCanLearnWhenTheMaterialsOfItsNextStepAreThere)
{
    // Two grades are written down, but the first needs nothing and is dropped. The steps that
    // remain ask for 30 and then 31 of material 3, of which 30 are held. The entry with material 0
    // holds nothing back.
    masteryDataAllData.loadText(R"([[12, 5, [[0, 9], [1, 5]], [[[[0, 5]]], [[[3, 30], [0, 1]], [[3, 31]]]], 1, 0]])");
    EXPECT_EQ(masteryDataAllData.find(12).masteryRewardDataList.size(), 1u);
    EXPECT_FALSE(MagicAcademyMaterialCheck());
    const auto bakery = std::make_shared<FieldUnit>();
    bakery->unit_index = 12;
    bakery->unit_type = FIELD_FACTORY_V3;
    FieldUnitManager::Instance()->_fieldUnitList = {bakery};
    EXPECT_TRUE(MagicAcademyMaterialCheck()) << "the first grade needs nothing: it does not count";
    bakery->masteryDetailStep = 2;
    EXPECT_FALSE(MagicAcademyMaterialCheck());
    // Steps count from 1, and the grade has two, so 0 and 3 are outside. Levels 1 and 3 lie beyond
    // the single grade kept. All must give false and not read past the lists.
    for (const auto& [level, step] : {std::pair(0, 3), std::pair(0, 0), std::pair(1, 1), std::pair(3, 1)})
    {
        bakery->masteryLevel = level;
        bakery->masteryDetailStep = step;
        EXPECT_FALSE(MagicAcademyMaterialCheck()) << "there is no such step";
    }
}

TEST_F(MaterialTest, TheShopOffersWhatTheTownCanMake)
{
    _fieldUnit_DB.loadText(R"({"fieldunit": [
        {"unit_index": 11, "product_info": [{"product_index": 1}]},
        {"unit_index": 12, "product_info": [{"product_index": 3}, {"product_index": 2}, {"product_index": 0}]}]})");
    _fieldUnitShop_DB.loadText(R"([{"unit_index": 11, "unit_att_type": 1}, {"unit_index": 12, "unit_att_type": 5}])");
    fieldLevelAllData.loadText("[[1, 8], [9, 2]]");
    ProductManager::Instance()->FarmProductDataLevelSet();

    const auto offered = [](int attType) {
        Indexes found;
        for (const s_NpcShopMaterial& line : NpcShopMaterialListByCategory(attType))
            found.push_back(line.mtrlInfo.material_index);
        return found;
    };
    const auto build = [](int index, FIELD_UNIT_TYPE type) {
        const auto unit = std::make_shared<FieldUnit>();
        unit->unit_index = index;
        unit->unit_type = type;
        FieldUnitManager::Instance()->_fieldUnitList.push_back(unit);
    };
    // Built twice, yet its goods must be offered once.
    build(12, FIELD_FACTORY_V3);
    build(12, FIELD_FACTORY_V3);
    build(11, FIELD_FACTORY_V10);
    // Of the three products of building 12 only 3 is left: 2 lies above the player's level and 0
    // is no material. The building is found under 0 although its own type is 5.
    EXPECT_EQ(offered(0), Indexes{3});
    EXPECT_EQ(offered(1), Indexes{1});
    build(11, FIELD_FACTORY_V0);
    // Material 2 comes in here as the field's next crop, although its own level of 9 kept it out
    // of the workshop's goods.
    EXPECT_EQ(offered(1), (Indexes{1, 8, 2})) << "a field brings its crops, also the next one";
}

} // namespace
