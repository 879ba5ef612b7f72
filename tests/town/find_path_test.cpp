// Ways through the town, drawn: "." is plain ground, "=" a road, "#" can't be walked on.
#include <gtest/gtest.h>

#include "engine/runtime.h"
#include "engine/world.h"
#include "town/ground/field_map_manager.h"
#include "town/people/find_path.h"

namespace
{

using namespace quillhaven;

// Draws a small map as text and writes the way found as text, so a case can be read at a glance.
struct FindPath : testing::Test
{
    // The first character of the first row is cell {0, 0}. The first row sets the width, so no
    // other may be shorter.
    void draw(const std::vector<std::string>& rows)
    {
        const auto map = FieldMapManager::Instance();
        map->CreateFieldMap(int(rows[0].size()), int(rows.size()), {});
        for (int row = 0; row < int(rows.size()); ++row)
            for (int column = 0; column < int(rows[0].size()); ++column)
            {
                const char ground = rows[size_t(row)][size_t(column)];
                map->Set_Map_ATT_ALL(column, row, true, ground != '#',
                                     ground == '=' ? TileAttData::road : TileAttData::plain);
                map->Set_Map_ATT_FOG_value(column, row, FOG_CLEAR);
            }
    }

    // The cells from the first step to the goal: "11 21"
    std::string way(Cell from, Cell goal)
    {
        std::string cells;
        // The list begins with the goal, so each cell is put in front of those before it. Without
        // blanks inside a cell, columns and rows above 9 couldn't be told apart.
        for (const vec3 place : finder.FindPathList(cellCentre(from), cellCentre(goal)))
        {
            const Cell cell = cellUnder(place);
            cells = std::to_string(cell.column) + std::to_string(cell.row) + (cells.empty() ? "" : " ") + cells;
        }
        return cells;
    }

    Runtime game{{}};
    CFindPath finder;
};

TEST_F(FindPath, LeadsAlongRoadsAndAroundWalls)
{
    draw({"......", //
          "=====.", //
          "..#.=.", //
          "....=."});
    EXPECT_EQ(way({0, 1}, {4, 3}), "21 31 42 43"); // the first step along a road isn't worth a stop
    // The start isn't part of the way, but the goal is.
    EXPECT_EQ(way({1, 3}, {3, 3}), "23 33");
    EXPECT_EQ(finder.fp_state, FP_FIND_WAY);
}

TEST_F(FindPath, PassesBetweenCornersButNotThroughWalls)
{
    draw({".#.", //
          "#..", //
          "###", //
          "..."});
    // The walls at {1, 0} and {0, 1} touch at a corner, and a diagonal step may pass there.
    EXPECT_EQ(way({0, 0}, {1, 1}), "11");
    // The third row is wall from side to side.
    EXPECT_EQ(way({0, 0}, {0, 3}), "");
    EXPECT_EQ(finder.fp_state, FP_NO_WAY);
    EXPECT_EQ(way({0, 0}, {1, 0}), ""); // a wall is no goal
    EXPECT_EQ(finder.fp_state, FP_NO_WAY);
    EXPECT_EQ(way({0, 0}, {9, 9}), "");
    // Empty as well, but with FP_FIND_WAY: who is there already has nowhere to go. Only fp_state
    // tells this from a goal that can't be reached.
    EXPECT_EQ(way({0, 0}, {0, 0}), "");
    EXPECT_EQ(finder.fp_state, FP_FIND_WAY);
}

TEST_F(FindPath, AShortSearchEndsNearTheGoal)
{
    draw(std::vector<std::string>(40, std::string(40, '.')));
    game.frame(0.5); // the next searches are short
    // The goal comes first in the list, so front() is where the way ends.
    EXPECT_EQ(finder.FindPath({0, 0}, {2, 2}).front(), (Cell{2, 2}));
    const auto way = finder.FindPath({0, 0}, {39, 39});
    // The search stopped before the goal, and the way leads to a point on the road there, farther
    // out than {2, 2}.
    EXPECT_EQ(finder.fp_state, FP_POINT_WAY);
    ASSERT_FALSE(way.empty());
    EXPECT_GT(way.front().column + way.front().row, 4);
}

TEST_F(FindPath, AGoalInTheWayOfSomethingMovesTowardsWhoWantsToGoThere)
{
    draw({".....", //
          "..###", //
          "..###"});
    // From {4, 2} it goes back towards {0, 0} past the walls, and {1, 1} is the first cell that is
    // free. A goal that is free already is kept.
    EXPECT_EQ(CFindPath::CanGo({0, 0}, {4, 2}), (Cell{1, 1}));
    EXPECT_EQ(CFindPath::CanGo({0, 0}, {3, 0}), (Cell{3, 0}));
    // One step along the line: the column moves by 1 and the row by its share. 2 / 4 is a half and
    // stays in row 0, 3 / 4 is rounded up to 1. Without any distance the cell stays as it is.
    EXPECT_EQ(CFindPath::lineA({0, 0}, {4, 2}), (Cell{1, 0}));
    EXPECT_EQ(CFindPath::lineA({0, 0}, {4, 3}), (Cell{1, 1}));
    EXPECT_EQ(CFindPath::lineA({2, 2}, {2, 2}), (Cell{2, 2}));
}

} // namespace
