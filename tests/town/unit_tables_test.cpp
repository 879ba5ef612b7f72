#include <gtest/gtest.h>

#include "town/units/unit_tables.h"

#include "buildings/shop/seasonal_buildings.h"
#include "core/game_time_manager.h"
#include "engine/json.h"
#include "engine/runtime.h"

namespace
{

using namespace quillhaven;

// An offer as the shop's table has it, by position.
Json offer(int index, int attType, int group, int buffGroup, Json seasonStart = "", Json seasonEnd = "")
{
    Json row = Json::array_t(57, 0);
    row[0] = index;
    row[2] = "anything";
    row[3] = attType;
    row[8] = "1,4,9";
    row[43] = group;
    row[44] = buffGroup;
    row[50] = std::move(seasonStart);
    row[51] = std::move(seasonEnd);
    row[56] = 7;
    return row;
}

TEST(UnitShop, KnowsWhomABuffIsFor)
{
    Runtime game({});
    ASSERT_TRUE(_fieldUnitShop_DB.loadText(Json({offer(1, 1, 5, 0), offer(2, 1, 6, 5), offer(3, 1, 5, 5)}).dump()));
    EXPECT_EQ(_fieldUnitShop_DB.find(2).buff_group_list, (std::vector{1, 3}));
    EXPECT_EQ(_fieldUnitShop_DB.find(3).buff_group_list, (std::vector{1, 3}));
    EXPECT_TRUE(_fieldUnitShop_DB.find(1).buff_group_list.empty());
    EXPECT_EQ(_fieldUnitShop_DB.find(3).build_level_arr, (std::vector{1, 4, 9}));
    EXPECT_EQ(_fieldUnitShop_DB.find(3).filterType, 7);
}

TEST(UnitShop, CountsTheBuildingsOfASeasonThatAreOnSale)
{
    Runtime game({});
    GameTimeManager::Instance()->g_ServerTime = *parseInstant("260401120000");
    ASSERT_TRUE(_fieldUnitShop_DB.loadText(
        Json({offer(1, 17, 0, 0, "260401115959", "260401120001"), offer(2, 17, 0, 0, "260401120000", "270101000000"),
              offer(3, 17, 0, 0, "", "270101000000"), offer(4, 17, 0, 0, "260101000000", ""),
              offer(5, 12, 0, 0, "soon")})
            .dump()));
    EXPECT_EQ(My<SeasonalBuildings>().seasonBuildOpenCount, 2);
    EXPECT_EQ(fieldUnitShopSeasonBuild.size(), 4u);
}

// The year 00 stands for each year.
TEST(UnitShop, SellsWhatComesEachWinter)
{
    Runtime game({});
    for (const auto& [now, isSold] : {std::pair("261130120000", false),
                                      {"261201010000", true},
                                      {"270201120000", true},
                                      {"270301010000", false},
                                      {"270401120000", false},
                                      {"280131120000", true}})
    {
        SCOPED_TRACE(now);
        GameTimeManager::Instance()->g_ServerTime = *parseInstant(now);
        ASSERT_TRUE(_fieldUnitShop_DB.loadText(Json({offer(1, 17, 0, 0, "001201000000", "010301000000")}).dump()));
        EXPECT_EQ(_fieldUnitShop_DB.find(1).IsSeasonOpen(), isSold);
    }
}

} // namespace
