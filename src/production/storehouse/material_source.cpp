/*
 * Turns the origin columns of a material row into what a tooltip prints. The columns hold numbers
 * as text, so they are parsed on each call, and text that can't be parsed counts as 0 or as an
 * empty list. SourceOf lets expedition boards win over a building, and PlacesOf names the boards
 * that BoardsOf finds.
 */
#include "production/storehouse/material_source.h"

#include <algorithm>

#include "dungeon/dungeon_tables.h"
#include "engine/text.h"
#include "production/production_tables.h"
#include "production/storehouse/material_tables.h"
#include "town/units/unit_tables.h"
#include "ui/localization_manager.h"
#include "ui/number_texts.h"

namespace quillhaven
{

std::string SourceOf(const s_Material& material)
{
    constexpr int foundAt = 850, madeAt = 849, specialEvents = 830, unknownBuilding = 726;
    constexpr int madeInTown = 2; // the last such category
    // Goods of later categories, such as tools, aren't placed at all: their own description stands
    // in.
    if (material.category > madeInTown)
        return material.desc;
    const int building = parseNumber<int>(material.building).value_or(0);
    if (!BoardsOf(material).empty())
        return Text(foundAt, PlacesOf(material));
    if (building == 0)
        return Text(foundAt, Text(specialEvents));
    const FieldUnitData_DB* maker = _fieldUnit_DB.search(building);
    return Text(madeAt, maker ? maker->name : Text(unknownBuilding));
}

std::vector<int> BoardsOf(const s_Material& material)
{
    auto boards = ParseStringToIntArray(material.dungeon).value_or(std::vector<int>());
    // A 0 means no board. Left in, it would make the list non-empty, and SourceOf would never get
    // to the building.
    std::erase(boards, 0);
    return boards;
}

std::string PlacesOf(const s_Material& material)
{
    std::string places;
    for (const int board : BoardsOf(material))
        places += (places.empty() ? "" : ", ") + dungeonBoardAllDataTable.find(board).dungeonName;
    return places;
}

int SecondsToMake(const s_Material& material)
{
    // A material with a unit_index of its own has its time in its own row. For others the time
    // stands with the product in the maker's list, so the same row can't tell it.
    if (material.unit_index != 0)
        return material.farmProductTime;
    const auto& products = _fieldUnit_DB.find(parseNumber<int>(material.building).value_or(0)).product_info;
    const auto product = std::ranges::find(products, material.material_index, &s_ProductInfo::product_index);
    return product == products.end() ? 0 : product->product_time;
}

} // namespace quillhaven
