/*
 * Looks for room for a building near where it was planned. A cell is free if its block is cleared
 * of fog, its tile isn't barred from building, and neither a unit of the town nor another planned
 * area covers it. nearestFree() gathers these cells anew at each call, then tries corners in
 * growing square rings around the planned one.
 */
#include "server/town/ground.h"

#include <algorithm>

#include "server/game_tables.h"

namespace quillhaven
{

int number(const Json& row, const char* column)
{
    return row.value(column, 0);
}

namespace
{

std::set<GroundCell> coveredCells(const Town& town, const Folder& tables)
{
    std::set<GroundCell> covered;
    for (const auto& [guid, unit] : town.units)
    {
        const Json& kind = tableRow(tableRows(tables, "fieldunitdata.json", "fieldunit"), "unit_index", unit.kind);
        const int columns = number(kind, "build_size_x"), rows = number(kind, "build_size_z");
        // A building of 2 by 3 cells takes up 3 by 3 here.
        const int side = std::max(columns, rows); // however it is turned
        for (int z = 0; z < side; ++z)
            for (int x = 0; x < side; ++x)
                covered.emplace(unit.x + x, unit.z + z);
    }
    return covered;
}

} // namespace

std::set<GroundCell> groundOf(const Account& player, const Folder& tables)
{
    constexpr int side = 5; // of a block of the fog
    std::set<GroundCell> ground;
    // Cells of a block are numbered 0 to 24: cell 7 lies 7 / 5 = 1 column and 7 % 5 = 2 rows from
    // its corner.
    for (const Json& block : tableRows(tables, "fog_area_map_110.json", "AreaInfo"))
        if (player.clearAreas.contains(number(block, "areaIndex")))
            for (int cell = 0; cell < side * side; ++cell)
                ground.emplace(number(block, "area_x") + cell / side, number(block, "area_z") + cell % side);
    // Comes after the blocks, since it takes away from what they gave. Tiles that say nothing
    // about building stay.
    for (const Json& tile : tableRows(tables, "fieldtile_map_110.json", "fieldtile"))
        if (!tile.value("buildable", true))
            ground.erase({number(tile, "pos_x"), number(tile, "pos_z")});
    return ground;
}

// The far edges are outside: from corner 4 with size 2 it covers 4 and 5, not 6.
bool GroundArea::covers(GroundCell cell) const
{
    return cell.first >= corner.first && cell.first < corner.first + size.first && cell.second >= corner.second &&
           cell.second < corner.second + size.second;
}

GroundCell nearestFree(Account& player, const Folder& tables, const GroundArea& planned,
                       const std::vector<GroundArea>& others)
{
    constexpr int farthest = 30;
    const std::set<GroundCell> built = coveredCells(townOf(player, tables), tables), ground = groundOf(player, tables);
    const auto isTaken = [&](GroundCell cell) {
        const auto covers = [cell](const GroundArea& other) { return other.covers(cell); };
        return built.contains(cell) || std::ranges::any_of(others, covers) || !ground.contains(cell);
    };
    const auto isFree = [&](int column, int row) {
        for (int z = 0; z < planned.size.second; ++z)
            for (int x = 0; x < planned.size.first; ++x)
                if (isTaken({column + x, row + z}))
                    return false;
        return true;
    };
    const auto [column, row] = planned.corner;
    // Cells inside a ring were tried at a smaller distance, so only its edge is looked at. Within
    // a ring the lowest row wins, then the lowest column.
    for (int distance = 0; distance <= farthest; ++distance)
        for (int z = -distance; z <= distance; ++z)
            for (int x = -distance; x <= distance; ++x)
                if (std::max(std::abs(x), std::abs(z)) == distance && isFree(column + x, row + z))
                    return {column + x, row + z};
    return planned.corner;
}

} // namespace quillhaven
