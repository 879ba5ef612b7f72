/*
 * Turns a building's product table, and the season event's product, into the recipes that the rows
 * display. Both kinds pass through SecondsSaved, so their times depend on the hero at work and
 * have to be built again when that hero changes. StartList hands each recipe to its row, and the
 * variant with a season row fills the ordinary rows first.
 */
#include "buildings/town_buff_manager.h"
#include "events/season/season_event_manager.h"
#include "production/queues/craft_panel.h"
#include "production/queues/craft_recipe_row.h"
#include "town/units/field_unit.h"

namespace quillhaven
{

namespace
{

int SecondsSaved(const FieldUnit& workshop, int time)
{
    return TownBuffManager::Instance()->Is_Active_ReduceTime_Pro(workshop._unit_DB().group, time, workshop.unit_index,
                                                                 workshop.cur_hero_user_index);
}

s_ThirdProductMakeMaterialData Recipe(const FieldUnit& workshop, int index)
{
    const s_ProductInfo& made = workshop._unit_DB().product_info[size_t(index)];
    // The saving is taken off here and also kept: 600 seconds with 90 saved become 510 and 90,
    // from which the full time can be restored.
    const int saved = SecondsSaved(workshop, made.product_time);
    return {.index = index,
            .material_index = made.product_index,
            .product_material = made.product_material,
            .product_time = made.product_time - saved,
            .reduce_time = saved,
            .unlock_level = made.product_unlock};
}

s_ThirdProductMakeMaterialData RecipeOfSeason(const FieldUnit& workshop, const s_Material& made)
{
    // The index and unlock_level stay 0, so code that reads them has to ask for ofSeason first. A
    // harvest amount below 1 counts as one piece.
    const int saved = SecondsSaved(workshop, made.farmProductTime);
    return {.ofSeason = true,
            .material_index = made.material_index,
            .product_material = std::max(1, made.farmHarvestAmount),
            .product_time = made.farmProductTime - saved,
            .reduce_time = saved};
}

} // namespace

NeededItems IngredientsOf(const s_Material& made)
{
    NeededItems needed;
    for (const auto& [material, amount] : {std::pair(made.craft_material1, made.craft_material1_amount),
                                           {made.craft_material2, made.craft_material2_amount},
                                           {made.craft_material3, made.craft_material3_amount},
                                           {made.craft_material4, made.craft_material4_amount}})
        if (material > 0)
            needed.push_back({material, amount});
    return needed;
}

// Of the recipes that the player has yet to grow up to, only the first one is shown.
void CraftRecipeList::StartList(CraftPanel& panel)
{
    const FieldUnit& workshop = *panel.fieldUnit;
    const size_t recipes = workshop._unit_DB().product_info.size();
    bool isShown = true;
    for (size_t i = 0; i < rows.size(); ++i)
    {
        // Once false it stays false, so the visible rows have no gaps. It also guards the index
        // with which Recipe reads the product table.
        isShown &= i < recipes;
        rows[i]->object().setActive(isShown);
        if (!isShown)
            continue;
        rows[i]->SetLeftItemData(Recipe(workshop, int(i)), panel);
        // Asked after the row has its data, which the answer depends on. An unknown recipe stays
        // visible itself and hides the rows after it.
        isShown = rows[i]->IsKnown();
    }
}

void CraftRecipeList::ArrowActiveSet(bool shown)
{
    leftMtrlArrow->setActive(shown);
    // Rows fill up without gaps, so the first row of the second half tells whether that half has
    // any: four recipes show no right arrow, five do.
    rightMtrlArrow->setActive(shown && rows[inHalf]->object().activeSelf());
}

const LayoutClasses v3LeftItemScrollClass{classOf<V3LeftItemScroll>};

void V3LeftItemScroll::describe(Class<V3LeftItemScroll> c)
{
    CraftRecipeList::describe(c);
    c.field<&V3LeftItemScroll::seasonEventPrefabScript>();
}

void V3LeftItemScroll::StartList(CraftPanel& panel)
{
    CraftRecipeList::StartList(panel);
    const auto [building, material] = SeasonEventManager::Instance()->GetCurrentSeasonEventProductInfo();
    // The event names a single building. In the others the row is hidden and keeps its old data.
    const bool isMadeHere = building == panel.fieldUnit->unit_index;
    seasonEventPrefabScript->object().setActive(isMadeHere);
    if (isMadeHere)
        seasonEventPrefabScript->SetLeftItemData(RecipeOfSeason(*panel.fieldUnit, materialAllData.find(material)),
                                                 panel);
}

} // namespace quillhaven
