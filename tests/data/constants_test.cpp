/*
 * Checks GameDataManager from three sides: the numbers it holds once the tables are loaded, the
 * faults told when the gamedata row is incomplete or doesn't fit, and its small look-ups and
 * counters. The look-up tests set their own lists on the manager in place of loading tables. Each
 * test starts a Runtime of its own before asking for the manager.
 */
#include <gtest/gtest.h>

#include "data/game_data_manager.h"
#include "data/table_reading.h"
#include "engine/files.h"
#include "engine/runtime.h"

namespace
{

using namespace quillhaven;

TEST(GameData, TheNumbersOfTheTableAreThoseOfTheManager)
{
    Runtime game({});
    const auto data = GameDataManager::Instance();
    // load() is followed by no wait, so the values have to be in the manager when the loop ends.
    for (AnyTable* table : allTables())
        table->load();
    EXPECT_EQ(data->user_max_level, 24);
    EXPECT_EQ(data->hero_hire_level[3], 20);
    EXPECT_EQ(data->goblin_slot_level, (std::vector{6, 10, 15}));
    EXPECT_EQ(data->cash_instant_build[2], (std::array{30, 1}));
    EXPECT_EQ(data->field_npc_reward_list[1].reward, 20);
    EXPECT_EQ(data->contShopDataDic[202].mtrlPriceList[1].mtrlPrice, 8);
    EXPECT_FLOAT_EQ(data->rewardStepPercent[1], 1.f);
}

TEST(GameData, EachNumberIsNeededAndFitsItsPlace)
{
    Runtime game({});
    const Json good = Json::parse(*packageFiles().read("tables/data/gamedata.json"));
    // Changes one key in a copy of the good row and returns the fault's text, or an empty text if
    // the row was read. The value "gone" is a marker that removes the key, so it can't be tried as
    // a value itself.
    const auto faultWith = [&](const char* key, Json value) -> std::string {
        Json changed = good;
        if (value == "gone")
            changed.erase(key);
        else
            changed[key] = std::move(value);
        try
        {
            GameConstants constants;
            readCell(changed, constants);
            return "";
        }
        catch (const TableFault& fault)
        {
            return fault.what();
        }
    };
    // A number written as text is accepted, and so is null for dungeon_job_index.
    EXPECT_EQ(faultWith("cash_init_cost", "10"), "");
    EXPECT_EQ(faultWith("dungeon_job_index", nullptr), "");
    EXPECT_EQ(faultWith("newBuildSkin", "gone"), "newBuildSkin: is missing");
    // This fault is about a pair of fields: the list is measured against tab_slot_max, so
    // lengthening that one in the table calls for more items here too.
    EXPECT_EQ(faultWith("tab_slot_open", {1, 2}), "tab_slot_open: is shorter than tab_slot_max");
    EXPECT_EQ(faultWith("hero_hire_level", {1, 2, 3, 4, 5}),
              "hero_hire_level: expected at most 4 items, found [1,2,3,4,5]");
}

TEST(GameData, HappinessIsLookedUpInItsBand)
{
    Runtime game({});
    const auto data = GameDataManager::Instance();
    // No bands are set yet, and the answer is 0 and not a failure.
    EXPECT_EQ(data->MakeHappyPercent(50), 0);
    data->happyPointDataList = {{0, 49, -10}, {50, 99, 0}, {100, 100, 15}};
    // Values outside the bands get the nearest one: -5 counts as the lowest, 150 as the highest.
    EXPECT_EQ(data->MakeHappyPercent(-5), -10);
    EXPECT_EQ(data->MakeHappyPercent(150), 15);
}

TEST(GameData, TheLongerThePlayerWasAwayTheMoreThereIsToTouch)
{
    Runtime game({});
    const auto data = GameDataManager::Instance();
    data->max_amount_time_term = {{{600, 1}, {3600, 3}, {86400, 5}}};
    // The limit belongs to its row, so 600 gives 1 and 601 gives 3. Times above the last limit
    // keep the last amount.
    EXPECT_EQ(data->GetPreCreateTouchPlay(600), 1);
    EXPECT_EQ(data->GetPreCreateTouchPlay(601), 3);
    EXPECT_EQ(data->GetPreCreateTouchPlay(100'000), 5);
}

TEST(GameData, TheLevelsOfTheDragonsBoardGoRound)
{
    Runtime game({});
    const auto data = GameDataManager::Instance();
    // An empty list gives 0, so reading the difficulty before it is filled does no harm.
    EXPECT_EQ(data->Dragonshop_level_difficulty(), 0);
    data->dragonshop_level_difficulty = {0.8, 1, 1.3};
    std::vector<double> seen;
    // Reading doesn't move on; the call in the loop's step does. The fourth reading is back at the
    // first value.
    for (int order = 0; order < 4; ++order, data->Set_dragonshop_level_difficulty())
        seen.push_back(data->Dragonshop_level_difficulty());
    EXPECT_EQ(seen, (std::vector<double>{0.8, 1, 1.3, 0.8}));
}

TEST(GameData, AnAccountIsAskedForThreeMoreTimes)
{
    Runtime game({});
    const auto data = GameDataManager::Instance();
    // Each call uses up one try, and && goes on only after a true, so all three are spent when
    // this holds.
    EXPECT_TRUE(data->IsRetryGetAccount() && data->IsRetryGetAccount() && data->IsRetryGetAccount());
    EXPECT_FALSE(data->IsRetryGetAccount());
    data->ResetRetryCount();
    EXPECT_TRUE(data->IsRetryGetAccount());
}

} // namespace
