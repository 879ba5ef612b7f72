#include "production/storehouse/material_tables.h"
#include "data/table_reading.h"

#include "social/market/social_shop_manager.h"
#include "town/units/unit_tables.h"

namespace quillhaven
{

void s_Material::columns(Columns<s_Material>& c)
{
    using R = s_Material;
    c.field("material_index", &R::material_index);
    c.field("name", &R::name);
    c.field("category", &R::category);
    c.field("grade", &R::grade);
    c.field("gold", &R::gold);
    c.field("min_cost", &R::min_cost);
    c.field("max_cost", &R::max_cost);
    c.field("icon", &R::icon);
    c.field("building", &R::building);
    c.field("dungeon", &R::dungeon);
    c.field("craft", &R::craft);
    c.field("craft_num", &R::craft_num);
    c.field("craft_material1", &R::craft_material1).leadsTo(materialAllData, &R::craft_material1);
    c.field("craft_material1_amount", &R::craft_material1_amount);
    c.field("craft_material2", &R::craft_material2).leadsTo(materialAllData, &R::craft_material2);
    c.field("craft_material2_amount", &R::craft_material2_amount);
    c.field("craft_material3", &R::craft_material3).leadsTo(materialAllData, &R::craft_material3);
    c.field("craft_material3_amount", &R::craft_material3_amount);
    c.field("craft_material4", &R::craft_material4).leadsTo(materialAllData, &R::craft_material4);
    c.field("craft_material4_amount", &R::craft_material4_amount);
    c.field("level", &R::level);
    c.field("cash", &R::cash);
    c.field("farmProductTime", &R::farmProductTime);
    c.field("market", &R::market);
    c.field("desc", &R::desc);
    c.field("craft_gold", &R::craft_gold);
    c.field("material_xp", &R::material_xp);
    c.field("farmProdutAmount", &R::farmProdutAmount);
    c.field("farmHarvestAmount", &R::farmHarvestAmount);
    c.field("unit_index", &R::unit_index).leadsTo(_fieldUnit_DB, &R::unit_index);
    c.field("atsKey", &R::atsKey);
    c.field("marketSellCount", &R::marketSellCount);
    c.field("canDecomposition", &R::canDecomposition);
    c.field("decompositionMat", &R::decompositionMat).leadsTo(materialAllData, &R::decompositionMat);
    c.field("decompositionDesAmt", &R::decompositionDesAmt);
}

namespace
{

void askShopAgain(std::vector<s_Material>&)
{
    SocialShopManager::Instance()->npcShopCallState = false;
}

} // namespace

Table<s_Material> materialAllData({.asset = "material", .key = &s_Material::material_index, .onLoaded = askShopAgain});
TablePart<s_Material> craftingMaterialAllData(materialAllData, [](const s_Material& material) {
    return material.category == s_Material::crafted;
});

const s_Material& MaterialDataByFarmUnitIndex(int farmUnitIndex)
{
    const auto& materials = materialAllData.rows();
    const auto found = std::ranges::find(materials, farmUnitIndex, &s_Material::unit_index);
    return found == materials.end() ? materialAllData.none() : *found;
}

std::vector<const s_Material*> CraftDataByCastleLevel(int castleLevel)
{
    std::vector<const s_Material*> recipes;
    for (const s_Material& material : materialAllData)
        if (material.craft != 0 && material.castle <= castleLevel)
            recipes.push_back(&material);
    return recipes;
}

void s_FieldLevel::columns(Columns<s_FieldLevel>& c)
{
    c.field("userLevel", &s_FieldLevel::userLevel);
    c.field("productIndex", &s_FieldLevel::productIndex).leadsTo(materialAllData, &s_FieldLevel::productIndex);
}
Table<s_FieldLevel> fieldLevelAllData({"Fieldlevel"});

} // namespace quillhaven
