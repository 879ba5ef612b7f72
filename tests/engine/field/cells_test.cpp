/*
 * Checks the arithmetic of the town's grid and the order in which areas are ranked from far to
 * near. Columns grow with x and rows with falling z. The areas are scattered at random from fixed
 * seeds, so a failure can be repeated.
 */
#include <gtest/gtest.h>

#include <random>

#include "engine/field/town_order.h"

namespace
{

using namespace engine;

TEST(Cells, TheGroundIsDividedIntoCellsOfOneUnit)
{
    struct Case
    {
        vec3 place;
        Cell cell;
    };
    // The border at z -1 still belongs to row 0. Outside the map cells go on below zero: x -0.1 is
    // in column -1, where cutting off the fraction would give 0.
    for (const auto& [place, cell] : {Case{{0.5f, 0, -0.5f}, {0, 0}},
                                      {{0, 0, -1}, {0, 0}},
                                      {{40.9f, 0, -3.1f}, {40, 3}},
                                      {{-0.1f, 0, 0.1f}, {-1, -1}}})
        EXPECT_EQ(cellUnder(place), cell) << place.x << ", " << place.z;
    EXPECT_EQ(cellUnder(cellCentre({7, 9})), (Cell{7, 9}));
}

TEST(Cells, ARayHitsTheGroundBeyondTheMapButNotBehindItself)
{
    // The ray falls 1 for every 3 it goes sideways, so from a height of 10 it lands at x -30.
    const auto hit = groundHit({{0, 10, 0}, glm::normalize(vec3(-3, -1, 0))});
    ASSERT_TRUE(hit);
    EXPECT_NEAR(hit->x, -30, 1e-4f);
    EXPECT_FALSE(groundHit({{0, 10, 0}, {0, 1, 0}}));
    EXPECT_FALSE(groundHit({{0, 10, 0}, {1, 0, 0}}));
}

// Two areas that are each behind the other, such as cells (0, 5) and (5, 0), lie side by side on
// the screen and need no order.
bool mustComeBefore(const CellArea& a, const CellArea& b)
{
    const auto isBehind = [](const CellArea& x, const CellArea& y) {
        return x.lastColumn() < y.column || x.lastRow() < y.row;
    };
    return isBehind(a, b) && !isBehind(b, a);
}

std::vector<CellArea> scatterAreas(unsigned seed, bool mayOverlap)
{
    std::mt19937 random(seed);
    constexpr int side = 24;
    // An area starts at 23 at most and spans up to 7 columns, so it ends at 29, within the 32
    // there are.
    bool taken[side + 8][side + 8] = {};
    std::vector<CellArea> areas;
    for (int i = 0; i < 200; ++i)
    {
        const auto upTo = [&](int limit) { return int(random() % unsigned(limit)); };
        const CellArea area{upTo(side), upTo(side), 1 + upTo(7), 1 + upTo(3)};
        bool isFree = true;
        for (int row = area.row; row <= area.lastRow(); ++row)
            for (int column = area.column; column <= area.lastColumn(); ++column)
                isFree &= !taken[row][column];
        if (!isFree && !mayOverlap)
            continue;
        for (int row = area.row; row <= area.lastRow(); ++row)
            std::fill_n(taken[row] + area.column, area.columns, true);
        areas.push_back(area);
    }
    return areas;
}

TEST(TownOrder, WhatStandsInFrontComesLater)
{
    for (unsigned seed = 0; seed < 20; ++seed)
    {
        const auto areas = scatterAreas(seed, false);
        const auto ranks = rankFarToNear(areas);
        for (size_t a = 0; a < areas.size(); ++a)
            for (size_t b = 0; b < areas.size(); ++b)
                ASSERT_TRUE(!mustComeBefore(areas[a], areas[b]) || ranks[a] < ranks[b])
                    << "seed " << seed << ", areas " << a << " and " << b;
    }
}

TEST(TownOrder, AreasThatOverlapAreRankedToo)
{
    for (unsigned seed = 0; seed < 20; ++seed)
    {
        auto ranks = rankFarToNear(scatterAreas(seed, true)); // such areas can wait for each other in a ring
        // Sorted, the ranks must be 0, 1, 2 and so on: none missing or given twice, even where no
        // right order exists.
        std::sort(ranks.begin(), ranks.end());
        for (size_t i = 0; i < ranks.size(); ++i)
            ASSERT_EQ(ranks[i], int(i));
    }
    const std::vector<CellArea> overlapping{{1, 1}, {0, 0, 3, 3}, {2, 2}};
    EXPECT_EQ(rankFarToNear(overlapping), (std::vector{0, 1, 2}));
    EXPECT_TRUE(rankFarToNear({}).empty());
}

} // namespace
