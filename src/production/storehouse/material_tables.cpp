/*
 * Binds the material and field level tables to their structs and offers lookups over them. The
 * columns functions name the fields to read, and those given with keys hold the index of a row in
 * another table or, for ingredients, in the same one. The lookups hand out references and pointers
 * into the table, not copies.
 */
#include "production/storehouse/material_tables.h"
#include "data/table_reading.h"

#include "town/units/unit_tables.h"

namespace quillhaven
{

void s_Material::columns(Columns<s_Material>& c)
{
    using R = s_Material;
    c.fields<&R::material_index, &R::name, &R::category, &R::grade, &R::gold, &R::min_cost, &R::max_cost, &R::icon,
             &R::building, &R::dungeon, &R::craft, &R::craft_num>();
    // Ingredients are materials themselves, so the table refers to itself here and in the three
    // pairs that follow.
    c.keys<&R::craft_material1>(materialAllData);
    c.field<&R::craft_material1_amount>();
    c.keys<&R::craft_material2>(materialAllData);
    c.field<&R::craft_material2_amount>();
    c.keys<&R::craft_material3>(materialAllData);
    c.field<&R::craft_material3_amount>();
    c.keys<&R::craft_material4>(materialAllData);
    c.fields<&R::craft_material4_amount, &R::level, &R::cash, &R::farmProductTime, &R::market, &R::desc, &R::craft_gold,
             &R::material_xp, &R::farmProdutAmount, &R::farmHarvestAmount>();
    c.keys<&R::unit_index>(_fieldUnit_DB);
    c.field<&R::atsKey>().mayLack();
    c.fields<&R::marketSellCount, &R::canDecomposition>();
    c.keys<&R::decompositionMat>(materialAllData);
    c.field<&R::decompositionDesAmt>();
    c.pictures<&R::icon>();
}

Table<s_Material> materialAllData({.asset = "material", .key = &s_Material::material_index});
// Has to stand below materialAllData: globals of one source file are constructed in the order of
// their definition, and this one is built from the other.
TablePart<s_Material> craftingMaterialAllData(materialAllData, [](const s_Material& material) {
    return material.category == s_Material::crafted;
});

// Linear, and the first match wins. Callers should pass a real building: 0 would match the first
// material that has no unit_index. When nothing matches, the table's none() row is returned, so
// the reference is valid either way.
const s_Material& MaterialDataByFarmUnitIndex(int farmUnitIndex)
{
    const auto& materials = materialAllData.rows();
    const auto found = std::ranges::find(materials, farmUnitIndex, &s_Material::unit_index);
    return found == materials.end() ? materialAllData.none() : *found;
}

// The pointers lead into materialAllData and hold only as long as its rows stay where they are.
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
    c.field<&s_FieldLevel::userLevel>();
    c.keys<&s_FieldLevel::productIndex>(materialAllData);
}
Table<s_FieldLevel> fieldLevelAllData({"Fieldlevel"});

} // namespace quillhaven
