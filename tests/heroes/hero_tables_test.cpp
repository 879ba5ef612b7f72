/*
 * Checks two lookups in the hero tables against small hand-made data: the value for a pair of
 * attributes, and the random choice of a hero of a given grade.
 */
#include <gtest/gtest.h>

#include "heroes/hero_tables.h"

#include <set>

#include "data/game_data_manager.h"
#include "engine/runtime.h"

namespace
{

using namespace quillhaven;

TEST(HeroTables, AttributesMatchByTheirPlacesInTheCircle)
{
    Runtime game({});
    GameDataManager::Instance()->attributeList = {10, 20, 30, 40};
    // The circle runs 1, 2, 4, 3 and back to 1. Equals get the second entry of the list, 20; the
    // hero one step ahead of the stage gets 30, one step behind 10, and opposite 40. A 0 on either
    // side gives 0.
    const int expected[5][5] = {
        // the character's: 0, 1, 2, 3, 4
        {0, 0, 0, 0, 0},     // stage 0
        {0, 20, 30, 10, 40}, // stage 1
        {0, 10, 20, 40, 30}, {0, 30, 40, 20, 10}, {0, 40, 10, 30, 20},
    };
    for (int stage = 0; stage < 5; ++stage)
        for (int hero = 0; hero < 5; ++hero)
            EXPECT_EQ(GetAttributeValue(stage, hero), expected[stage][hero]) << stage << ", " << hero;
    // Stage 1 against hero 4 needs the fourth entry, which a list of one doesn't have.
    GameDataManager::Instance()->attributeList = {10};
    EXPECT_EQ(GetAttributeValue(1, 4), 0);
}

TEST(HeroTables, ANewHeroIsAnyThatCanBeHired)
{
    Runtime game({});
    charAllDataTable.loadText(R"([
        {"index": 1, "grade": 2, "employ": 1}, {"index": 2, "grade": 2, "employ": 0},
        {"index": 3, "grade": 3, "employ": 1}, {"index": 4, "grade": 2, "employ": 2}])");
    // Heroes 1 and 4 have grade 2 and an employ other than 0. A hundred draws are plenty for both
    // to turn up.
    std::set<int> seen;
    for (int i = 0; i < 100; ++i)
        seen.insert(GetNewHeroByGrade(2));
    EXPECT_EQ(seen, (std::set{1, 4}));
    EXPECT_EQ(GetNewHeroByGrade(4), 0);
}

} // namespace
