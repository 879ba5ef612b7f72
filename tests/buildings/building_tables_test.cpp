#include <gtest/gtest.h>

#include "buildings/building_tables.h"

#include "engine/runtime.h"
#include "town/units/unit_tables.h"

namespace
{

using namespace quillhaven;

TEST(Upgrades, AHouseThatIsUsedUpComesFirstAmongTheNeeds)
{
    ASSERT_TRUE(upgradeAllData.loadText(R"([
        [7, 1, 0, 0, 0, 0, 0, 0, 0, 0, 0, [["", 31, 5, 0, 0, 0], ["", 0, 9, 0, 0, 0], ["", 32, 6, 3, 0, 20]], "", 12],
        [7, 2, 0, 0, 0, 0, 0, 0, 0, 0, 0, [], "", 0]])"));
    const auto& needs = UpgradeDataByIndexLevel(7, 1).up_material_info;
    ASSERT_EQ(needs.size(), 3u);
    EXPECT_EQ(needs[0].up_material_unit, 12);
    EXPECT_EQ(needs[0].up_material_amount, 1);
    EXPECT_EQ(needs[2].up_material_index, 32);
    EXPECT_EQ(UpgradeDataByIndexLevel(7, 3).index, 0);
    EXPECT_EQ(UpgradeMaxLevel(7), 2);
    EXPECT_EQ(UpgradeMaxLevel(8), 0);
}

TEST(Upgrades, AManorHoldsThePeopleOfItsHouses)
{
    Runtime game({});
    _fieldUnit_DB.loadText(R"({"fieldunit": [{"unit_index": 1, "pop_incr": 4}, {"unit_index": 2, "pop_incr": 6},
                                            {"unit_index": 3, "pop_incr": 8}, {"unit_index": 4, "pop_incr": 10}]})");
    upgradeAllData.loadText(R"([{"index": 9, "level": 1, "merge_unit_index": 1},
                                {"index": 9, "level": 2, "merge_unit_index": 2},
                                {"index": 9, "level": 3, "merge_unit_index": 3},
                                {"index": 9, "level": 4, "merge_unit_index": 4}, {"index": 9, "level": 5}])");
    const auto [now, next, most] = UpgradeMaxPeopleCnt(9, 3, 5);
    EXPECT_EQ(now, 10);
    EXPECT_EQ(next, 18);
    EXPECT_EQ(most, 28);
}

} // namespace
